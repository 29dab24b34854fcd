/*
 * Collects what the system tells about machine, language and folders, then lets launch options
 * overwrite it. FromSystem applies the options last, so they win over what was found.
 * MemoryFigures::Now stands apart and measures anew at each call.
 */
#include "platform/runtime/Facts.h"

#include <array>
#include <cstdlib>
#include <fstream>

#include <malloc.h>
#include <sys/utsname.h>
#include <unistd.h>

#include "platform/base/Files.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"

namespace platform {

// Those that start options may set: "--systemLanguageCode=de". The screen has its own, as it depends on the
// display.
BOOST_DESCRIBE_STRUCT(Facts, (),
                      (platform, productName, packageId, appVersion, buildNumber, systemLanguage,
                       systemLanguageCode, deviceName, deviceModel, operatingSystem, memoryMegabytes,
                       platformLevel, dotsPerInch))

static void Apply(const std::string& option, Facts& facts) {
    // "--memoryMegabytes=2048" has its sign at 17, so the name is the 15 characters from 2 on.
    // Only the first sign counts, and a value may hold more of them. Options without one, or with
    // a name that is no fact, are passed over.
    const size_t equals = option.find('=');
    if (!option.starts_with("--") || equals == std::string::npos) return;
    const std::string name = option.substr(2, equals - 2);
    const Member* const fact = TypeOf<Facts>().FindMember(name);
    if (!fact) return;
    // A JSON string whatever the field is; the field's form decides how it is read.
    const Json value = option.substr(equals + 1);
    const ReadingRules rules;
    Reader reader(value, rules, "--" + name);
    fact->Change(&facts, [&](void* field) { ReadValue(field, *fact->form, reader); });
}

static std::string FirstLine(const char* path) {
    const std::string text = ReadFile(path).value_or("");
    // The length 2 is needed, as the text searched for holds a zero character and would otherwise
    // end before it. Without a match the whole text is the line, and an unreadable file gives an
    // empty one.
    return text.substr(0, text.find_first_of("\n\0", 0, 2));
}

// "de_AT.UTF-8" → "de"
static std::string LanguageCode() {
    // The order is that of the locale rules, where LC_ALL outweighs the others; an empty variable
    // counts as not set.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* const value = std::getenv(name);
        if (!value || !*value) continue;
        const std::string code = std::string(value).substr(0, std::string(value).find_first_of("_.@"));
        // "C.UTF-8" has been cut to "C" by now and gives English as well.
        return code == "C" || code == "POSIX" ? "en" : code;
    }
    return "en";
}

static std::string LanguageName(const std::string& code) {
    constexpr std::array<std::array<const char*, 2>, 20> names = {
        {{"en", "English"},    {"de", "German"},   {"fr", "French"}, {"es", "Spanish"},   {"it", "Italian"},
         {"pt", "Portuguese"}, {"nl", "Dutch"},    {"pl", "Polish"}, {"ru", "Russian"},   {"uk", "Ukrainian"},
         {"cs", "Czech"},      {"sv", "Swedish"},  {"da", "Danish"}, {"nb", "Norwegian"}, {"fi", "Finnish"},
         {"tr", "Turkish"},    {"ja", "Japanese"}, {"ko", "Korean"}, {"zh", "Chinese"},   {"ar", "Arabic"}}};
    // Only the bare code matches, which is why LanguageCode cuts off country and encoding.
    for (const auto& [known, name] : names)
        if (code == known) return name;
    return "Unknown";
}

// $XDG_DATA_HOME/tindle, or the usual place.
static std::filesystem::path UserDataFolder() {
    const char* const data = std::getenv("XDG_DATA_HOME");
    // An empty variable counts as not set; otherwise the folder would be relative to wherever the
    // app was started.
    if (data && *data) return std::filesystem::path(data) / "tindle";
    const char* const home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/tindle";
}

Facts Facts::FromSystem(std::vector<std::string> launchArguments) {
    Facts facts;
    facts.launchArguments = std::move(launchArguments);
    facts.systemLanguageCode = LanguageCode();
    // Follows the code found in the environment; an option that sets the code later leaves this
    // name alone.
    facts.systemLanguage = LanguageName(facts.systemLanguageCode);

    utsname system = {};
    uname(&system);
    facts.deviceName = system.nodename;
    facts.operatingSystem = std::string(system.sysname) + " " + system.release;
    facts.deviceModel = FirstLine("/sys/devices/virtual/dmi/id/product_name");
    // Machines without that entry show their processor type instead, such as "x86_64".
    if (facts.deviceModel.empty()) facts.deviceModel = system.machine;
    // Multiplied in 64 bits, as the bytes exceed an int: 4194304 pages of 4096 bytes make 16384
    // megabytes.
    facts.memoryMegabytes = int(int64_t(sysconf(_SC_PHYS_PAGES)) * sysconf(_SC_PAGE_SIZE) / (1024 * 1024));
    facts.dataFolder = UserDataFolder();
    for (const std::string& option : facts.launchArguments) Apply(option, facts);
    return facts;
}

MemoryFigures MemoryFigures::Now() {
    std::ifstream pages("/proc/self/statm");
    int64_t all = 0, resident = 0;
    // The first two numbers count pages, hence the factor below: 2560 pages of 4096 bytes are
    // 10485760 bytes. If the file cannot be opened, both stay 0.
    pages >> all >> resident;
    const int64_t page = sysconf(_SC_PAGE_SIZE);
    return {.resident = resident * page, .virtualSize = all * page, .heap = int64_t(mallinfo2().uordblks)};
}

}  // namespace platform
