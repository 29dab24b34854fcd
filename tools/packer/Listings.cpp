/*
 * Takes the listings of activities out of the sources and writes what they say into the menu's
 * data. `Run` reads the known tags from "GameDataConfig", then has `Take` read and check each
 * listing and add a data record for its activity. From the sorted activities it then fills in the
 * tables that exist already, through `Change`, and appends new catalogues, through `Add`. Both
 * work on the shared list of sources, and `Add` may move its elements, so no pointer or reference
 * to a source may be kept across it.
 */
#include "tools/packer/Listings.h"

#include <algorithm>
#include <functional>
#include <map>
#include <set>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/description/Json.h"
#include "platform/description/Records.h"
#include "platform/description/Register.h"

namespace packer {

using namespace platform;

namespace {

constexpr const char* menuBundle = "menu";
// This is both the address of a table among the sources and the first part of a text's name, as in
// "TNDLocalisationStringTable/beach_sand".
constexpr const char* textTable = "TNDLocalisationStringTable";

using Texts = std::map<std::string, std::string>;  // by language

struct Listing {
    std::string theme;
    std::string mechanics;
    std::string status = "free";
    std::vector<std::string> skills;
    bool featured = false;
    Texts name;
    Texts description;
    Texts parentsName;      // the same as the name when empty
    std::string preloader;  // address of the data asset that prepares it, if any

    BOOST_DESCRIBE_CLASS(Listing, (),
                         (theme, mechanics, status, skills, featured, name, description, parentsName,
                          preloader),
                         (), ())
};

struct Activity {
    std::string id;
    std::string data;  // address of its `ActivityData`
    Listing listing;
};

class Listings {
public:
    Listings(std::vector<Source>& sources, std::vector<std::string>& faults)
        : sources(sources), faults(faults) {}

    void Run();

private:
    void ReadTags();
    void Take(const Source& file);
    void Check(const Activity& activity, const std::string& path);
    void Describe(Activity& activity, const std::string& folder);
    Source& Beside(const std::string& folder, const std::string& name);

    void AddCatalogues();
    void AddCatalogue(const std::string& kind, const std::vector<std::string>& tags,
                      const std::function<bool(const Activity&, const std::string& tag)>& bears);
    void Add(const std::string& address, const Json& record);
    void AddRows();
    void AddTexts();
    void AddFeatured();

    Source* Find(const std::string& address);
    void Change(const std::string& address, const std::function<void(Json&)>& change);

    std::vector<Source>& sources;
    std::vector<std::string>& faults;
    std::vector<Activity> activities;  // by id
    std::vector<std::string> themes, mechanics, skills;
    // Fixed here, while the other tags are read from "GameDataConfig".
    const std::vector<std::string> statuses = {"free", "new", "coming-soon"};
};

void Listings::Run() {
    const auto isListing = [](const Source& source) { return source.path.ends_with("/listing.json"); };
    // The listings are copied, since they leave `sources`, and that list grows while they are
    // taken.
    std::vector<Source> files;
    std::ranges::copy_if(sources, std::back_inserter(files), isListing);
    std::erase_if(sources, isListing);
    if (files.empty()) return;
    if (!Find("GameDataConfig"))
        return faults.push_back(files[0].path + ": there is no GameDataConfig to list it in");
    // The order matters: `Take` checks listings against the tags, and the tables are written from
    // sorted activities. Sorting makes the result independent of the order of the files, and
    // settles which activity `AddRows` picks for a pair.
    ReadTags();
    for (const Source& file : files) Take(file);
    std::ranges::sort(activities, {}, &Activity::id);
    AddRows();
    AddTexts();
    AddFeatured();
    AddCatalogues();
}

// Null when there is no such source. The pointer holds until `Add` next appends to the list.
Source* Listings::Find(const std::string& address) {
    const auto found = std::ranges::find(sources, address, &Source::address);
    return found == sources.end() ? nullptr : &*found;
}

// Edits a table by way of its JSON text. A table that does not exist is passed over. When parsing
// or `change` throws, the old bytes stay, since they are replaced last.
void Listings::Change(const std::string& address, const std::function<void(Json&)>& change) {
    Source* const table = Find(address);
    if (!table) return;
    try {
        Json json = ParseJson(table->bytes);
        change(json);
        table->bytes = WriteJson(json);
    } catch (const std::exception&) {
        // It is read again, and its faults told, with all other data.
    }
}

void Listings::ReadTags() {
    // Here `Change` serves for reading, and writes the config back with the same content. A list
    // that is absent counts as empty; an entry without "Name" throws, and the lists after it are
    // not read.
    Change("GameDataConfig", [this](const Json& config) {
        const auto read = [&](const char* list, std::vector<std::string>& names) {
            for (const Json& entry : config.value(list, Json::array()))
                names.push_back(entry.at("Name").get<std::string>());
        };
        read("Themes", themes);
        read("ActivityTypes", mechanics);
        read("SkillTypes", skills);
    });
}

void Listings::Take(const Source& file) {
    // "activities/beach_sand/listing.json" gives the folder "activities/beach_sand" and the id
    // "beach_sand".
    const std::string folder = file.path.substr(0, file.path.rfind('/'));
    Activity activity{.id = folder.substr(folder.rfind('/') + 1)};
    try {
        // With these rules a misspelt member becomes a fault, rather than being passed over.
        const ReadingRules strict = {
            .unknownMembers = ReadingRules::Unknown::Reported, .ignoreCase = false, .problems = &faults};
        const Json json = ParseJson(file.bytes);
        Reader reader(json, strict, file.path + ": ");
        reader.Guard([&] { ReadValue(&activity.listing, FormOf<Listing>(), reader); });
        Describe(activity, folder);
    } catch (const std::exception& error) {
        // An activity that fails here is left out of the tables, and the other listings are still
        // taken. Faults that `Check` finds are reported, too, but the activity stays in.
        faults.push_back(fmt::format("{}: {}", file.path, error.what()));
        return;
    }
    Check(activity, file.path);
    activities.push_back(std::move(activity));
}

void Listings::Check(const Activity& activity, const std::string& path) {
    const auto check = [&](const char* what, const std::string& name, const std::vector<std::string>& names) {
        if (std::ranges::find(names, name) != names.end()) return;
        faults.push_back(fmt::format("{}: there is no {} '{}'{}", path, what, name, DidYouMean(name, names)));
    };
    const Listing& listing = activity.listing;
    check("theme", listing.theme, themes);
    check("mechanics", listing.mechanics, mechanics);
    check("status", listing.status, statuses);
    for (const std::string& skill : listing.skills) check("skill", skill, skills);
    // With the theme "beach", the id "beach_sand" passes, while "sand" and "beachsand" do not.
    if (!activity.id.starts_with(listing.theme + "_"))
        faults.push_back(fmt::format("{}: the activity's id must begin with '{}_'", path, listing.theme));
}

// What this throws is caught in `Take`, as a fault of the listing. The reference holds until `Add`
// next appends a source.
Source& Listings::Beside(const std::string& folder, const std::string& name) {
    const auto found = std::ranges::find(sources, folder + "/" + name, &Source::path);
    if (found == sources.end()) throw FormatError(fmt::format("there is no {} beside it", name));
    return *found;
}

// What the menu knows of an activity is packed with the menu, so that the start opens no activity's bundle,
// and downloads none.
void Listings::Describe(Activity& activity, const std::string& folder) {
    // `icon` must not be used after the call of `Add` below, which may move the sources.
    Source& icon = Beside(folder, "icon.svg");
    icon.bundle = menuBundle;
    icon.labels.clear();
    icon.isRemote = false;

    // The part behind the slash must match the keys that `AddTexts` writes: "beach_sand" and
    // "beach_sand-description".
    const std::string name = std::string(textTable) + "/" + activity.id;
    Json data = {{"$type", "ActivityData"},
                 {"_identificator", activity.id},
                 {"_reference", Beside(folder, "activity.template.json").address},
                 {"_iconReference", icon.address},
                 {"_nameLocalization", name},
                 {"_descriptionLocalization", name + "-description"}};
    if (!activity.listing.preloader.empty()) data["_preloader"] = activity.listing.preloader;
    activity.data = folder + "/data";
    Add(activity.data, data);
}

void Listings::Add(const std::string& address, const Json& record) {
    sources.push_back({.path = address + ".json",
                       .kind = "data",
                       .address = address,
                       .bundle = menuBundle,
                       .bytes = WriteJson(record)});
}

// Writes a catalogue for each tag, and one that lists those catalogues. The kind "theme" with the
// tag "beach" gives "Activities-theme-beach", listed in "Activities-theme". A tag that no activity
// bears still gets its catalogue, with no items.
void Listings::AddCatalogue(const std::string& kind, const std::vector<std::string>& tags,
                            const std::function<bool(const Activity&, const std::string& tag)>& bears) {
    Json catalogues = Json::array();
    for (const std::string& tag : tags) {
        Json items = Json::array();
        for (const Activity& activity : activities)
            if (bears(activity, tag)) items.push_back(activity.data);
        Add(fmt::format("Activities-{}-{}", kind, tag),
            {{"$type", "TagActivityCatalogue"}, {"_tagName", tag}, {"_items", items}});
        catalogues.push_back("Activities-" + kind + "-" + tag);
    }
    Add("Activities-" + kind, {{"$type", "TagCatalogue"}, {"_catalogueName", kind}, {"_items", catalogues}});
}

void Listings::AddCatalogues() {
    // Turns a member of `Listing` into the test that `AddCatalogue` wants: whether that member
    // equals the tag.
    const auto by = [](std::string Listing::* tag) {
        return [tag](const Activity& activity, const std::string& name) {
            return activity.listing.*tag == name;
        };
    };
    // A single tag that fits all activities, so "Activities-data" lists just
    // "Activities-data-Activity", which holds them.
    AddCatalogue("data", {"Activity"}, [](const Activity&, const std::string&) { return true; });
    AddCatalogue("theme", themes, by(&Listing::theme));
    AddCatalogue("mechanics", mechanics, by(&Listing::mechanics));
    AddCatalogue("status", statuses, by(&Listing::status));

    // There are no tags here, so the activities stand in the catalogue directly.
    Json featured = Json::array();
    for (const Activity& activity : activities)
        if (activity.listing.featured) featured.push_back(activity.data);
    Add("Activities-featured", {{"$type", "ActivityCatalogue"}, {"_items", featured}});
}

// Activities that share theme and mechanics count as one, the first of them.
void Listings::AddRows() {
    Change("GameDataConfig", [this](Json& config) {
        std::set<std::pair<std::string, std::string>> listed;
        for (const Activity& activity : activities) {
            const Listing& listing = activity.listing;
            // If "beach_a" and "beach_b" both have the theme "beach" and the mechanics "puzzle",
            // "beach_a" sorts first and gets the row; `emplace` then refuses the pair for
            // "beach_b".
            if (!listed.emplace(listing.theme, listing.mechanics).second) continue;
            // Without "Themes" in the config `at` throws, and `Change` leaves the config as it
            // was.
            for (Json& theme : config.at("Themes"))
                if (theme.at("Name") == listing.theme)
                    theme["Activities"].push_back({{"Type", listing.mechanics},
                                                   {"Index", 0},
                                                   {"Name", activity.id},
                                                   {"Skills", listing.skills}});
        }
    });
}

void Listings::AddTexts() {
    Change(textTable, [this](Json& table) {
        for (const Activity& activity : activities) {
            // This replaces a text that the table already has under the same id.
            table["texts"][activity.id] = activity.listing.name;
            table["texts"][activity.id + "-description"] = activity.listing.description;
        }
    });
    Change("GameDataStringTable", [this](Json& table) {
        for (const Activity& activity : activities) {
            const Listing& listing = activity.listing;
            table["texts"][activity.id] = listing.parentsName.empty() ? listing.name : listing.parentsName;
        }
    });
}

void Listings::AddFeatured() {
    // The ids go behind those already listed in each configuration. Where objects on the way to
    // the list are missing, `[]` makes them.
    Change("DefaultConfigsDocument", [this](Json& document) {
        for (Json& configuration : document)
            for (const Activity& activity : activities)
                if (activity.listing.featured)
                    configuration["data"]["featuredCategoryConfig"]["activities"].push_back(activity.id);
    });
}

}  // namespace

void AddListings(std::vector<Source>& sources, std::vector<std::string>& faults) {
    Listings(sources, faults).Run();
}

}  // namespace packer
