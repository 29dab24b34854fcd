#include "menu/parents/ThemeDetailsView.h"

PLATFORM_REGISTER(Varrow::Tindle::ParentGate::ThemeDetailsView)

namespace Varrow::Tindle::ParentGate {

using namespace Fenn::GameData;

void ThemeDetailsView::OnEnable() {
    const auto found = std::ranges::find(gameData->Themes, theme, &Models::Theme::Name);
    const bool isKnown = found != gameData->Themes.end();
    if (!isKnown) Log::Warning("The game data knows no theme '" + theme + "'.");
    const Models::Theme shown = isKnown ? *found : Models::Theme();

    ShowIcon(*icon, shown.Icon);
    for (size_t i = 0; i < rows.size(); ++i) {
        rows[i].row->SetActive(i < shown.Activities.size());
        if (i < shown.Activities.size()) Show(rows[i], shown.Activities[i]);
    }
}

void ThemeDetailsView::Show(const Row& row, const Models::Activity& activity) const {
    const auto type = std::ranges::find(gameData->ActivityTypes, activity.Type, &Models::NameIconEntry::Name);
    ShowIcon(*row.icon, activity.Icon || type == gameData->ActivityTypes.end() ? activity.Icon : type->Icon);
    ShowText(*row.name, Translate(activity.Name, localizedStringTables));
    std::string skills;
    for (const std::string& skill : activity.Skills)
        skills += (skills.empty() ? "" : ", ") + Translate(skill, localizedStringTables);
    ShowText(*row.skills, skills);
}

}  // namespace Varrow::Tindle::ParentGate
