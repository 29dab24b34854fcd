/*
 * Maps each key to a file ending in .sv below the data folder and moves values through the
 * serializer on their way to and from disk. Saving, loading and deleting go through GetFilePath,
 * so GetPath checks their keys first. Load turns its exceptions into a log entry and false, while
 * the other operations let them reach the caller.
 */
#include "core/storage/PersistantStorageService.h"

#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/runtime/Runtime.h"

namespace Olm_Core::LocalStorage {

PersistantStorageService::PersistantStorageService(Ref<Converter::IDataSerializer> converter)
    : converter(std::move(converter)) {
    Log::Info(The<Facts>().dataFolder.string());
}

std::filesystem::path PersistantStorageService::GetPath(const std::string& path) const {
    // Normalizing leaves any .. that climbs out at the front: a/../b becomes b, but a/../../b
    // becomes ../b and is refused.
    const std::filesystem::path inside = std::filesystem::path(path).lexically_normal();
    // Joining an absolute path would replace the data folder instead of extending it.
    if (inside.is_absolute() || (!inside.empty() && *inside.begin() == ".."))
        throw ArgumentError("The key '" + path + "' leads out of the data folder.");
    return The<Facts>().dataFolder / inside;
}

std::filesystem::path PersistantStorageService::GetFilePath(const std::string& path) const {
    // Appended rather than set as the extension, so the key save.v2 gives save.v2.sv and doesn't
    // collide with save.
    return GetPath(path).string() + ".sv";
}

void PersistantStorageService::Save(const std::string& path, const void* data, const ValueForm& form) {
    // The text is complete before the file is touched, so a value that fails to serialize leaves
    // the old file as it was.
    WriteFile(GetFilePath(path), converter->Serialize(data, form), Access::OwnerOnly);
}

bool PersistantStorageService::Load(const std::string& path, void* data, const ValueForm& form) {
    // Starts as the bare key so that the log can name something when GetFilePath throws.
    std::string place = path;
    try {
        place = GetFilePath(path).string();
        // A key that was never saved is an ordinary case and isn't logged.
        if (!std::filesystem::exists(place)) return false;
        const std::optional<std::string> text = ReadFile(place);
        if (!text) throw Error("The file cannot be read.");
        converter->Deserialize(data, form, *text);
        return true;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Can't load {} data from {}.\nException: {}", TypeName(*form.type), place,
                               error.what()));
        return false;
    }
}

void PersistantStorageService::ClearAll(const std::string& path) {
    // Collected first, since it is unspecified what an iterator shows of a folder that changes
    // under it. A folder that doesn't exist throws.
    std::vector<std::filesystem::path> files;
    for (const auto& entry : std::filesystem::directory_iterator(GetPath(path)))
        if (entry.is_regular_file() && entry.path().string().ends_with(".sv")) files.push_back(entry.path());
    for (const auto& file : files) std::filesystem::remove(file);
}

// Removing a file that doesn't exist is no error.
void PersistantStorageService::Delete(const std::string& path) { std::filesystem::remove(GetFilePath(path)); }

}  // namespace Olm_Core::LocalStorage
