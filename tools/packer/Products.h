#pragma once

#include <filesystem>
#include <map>
#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "platform/base/Describe.h"

namespace packer {

// A name in data that is looked up only later: "asset", "text" or "localisedAsset", and what it says.
struct LateName {
    std::string what;
    std::string name;
    std::string entry;

    BOOST_DESCRIBE_CLASS(LateName, (), (what, name, entry), (), ())
};

// A packed asset.
struct Product {
    std::string stamp;  // of all that it was made from
    std::string kind;
    std::string hash;  // of its packed bytes
    size_t packedSize = 0;
    size_t size = 0;
    bool isFromArt = false;         // its data follows from the pixels that it refers to
    std::vector<std::string> uses;  // addresses of assets that must be there first
    std::vector<LateName> lateNames;
    std::vector<std::string> warnings;

    BOOST_DESCRIBE_CLASS(Product, (),
                         (stamp, kind, hash, packedSize, size, isFromArt, uses, lateNames, warnings), (), ())
};

// What earlier runs have made, by path of the source.
class Products {
public:
    explicit Products(std::filesystem::path folder);

    // The earlier product, if it was made from the same; for any thread.
    const Product* Find(const std::string& path) const;

    // Keeps the bytes of a product, and fills in their hash and sizes; for any thread.
    void Keep(Product& product, const std::string& bytes) const;
    std::string Packed(const Product& product) const;
    std::string Bytes(const Product& product) const;

    // Forgets all others.
    void Save(const std::map<std::string, Product>& products) const;

private:
    bool IsWhole(const std::string& hash) const;
    std::filesystem::path PathOf(const std::string& hash) const { return folder / hash; }

    std::filesystem::path folder;
    std::map<std::string, Product> earlier;
    mutable std::mutex writing;
};

}  // namespace packer
