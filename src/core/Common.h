#pragma once

// What nearly every file above the platform uses. It is precompiled and stands before the first line of each;
// files include what they use all the same.

#include "core/Words.h"
#include "platform/Common.h"
#include "platform/assets/Assets.h"
#include "platform/objects/SceneEvent.h"
#include "platform/services/Installer.h"
