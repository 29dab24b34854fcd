#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "platform/assets/Assets.h"
#include "platform/loading/NameCheck.h"
#include "tools/packer/Products.h"
#include "tools/packer/Sources.h"

namespace packer {

// The rules of the world name the layers that any data may speak of, and so are read before all other data.
constexpr const char* worldAddress = "world";

// Reads data with the types that this program knows, as the app will, and learns what it refers to. While one
// lives, the running app's assets are those of the content folder.
class DataCheck {
public:
    using Bytes = std::function<std::string(const Source& source, std::string& kind)>;

    // `read` gives the bytes of a source as its asset is made from them, and the kind of that.
    DataCheck(const std::vector<Source>& sources, Bytes read);
    ~DataCheck();
    DataCheck(const DataCheck&) = delete;

    // Fills in what the product uses, and gives its bytes. Throws what is wrong with the source, a line for
    // each fault.
    std::string Make(const Source& source, Product& product);

    // What is wrong with a name, or nothing.
    std::string FindFault(const LateName& name) const;

private:
    class Shelf;

    struct Notes {
        std::vector<std::string> uses;
        std::vector<LateName> lateNames;
    };
    Notes& Current();
    std::string Note(LateName name);
    template <class Table>
    std::string FindEntryFault(const LateName& name, const std::string& what) const;
    std::vector<std::string> WordsOf(const std::string& kind) const;
    std::vector<std::string> FindGaps(const std::string& path, const platform::Asset& asset) const;

    platform::Assets appAssets;  // put aside
    platform::NameCheck appCheck;
    std::map<std::string, Notes> notes;                               // by address
    mutable std::set<std::shared_ptr<const platform::Asset>> tables;  // kept, as each name asks for one
    std::string sceneAtHand;
    const std::vector<Source>& sources;
    mutable std::map<std::string, std::set<std::string>> words;  // that data declares, by kind
};

}  // namespace packer
