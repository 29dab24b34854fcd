#pragma once

#include <memory>
#include <string>
#include <vector>

#include "platform/drawing/Sprite.h"

namespace Fenn::GameData {

namespace Models {

struct NameIconEntry {
    std::string Name;
    std::shared_ptr<Sprite> Icon;

    BOOST_DESCRIBE_CLASS(NameIconEntry, (), (Name, Icon), (), ())
};

struct Activity {
    std::string Type;  // the name of an activity type
    int32_t Index = 0;
    std::string Name;                 // as parents read it: a key of the texts
    std::shared_ptr<Sprite> Icon;     // else that of the type, else that of the theme
    std::vector<std::string> Skills;  // names of skill types

    BOOST_DESCRIBE_CLASS(Activity, (), (Type, Index, Name, Icon, Skills), (), ())
};

struct Theme {
    std::string Name;
    std::shared_ptr<Sprite> Icon;
    std::string Song;  // a key of the texts; empty when the theme has none
    std::vector<Activity> Activities;

    BOOST_DESCRIBE_CLASS(Theme, (), (Name, Icon, Song, Activities), (), ())
};

}  // namespace Models

// What there is to play, as far as a child's progress knows it. Names are compared ignoring case, and hold no
// "_".
class GameDataConfig : public DataAsset {
public:
    int32_t Version = 0;  // progress made under a lower one is discarded
    std::vector<Models::NameIconEntry> ActivityTypes;
    std::vector<Models::NameIconEntry> SkillTypes;
    std::vector<Models::Theme> Themes;

    BOOST_DESCRIBE_CLASS(GameDataConfig, (DataAsset), (Version, ActivityTypes, SkillTypes, Themes), (), ())
};

}  // namespace Fenn::GameData
