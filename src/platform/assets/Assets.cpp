#include "platform/assets/Assets.h"

#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Register.h"
#include "platform/objects/SceneBuilder.h"

PLATFORM_REGISTER(platform::Asset)
PLATFORM_REGISTER(platform::DataAsset)

namespace platform {

// "balloon.template.json" is a template, "balloon.json" data, "balloon.svg" an svg.
static std::string KindOf(const std::filesystem::path& file) {
    const std::string extension = file.extension().string();
    if (extension != ".json") return extension.substr(extension.empty() ? 0 : 1);
    const std::string inner = file.stem().extension().string();
    return inner.empty() ? "data" : inner.substr(1);
}

static std::string PlainName(const std::filesystem::path& file) {
    const std::string name = file.filename().string();
    return name.substr(0, name.find('.'));
}

FolderShelf::FolderShelf(std::filesystem::path root) : folder(std::move(root)) {
    if (!std::filesystem::is_directory(folder)) return;
    std::map<std::string, std::vector<std::filesystem::path>> byName;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        const std::filesystem::path path = entry.path().lexically_relative(folder);
        files[(path.parent_path() / PlainName(path)).string()] = path;
        byName[PlainName(path)].push_back(path);
    }
    for (const auto& [name, paths] : byName)
        if (paths.size() == 1) files.emplace(name, paths.front());
}

std::optional<std::string> FolderShelf::Identify(const std::string& key) const {
    const auto found = files.find(key);
    return found == files.end() ? std::nullopt : std::optional(found->second.string());
}

AssetFile FolderShelf::Open(const std::string& identity) const {
    std::optional<std::string> bytes = ReadFile(folder / identity);
    if (!bytes) throw AssetMissing(fmt::format("'{}' cannot be read.", identity));
    return {KindOf(identity), PlainName(identity), identity, std::move(*bytes)};
}

std::vector<std::string> FolderShelf::Keys() const {
    std::vector<std::string> keys;
    for (const auto& [key, path] : files) keys.push_back(key);
    return keys;
}

static std::map<std::string, Assets::Maker>& Makers() {
    static std::map<std::string, Assets::Maker> makers;
    return makers;
}

bool Assets::AddKind(const char* kind, Maker maker) { return Makers().emplace(kind, maker).second; }

std::shared_ptr<Asset> Assets::Make(const AssetShelf& shelf, const std::string& identity) {
    if (!loading.insert(identity).second)
        throw FormatError(fmt::format("'{}' refers to itself through what it refers to.", identity));
    const std::shared_ptr<void> done(nullptr, [&](void*) { loading.erase(identity); });

    const AssetFile file = shelf.Open(identity);
    const auto maker = Makers().find(file.kind);
    if (maker == Makers().end()) throw AssetMissing(fmt::format("Nobody can read '{}'.", identity));
    std::shared_ptr<Asset> asset = maker->second(file);
    asset->SetName(file.name);
    return asset;
}

std::shared_ptr<Asset> Assets::Load(const std::string& key) {
    for (auto shelf = shelves.rbegin(); shelf != shelves.rend(); ++shelf) {
        const std::optional<std::string> identity = (*shelf)->Identify(key);
        if (!identity) continue;
        if (auto asset = loaded[*identity].lock()) return asset;
        const std::shared_ptr<Asset> asset = Make(**shelf, *identity);
        loaded[*identity] = asset;
        return asset;
    }
    std::vector<std::string> keys;
    for (const auto& shelf : shelves)
        for (std::string& known : shelf->Keys()) keys.push_back(std::move(known));
    const std::string nearest = NearestName(key, keys);
    throw AssetMissing(fmt::format("There is no asset '{}'{}", key,
                                   nearest.empty() ? "." : "; did you mean '" + nearest + "'?"));
}

static std::shared_ptr<Asset> MakeData(const AssetFile& file) {
    std::shared_ptr<DataAsset> data;
    SceneBuilder::ReadData(file, [&](Reader& reader) { Read(data, reader); });
    data->OnLoad();
    return data;
}

PLATFORM_ASSET_KIND("data", MakeData)

}  // namespace platform
