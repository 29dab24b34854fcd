/*
 * Turns sources into stored products, then joins these into bundles and writes the catalogue and
 * settings that lead to them. Plain files come first, on several threads; data follows on one
 * thread, going into what each source uses before its stamp is taken, because that stamp is built
 * from theirs. A stamp equal to that of an earlier run lets the old product be taken over. Faults
 * are gathered along the way, and one is enough to end the run after the products are saved but
 * before a bundle is written.
 */
#include "tools/packer/Packer.h"

#include <algorithm>
#include <atomic>
#include <optional>
#include <thread>
#include <unordered_map>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Files.h"
#include "platform/description/Register.h"
#include "platform/loading/Catalogue.h"
#include "platform/loading/KeyedAssets.h"
#include "platform/loading/Packing.h"
#include "tools/packer/DataCheck.h"
#include "tools/packer/Products.h"
#include "tools/packer/Sources.h"

namespace packer {

using namespace platform;
namespace fs = std::filesystem;

namespace {

constexpr const char* formatVersion = "5";  // another one when the packed form of any kind changes

bool IsData(const Source& source) { return source.path.ends_with(".json"); }

// Each thread draws the next index from the shared counter until count is reached, so one slow
// item does not hold up the rest. The threads join when their vector goes, which is before the
// counter does, so all work is done on return. The work must not throw: an exception that leaves a
// thread ends the program.
void ForEachAtOnce(size_t count, const std::function<void(size_t)>& work) {
    std::atomic<size_t> next = 0;
    std::vector<std::jthread> threads;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        threads.emplace_back([&] {
            for (size_t at = next++; at < count; at = next++) work(at);
        });
}

// Leaves a file alone that holds this already.
void Refresh(const fs::path& path, const std::string& text) {
    if (ReadFile(path) != text) WriteFile(path, text);
}

class Run {
public:
    explicit Run(const Plan& plan)
        : plan(plan), products(plan.cache.empty() ? fs::path(plan.output.string() + ".cache") : plan.cache) {}

    Report Go();

private:
    // The plain files, side by side.
    void MakeArt();
    std::string MakeBytes(const Source& source) const;

    // The data, each behind what it refers to.
    void MakeData();
    void MakeData(size_t place, DataCheck& check);
    bool IsUnchanged(size_t place, const Product& earlier, DataCheck& check);
    std::string StampOf(size_t place, const Product& product) const;

    void AddFaults(const std::string& lines);
    void Save() const;

    enum class Host { App, Server };
    // Without a server address even a remote source belongs to the app, so each source is on
    // exactly one host.
    bool IsOn(Host host, const Source& source) const {
        return (source.isRemote && !plan.server.empty()) == (host == Host::Server);
    }
    void WriteBundles(Host host);
    std::vector<PackedBundle> JoinBundles(Host host, std::vector<PackedAsset>& assets);
    std::vector<PackedAsset> ListAssets(Host host, std::vector<std::string>& labels) const;
    void WriteSettings() const;

    const Plan& plan;
    Products products;
    Report report;
    std::vector<Source> sources;
    std::unordered_map<std::string, size_t> places;  // by address
    // Shares its indices with sources and states. An empty stamp marks what has failed or is not
    // finished yet.
    std::vector<Product> made;
    enum class State { Waiting, Begun, Done };
    std::vector<State> states;
};

Report Run::Go() {
    sources = ReadSources(plan.content, report.faults);
    made.resize(sources.size());
    states.resize(sources.size());
    // Where two sources have the same address, the first keeps the place.
    for (size_t i = 0; i < sources.size(); ++i) places.emplace(sources[i].address, i);

    MakeArt();
    MakeData();
    for (const Product& product : made)
        report.warnings.insert(report.warnings.end(), product.warnings.begin(), product.warnings.end());
    // Saved even when there are faults, so that the next run need not repeat what went well.
    Save();
    if (!report.faults.empty()) return std::move(report);

    WriteBundles(Host::App);
    if (!plan.server.empty()) WriteBundles(Host::Server);
    WriteSettings();
    return std::move(report);
}

std::string Run::MakeBytes(const Source& source) const {
    if (source.kind == "svg") return MakePicture(source.bytes, source.art);
    return source.kind == "text" ? source.bytes : "{}\n" + source.bytes;
}

void Run::MakeArt() {
    std::vector<std::string> faults(sources.size());
    std::atomic<int> count = 0;
    // Each call writes only to its own place in made, states and faults, so these need no lock.
    // The faults are collected afterwards, which keeps them in the order of the sources.
    ForEachAtOnce(sources.size(), [&](size_t i) {
        const Source& source = sources[i];
        if (IsData(source)) return;
        const std::string stamp =
            ContentHash(fmt::format("{}\n{}\n{}\n{}", formatVersion, source.kind,
                                    source.kind == "svg" ? WriteJsonOf(source.art) : "", source.bytes));
        const Product* const earlier = products.Find(source.path);
        // Set even if the packing below fails, so that MakeData passes over all plain files.
        states[i] = State::Done;
        if (earlier && earlier->stamp == stamp) {
            made[i] = *earlier;
            return;
        }
        try {
            made[i] = {.stamp = stamp, .kind = source.kind == "svg" ? source.art.as : source.kind};
            products.Keep(made[i], MakeBytes(source));
            ++count;
        } catch (const Error& error) {
            // The stamp was set before the bytes were made. Without it Save leaves the product
            // out, and data that reads this file gets an error.
            made[i].stamp.clear();
            faults[i] = fmt::format("{}: {}", source.path, error.what());
        }
    });
    report.made += count;
    for (const std::string& fault : faults)
        if (!fault.empty()) report.faults.push_back(fault);
}

void Run::MakeData() {
    // Data is handed over as its source text, so its product need not exist yet. The bytes of a
    // plain file are read back from the store, which is why MakeArt must have run before.
    DataCheck check(sources, [this](const Source& source, std::string& kind) {
        const Product& product = made[places.at(source.address)];
        kind = IsData(source) ? source.kind : product.kind;
        if (IsData(source)) return source.bytes;
        if (product.stamp.empty()) throw Error(source.path + " could not be packed");
        const std::string bytes = products.Bytes(product);
        return source.kind == "svg" ? AsReadable(bytes) : bytes;
    });
    for (size_t i = 0; i < sources.size(); ++i) MakeData(i, check);
}

void Run::MakeData(size_t place, DataCheck& check) {
    if (states[place] != State::Waiting) return;
    // Begun stops a ring of references: if a uses b and b uses a, the call for a that comes from b
    // returns at once.
    states[place] = State::Begun;
    const Source& source = sources[place];
    Product& product = made[place];
    const Product* const earlier = products.Find(source.path);
    if (earlier && IsUnchanged(place, *earlier, check)) {
        product = *earlier;
    } else {
        try {
            // Starts afresh without a stamp and gets one only at the end, so whatever throws in
            // between leaves the product marked as failed.
            product = {.kind = source.kind};
            products.Keep(product, check.Make(source, product));
            // Make has filled in the uses. They must be done before StampOf reads their stamps.
            for (const std::string& used : product.uses) MakeData(places.at(used), check);
            product.stamp = StampOf(place, product);
            ++report.made;
        } catch (const std::exception& error) {
            AddFaults(error.what());
        }
    }
    states[place] = State::Done;
}

bool Run::IsUnchanged(size_t place, const Product& earlier, DataCheck& check) {
    // What is used must be done before the stamps can be compared. An address that is gone ends
    // the matter here, before StampOf would look it up in vain.
    for (const std::string& used : earlier.uses) {
        if (!places.contains(used)) return false;
        MakeData(places.at(used), check);
    }
    // Late names are no part of the stamp, so they are looked up again: unchanged data is still
    // made anew when one of them now has a fault.
    return earlier.stamp == StampOf(place, earlier) &&
           std::ranges::all_of(earlier.lateNames,
                               [&](const LateName& name) { return check.FindFault(name).empty(); });
}

std::string Run::StampOf(size_t place, const Product& product) const {
    const auto world = places.find(worldAddress);
    std::string all = fmt::format("{}\n{}\n{}\n{}\n{}\n", formatVersion, plan.stamp, sources[place].path,
                                  ContentHash(sources[place].bytes),
                                  world == places.end() ? "" : ContentHash(sources[world->second].bytes));
    // Data that is used counts with its stamp, so a change passes on to whatever builds upon it. A
    // plain file counts only with its address and kind, unless the product follows from its
    // pixels: a redrawn picture leaves data that merely refers to it as it was.
    for (const std::string& used : product.uses) {
        const size_t other = places.at(used);
        const bool counts = IsData(sources[other]) || product.isFromArt;
        all += fmt::format("{} {} {}\n", used, made[other].kind, counts ? made[other].stamp : "");
    }
    return ContentHash(all);
}

// Whoever refers to a faulty asset repeats its faults behind his own name.
void Run::AddFaults(const std::string& lines) {
    // With "b: x" known, "a: b: x" is dropped, because it ends with the known line. If "a: b: x"
    // came first, "b: x" replaces it, so the shorter line stays in either order.
    for (size_t start = 0; start < lines.size();) {
        const size_t end = std::min(lines.find('\n', start), lines.size());
        const std::string line = lines.substr(start, end - start);
        start = end + 1;
        const auto isRepeated = [&](const std::string& known) { return line.ends_with(known); };
        if (std::ranges::any_of(report.faults, isRepeated)) continue;
        std::erase_if(report.faults, [&](const std::string& known) { return known.ends_with(line); });
        report.faults.push_back(line);
    }
}

void Run::Save() const {
    std::map<std::string, Product> whole;
    for (size_t i = 0; i < sources.size(); ++i)
        if (!made[i].stamp.empty()) whole.emplace(sources[i].path, made[i]);
    products.Save(whole);
}

// In the order of the sources. What an asset uses is named by address until all are listed.
std::vector<PackedAsset> Run::ListAssets(Host host, std::vector<std::string>& labels) const {
    std::vector<PackedAsset> assets;
    std::unordered_map<std::string, size_t> listed;
    for (size_t i = 0; i < sources.size(); ++i) {
        if (!IsOn(host, sources[i])) continue;
        PackedAsset asset{.address = sources[i].address,
                          .kind = made[i].kind,
                          .packedSize = made[i].packedSize,
                          .size = made[i].size};
        for (const std::string& label : sources[i].labels) {
            const auto known = std::ranges::find(labels, label);
            // A new label is not found, so its distance from the beginning is the index it is
            // about to get: with two labels known, 2.
            asset.labels.push_back(uint32_t(known - labels.begin()));
            if (known == labels.end()) labels.push_back(label);
        }
        listed.emplace(asset.address, assets.size());
        assets.push_back(std::move(asset));
    }
    // This waits until the list is complete, as the pointers in uses lead into the vector itself
    // and would dangle if it grew. Callers must not add to it, nor let it go while a copy is in
    // use.
    for (PackedAsset& asset : assets)
        for (const std::string& used : made[places.at(asset.address)].uses) {
            const auto here = listed.find(used);
            if (here == listed.end())
                asset.usesElsewhere.push_back(used);
            else
                asset.uses.push_back(&assets[here->second]);
        }
    return assets;
}

std::vector<PackedBundle> Run::JoinBundles(Host host, std::vector<PackedAsset>& assets) {
    // Sorted by name, so that the bundles come in the same order in every run.
    std::map<std::string, std::string> contents;
    for (PackedAsset& asset : assets) {
        const size_t place = places.at(asset.address);
        std::string& content = contents[sources[place].bundle];
        // The offset is the length so far: after a first asset of 300 packed bytes, the second
        // begins at 300.
        asset.offset = int64_t(content.size());
        content += products.Packed(made[place]);
    }
    const fs::path folder = host == Host::Server ? plan.output / "server" : plan.output;
    std::vector<PackedBundle> bundles;
    std::set<std::string> files;
    for (const auto& [name, content] : contents) {
        const std::string hash = ContentHash(content);
        const std::string file = fmt::format("{}-{}.bundle", name, hash);
        files.insert(file);
        // The name already holds the hash, but the file itself is hashed too, so that one that was
        // cut short is written again.
        if (ContentHashOfFile(folder / file) != hash) WriteFile(folder / file, content);
        bundles.push_back({.name = name,
                           .hash = hash,
                           .size = int64_t(content.size()),
                           .internalId = host == Host::Server ? plan.server + "/" + file : file});
    }
    // Set only when all bundles are listed, since push_back may move those already there and leave
    // the pointers dangling.
    for (PackedAsset& asset : assets)
        asset.bundle =
            &*std::ranges::find(bundles, sources[places.at(asset.address)].bundle, &PackedBundle::name);

    fs::create_directories(folder);
    // The entries are copied into a vector first, so that removing files does not disturb a
    // running iteration.
    for (const auto& entry : std::vector(fs::directory_iterator(folder), fs::directory_iterator()))
        if (entry.path().extension() == ".bundle" && !files.contains(entry.path().filename().string()))
            fs::remove(entry.path());
    return bundles;
}

void Run::WriteBundles(Host host) {
    std::vector<std::string> labels;
    std::vector<PackedAsset> assets = ListAssets(host, labels);
    // Fills in the offsets and bundles that ListAssets has left open, so the catalogue can only be
    // written after it.
    const std::vector<PackedBundle> bundles = JoinBundles(host, assets);
    const std::string catalogue = Catalogue::Write(bundles, labels, assets);
    if (host == Host::App) return Refresh(plan.output / "catalogue.json", catalogue);
    Refresh(plan.output / "server/catalogue.json", catalogue);
    Refresh(plan.output / "server/catalogue.hash", ContentHash(catalogue));
}

void Run::WriteSettings() const {
    RuntimeSettings settings;
    // The server's location comes ahead of the app's own catalogue, and names the hash file rather
    // than the catalogue.
    if (!plan.server.empty()) settings.catalogLocations.push_back({plan.server + "/catalogue.hash"});
    settings.catalogLocations.push_back({"catalogue.json"});
    Refresh(plan.output / "settings.json", WriteJsonOf(settings));
}

}  // namespace

Report Pack(const Plan& plan) { return Run(plan).Go(); }

}  // namespace packer
