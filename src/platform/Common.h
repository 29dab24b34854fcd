#pragma once

// What nearly every file of the platform uses. It is precompiled and stands before the first line of each;
// files include what they use all the same.

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include <boost/describe.hpp>
#include <boost/mp11.hpp>
#include <fmt/format.h>

#include "platform/base/DateTime.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/base/Signal.h"
#include "platform/base/Text.h"
#include "platform/description/Register.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/tasks/Waits.h"
