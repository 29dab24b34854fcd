/*
 * Stores packed bytes in a folder, in files named after their hash, beside a list that maps source
 * paths to products. The list of an earlier run is read once at the start and does not change
 * afterwards; new products are written as they come, and Save replaces the list and clears out the
 * files it does not name. Equal packed bytes share one file.
 */
#include "tools/packer/Products.h"

#include "platform/base/Errors.h"
#include "platform/base/Files.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"
#include "platform/loading/Packing.h"

namespace packer {

using namespace platform;
namespace fs = std::filesystem;

static constexpr const char* listName = "products.json";

Products::Products(fs::path where) : folder(std::move(where)) {
    try {
        if (const auto text = ReadFile(folder / listName))
            earlier = ReadJsonAs<std::map<std::string, Product>>(*text);
    } catch (const FormatError&) {
        // An interrupted or older run: everything is made anew.
    }
    // Entries whose file is missing or altered are dropped, so their sources count as never made.
    std::erase_if(earlier, [this](const auto& entry) { return !IsWhole(entry.second.hash); });
}

bool Products::IsWhole(const std::string& hash) const { return ContentHashOfFile(PathOf(hash)) == hash; }

const Product* Products::Find(const std::string& path) const {
    const auto found = earlier.find(path);
    return found == earlier.end() ? nullptr : &found->second;
}

void Products::Keep(Product& product, const std::string& bytes) const {
    const std::string packed = platform::Pack(bytes);
    product.hash = ContentHash(packed);
    product.packedSize = packed.size();
    product.size = bytes.size();
    // Packing runs outside the lock. Check and writing are both inside it, so that two threads
    // with equal bytes do not write the same file at once.
    const std::lock_guard lock(writing);
    if (!IsWhole(product.hash)) WriteFile(PathOf(product.hash), packed);
}

std::string Products::Packed(const Product& product) const {
    std::optional<std::string> packed = ReadFile(PathOf(product.hash));
    if (!packed || packed->size() != product.packedSize)
        throw Error("The packer's cache in " + folder.string() + " is damaged; remove it.");
    return std::move(*packed);
}

std::string Products::Bytes(const Product& product) const { return Unpack(Packed(product), product.size); }

void Products::Save(const std::map<std::string, Product>& products) const {
    const std::string text = WriteJsonOf(products);
    if (ReadFile(folder / listName) == text) return;
    WriteFile(folder / listName, text);
    std::set<std::string> wanted = {listName};
    for (const auto& [path, product] : products) wanted.insert(product.hash);
    for (const auto& file : std::vector(fs::directory_iterator(folder), fs::directory_iterator()))
        if (!wanted.contains(file.path().filename().string())) fs::remove(file.path());
}

}  // namespace packer
