#pragma once

#include "app/activities/ActivityManager.h"
#include "app/catalogue/Catalogues.h"
#include "support/RealApp.h"

// Everything that can be played, started without its picture in the menu, which is out of sight.
struct Catalogue : RealApp {
    Catalogue();

    Olm_Core::DataStructures::ReadOnlyList<std::shared_ptr<Olm_Core::EnvCore::Activities::IActivityInfo>>
    All() const;
    Olm_Core::EnvCore::Activities::IActivityManager& Manager() const;

    // Without the sources of sounds: those that were needed are kept for the next one.
    size_t CountObjects() const;
};
