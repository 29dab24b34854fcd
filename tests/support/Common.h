#pragma once

// Precompiled, and before the first line of every test.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/Common.h"
#include "support/TestApp.h"

using namespace platform;
