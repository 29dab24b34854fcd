#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/base/Errors.h"
#include "platform/base/Ref.h"
#include "platform/description/Describe.h"

namespace platform {

// Something loaded by its key and shared by all who refer to it: a template, a table of data, a picture, a
// sound.
class Asset : public Living {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }

private:
    std::string name;

    BOOST_DESCRIBE_CLASS(Asset, (), (), (), ())
};

// A typed record from a JSON file.
class DataAsset : public Asset {
public:
    virtual void OnLoad() {}  // once, when its fields have been read

private:
    BOOST_DESCRIBE_CLASS(DataAsset, (Asset), (), (), ())
};

// The bytes of an asset, and what they are: "template", "scene", "data", "svg", "ogg", …
struct AssetFile {
    std::string kind;
    std::string name;      // without folder
    std::string identity;  // the same for every key of the asset
    std::string bytes;
};

// A place where assets lie.
class AssetShelf {
public:
    virtual ~AssetShelf() = default;
    virtual std::optional<std::string> Identify(const std::string& key) const = 0;
    virtual AssetFile Open(const std::string& identity) const = 0;
    virtual std::vector<std::string> Keys() const = 0;
};

// Files in a folder, by their path in it or, when only one has it, by their plain name; both without
// extension.
class FolderShelf : public AssetShelf {
public:
    explicit FolderShelf(std::filesystem::path folder);
    std::optional<std::string> Identify(const std::string& key) const override;
    AssetFile Open(const std::string& identity) const override;
    std::vector<std::string> Keys() const override;

private:
    std::filesystem::path folder;
    std::map<std::string, std::filesystem::path> files;
};

class AssetMissing : public Error {
public:
    using Error::Error;
};

// Gives assets by key. While one lives, every load of it gives the same object.
class Assets {
public:
    using Maker = std::shared_ptr<Asset> (*)(const AssetFile& file);

    // What turns bytes of a kind into an asset; for `PLATFORM_ASSET_KIND`.
    static bool AddKind(const char* kind, Maker maker);

    void AddShelf(std::shared_ptr<const AssetShelf> shelf) { shelves.push_back(std::move(shelf)); }

    // Throws `AssetMissing`, or what its maker throws.
    std::shared_ptr<Asset> Load(const std::string& key);

    // The same, and an asset of another kind is missing, too.
    template <class T>
    std::shared_ptr<T> Load(const std::string& key) {
        if (auto asset = std::dynamic_pointer_cast<T>(Load(key))) return asset;
        throw AssetMissing("The asset '" + key + "' is of another kind.");
    }

private:
    std::shared_ptr<Asset> Make(const AssetShelf& shelf, const std::string& identity);

    std::vector<std::shared_ptr<const AssetShelf>> shelves;
    std::unordered_map<std::string, std::weak_ptr<Asset>> loaded;  // by identity
    std::set<std::string> loading;
};

#define PLATFORM_ASSET_KIND(kind, maker) \
    [[maybe_unused]] static const bool assetKindOf##maker = ::platform::Assets::AddKind(kind, &maker);

}  // namespace platform
