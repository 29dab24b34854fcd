#pragma once

#include "menu/settings/ProjectSettings.h"

namespace Varrow::Tindle::Game {

// Sets how many frames a second the app aims at.
class FramerateManager : public Initialisable {
public:
    explicit FramerateManager(Ref<Settings::ProjectSettings> settings)
        : projectSettings(std::move(settings)) {}

    void Initialise() override { The<Clock>().SetTargetFrameRate(projectSettings->TargetFrameRate()); }

private:
    Ref<Settings::ProjectSettings> projectSettings;
};

}  // namespace Varrow::Tindle::Game
