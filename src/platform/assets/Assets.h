#pragma once

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "platform/base/Describe.h"
#include "platform/base/Errors.h"
#include "platform/base/Ref.h"
#include "platform/base/Signal.h"

namespace platform {

// Something loaded by its key and shared by all who refer to it: a template, a table of data, a picture, a
// sound.
class Asset : public Living {
public:
    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }

    // What data calls it: its address, or the name of one that the program has made.
    const std::string& Key() const { return address.empty() ? name : address; }

private:
    friend class Assets;

    std::string name;
    std::string address;

    BOOST_DESCRIBE_CLASS(Asset, (), (), (), ())
};
extern template const Type& TypeOf<Asset>();

// A typed record from a JSON file.
class DataAsset : public Asset {
public:
    virtual void OnLoad() {}  // once, when its fields have been read

    // When content is packed: fills the fields that follow from the assets it refers to. True when the record
    // is to be packed as it stands now.
    virtual bool OnPack() { return false; }

    // Keeps what its references are part of: templates, above all.
    void Hold(std::vector<std::shared_ptr<const Asset>> assets) { held = std::move(assets); }

private:
    std::vector<std::shared_ptr<const Asset>> held;

    BOOST_DESCRIBE_CLASS(DataAsset, (Asset), (), (), ())
};
extern template const Type& TypeOf<DataAsset>();

// A plain text.
class TextAsset : public Asset {
public:
    explicit TextAsset(std::string text) : text(std::move(text)) {}
    const std::string& Text() const { return text; }

private:
    std::string text;

    BOOST_DESCRIBE_CLASS(TextAsset, (Asset), (), (), ())
};

// The bytes of an asset, and what they are: "template", "scene", "data", "sprite", "sound", …
struct AssetFile {
    std::string kind;
    std::string name;      // without folder
    std::string identity;  // as errors call it
    std::string bytes;
};

// A place where assets lie. An asset's address is the key that stands for it and no other.
class AssetShelf {
public:
    virtual ~AssetShelf() = default;
    virtual std::optional<std::string> Identify(const std::string& key) const = 0;  // its address, or none
    virtual AssetFile Open(const std::string& address) const = 0;
    virtual std::vector<std::string> Keys() const = 0;
};

class AssetMissing : public Error {
public:
    using Error::Error;
};

// Makes assets, and gives them at once by the keys of its shelves. While an asset lives, every load of it
// gives the same object. `KeyedAssets` loads without holding up the frame.
class Assets {
public:
    using Maker = std::shared_ptr<Asset> (*)(const AssetFile& file);
    enum class MadeBy { MainThread, AnyThread };

    // What turns bytes of a kind into an asset; for `PLATFORM_ASSET_KIND`.
    static bool AddKind(const char* kind, Maker maker, MadeBy madeBy = MadeBy::MainThread);
    static bool IsMadeByAnyThread(const std::string& kind);

    // A new asset. Throws `AssetMissing` for an unknown kind, or what its maker throws.
    static std::shared_ptr<Asset> MakeNew(const AssetFile& file);

    // Of several shelves with a key the latest counts.
    void AddShelf(std::shared_ptr<const AssetShelf> shelf) { shelves.push_back(std::move(shelf)); }

    // The address, by key or GUID; none when no shelf knows it.
    std::optional<std::string> Identify(const std::string& key) const;

    std::vector<std::string> Keys() const;

    // Throws `AssetMissing`, or what its maker throws.
    std::shared_ptr<Asset> Load(const std::string& key);

    // The same, and an asset of another kind is missing, too.
    template <class T>
    std::shared_ptr<T> Load(const std::string& key) {
        if (auto asset = std::dynamic_pointer_cast<T>(Load(key))) return asset;
        throw AssetMissing("The asset '" + key + "' is of another kind.");
    }

    // The living asset at the address, or none.
    std::shared_ptr<Asset> FindLoaded(const std::string& address) const;

    // The living asset at the address, else `made`, else a new one from the file.
    std::shared_ptr<Asset> Make(const std::string& address, const AssetFile& file,
                                std::shared_ptr<Asset> made = nullptr);

    void ForgetUnused();

    // Told the address of each asset that somebody asks for.
    Listeners<const std::string&> Used() { return Listeners(used); }

    // The address of the asset whose data is being read, or nothing.
    std::string BeingMade() const { return making.empty() ? std::string() : making.back(); }

private:
    struct Found {
        const AssetShelf* shelf;
        std::string address;
    };
    std::optional<Found> Find(const std::string& key) const;

    std::vector<std::shared_ptr<const AssetShelf>> shelves;
    std::unordered_map<std::string, std::weak_ptr<Asset>> loaded;  // by address
    std::vector<std::string> making;  // addresses, each for the sake of the one before
    Signal<const std::string&> used;
};

// Says who makes the assets of a kind. A maker that touches neither the running app nor the graphics card is
// left to the workers.
#define PLATFORM_ASSET_KIND(kind, maker)                    \
    [[maybe_unused]] static const bool assetKindOf##maker = \
        ::platform::Assets::AddKind(kind, &maker, ::platform::Assets::MadeBy::MainThread);
#define PLATFORM_ASSET_KIND_FOR_WORKERS(kind, maker)        \
    [[maybe_unused]] static const bool assetKindOf##maker = \
        ::platform::Assets::AddKind(kind, &maker, ::platform::Assets::MadeBy::AnyThread);

}  // namespace platform
