#include "menu/parents/ActivityStatisticsView.h"

PLATFORM_REGISTER(Varrow::Tindle::ParentGate::ActivityStatisticsView)

namespace Varrow::Tindle::ParentGate {

void ActivityStatisticsView::OnWake() {
    top3SkillIconAndLabels = {{iconOfFirstSkill, labelOfFirstSkill},
                              {iconOfSecondSkill, labelOfSecondSkill},
                              {iconOfThirdSkill, labelOfThirdSkill}};
}

Task<> ActivityStatisticsView::Refresh() {
    const Fenn::GameData::Models::Statistics statistics =
        co_await activityProgressTracker->GetStatistics().OrCancelled(Lifetime());

    for (const IconAndLabel& skill : top3SkillIconAndLabels) skill.SetActive(false);
    SetText(*labelOfActivityCompleted, std::to_string(statistics.ActivitiesCompleted));
    for (const auto& icon : {iconOfFavouriteActivity, iconOfFavouriteSong}) icon->SetActive(false);
    for (const auto& label : {labelOfFavouriteActivity, labelOfFavouriteSong}) SetText(*label, "");
    if (welcome) welcome->SetActive(statistics.ActivitiesCompleted == 0);
    if (statistics.ActivitiesCompleted == 0) co_return;

    Show({iconOfFavouriteActivity, labelOfFavouriteActivity}, statistics.FavouriteActivity);
    for (size_t i = 0; i < std::min(statistics.Top3Skills.size(), top3SkillIconAndLabels.size()); ++i)
        Show(top3SkillIconAndLabels[i], statistics.Top3Skills[i]);
    Show({iconOfFavouriteSong, labelOfFavouriteSong}, statistics.FavouriteSong);
}

void ActivityStatisticsView::Show(const IconAndLabel& place,
                                  const std::optional<NameIconEntry>& entry) const {
    SetIcon(*place.Icon, entry ? entry->Icon : nullptr);
    SetText(*place.Label, entry ? entry->Name : "");
}

void ActivityStatisticsView::SetText(SceneObject& object, const std::string& text) const {
    ShowText(object, Translate(text, localizedStringTables));
}

}  // namespace Varrow::Tindle::ParentGate
