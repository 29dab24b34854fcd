#pragma once

#include "backend/progress/ActivityProgressTracker.h"
#include "menu/parents/IconAndLabel.h"

namespace Varrow::Tindle::ParentGate {

// How much the child has played, and what it likes most.
class ActivityStatisticsView : public Behaviour {
public:
    void OnWake() override;
    void OnEnable() override { Detach(Refresh()); }

    static void SetIcon(SceneObject& object, const std::shared_ptr<Sprite>& icon) { ShowIcon(object, icon); }
    void SetText(SceneObject& object, const std::string& text) const;  // or the key of a text

private:
    using NameIconEntry = Fenn::GameData::Models::NameIconEntry;

    Task<> Refresh();
    void Show(const IconAndLabel& place, const std::optional<NameIconEntry>& entry) const;

    Ref<SceneObject> labelOfActivityCompleted;
    Ref<SceneObject> iconOfFavouriteActivity;
    Ref<SceneObject> labelOfFavouriteActivity;
    Ref<SceneObject> iconOfFirstSkill;
    Ref<SceneObject> labelOfFirstSkill;
    Ref<SceneObject> iconOfSecondSkill;
    Ref<SceneObject> labelOfSecondSkill;
    Ref<SceneObject> iconOfThirdSkill;
    Ref<SceneObject> labelOfThirdSkill;
    Ref<SceneObject> iconOfFavouriteSong;
    Ref<SceneObject> labelOfFavouriteSong;
    Ref<SceneObject> welcome;  // as long as nothing has been played; may be missing
    TextTables localizedStringTables;
    Service<Fenn::GameData::IActivityProgressTracker> activityProgressTracker;
    std::vector<IconAndLabel> top3SkillIconAndLabels;

    BOOST_DESCRIBE_CLASS(ActivityStatisticsView, (Behaviour), (), (),
                         (labelOfActivityCompleted, iconOfFavouriteActivity, labelOfFavouriteActivity,
                          iconOfFirstSkill, labelOfFirstSkill, iconOfSecondSkill, labelOfSecondSkill,
                          iconOfThirdSkill, labelOfThirdSkill, iconOfFavouriteSong, labelOfFavouriteSong,
                          welcome, localizedStringTables, activityProgressTracker))
};

}  // namespace Varrow::Tindle::ParentGate
