#pragma once

#include "backend/progress/GameDataConfig.h"
#include "menu/parents/IconAndLabel.h"

namespace Varrow::Tindle::ParentGate {

// What there is to play in a theme, and what each activity practises.
class ThemeDetailsView : public Behaviour {
public:
    struct Row {
        Ref<SceneObject> row;
        Ref<SceneObject> icon;
        Ref<SceneObject> name;
        Ref<SceneObject> skills;
        BOOST_DESCRIBE_CLASS(Row, (), (row, icon, name, skills), (), ())
    };

    void OnEnable() override;

private:
    void Show(const Row& row, const Fenn::GameData::Models::Activity& activity) const;

    std::string theme;  // its name in the game data
    std::shared_ptr<Fenn::GameData::GameDataConfig> gameData;
    TextTables localizedStringTables;
    Ref<SceneObject> icon;
    std::vector<Row> rows;  // as many activities are shown at most

    BOOST_DESCRIBE_CLASS(ThemeDetailsView, (Behaviour), (), (),
                         (theme, gameData, localizedStringTables, icon, rows))
};

}  // namespace Varrow::Tindle::ParentGate
