#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <vector>

#include "platform/base/Signal.h"
#include "platform/base/Vectors.h"

namespace platform {

enum class Orientation { Landscape, Portrait };

// What is known of the app, the device and the system. Tests and start options may say otherwise.
struct Facts {
    std::string platform = "LinuxPlayer";
    std::string productName = "Tindle";
    std::string packageId = "org.tindle.play";
    std::string appVersion = "1.0.1";  // three parts
    int buildNumber = 1;
    std::vector<std::string> launchArguments;

    std::string systemLanguage = "English";
    std::string systemLanguageCode = "en";
    std::string deviceName;
    std::string deviceModel;
    std::string operatingSystem;
    int memoryMegabytes = 0;
    int platformLevel = 30;  // high enough for the opening film

    Vector2Int screenSize = {1280, 800};
    float dotsPerInch = 0;  // 0 when unknown

    Rect SafeArea() const { return {0, 0, float(screenSize.x), float(screenSize.y)}; }

    std::filesystem::path dataFolder;  // kept across starts, for this user alone

    static Facts FromSystem(std::vector<std::string> launchArguments = {});
};

// Of this process, in bytes.
struct MemoryFigures {
    int64_t resident = 0;
    int64_t virtualSize = 0;
    int64_t heap = 0;

    static MemoryFigures Now();
};

}  // namespace platform
