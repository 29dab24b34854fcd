#pragma once

#include "platform/loading/BundleStore.h"

namespace platform {

// The catalogues on this device: those that came with the app, and those of a server as they were at their
// last update.
class CatalogueStore {
public:
    CatalogueStore(BundleStore& bundles, Workers& workers) : bundles(bundles), workers(workers) {}

    const std::filesystem::path& RuntimePath() const { return runtimePath; }
    void SetRuntimePath(std::filesystem::path path);

    // Read at the first asking; no network is needed.
    const Catalogues& Get();
    const std::exception_ptr& ReadingError() const { return readingError; }
    bool IsComplete() const;  // while one is missing, nobody knows what it names

    // Another number whenever a catalogue has changed.
    uint64_t Edition() const { return edition; }

    // The ids of those of which the server has another version; and their update.
    Task<std::vector<std::string>> FindUpdates(CancellationToken token);
    Task<> Update(std::vector<std::string> ids, CancellationToken token);
    void SetUpdateMoment(std::function<Task<>()> moment) { updateMoment = std::move(moment); }

private:
    void Read();
    void ReadOne(const std::string& id);
    void ReadCopy(const std::string& id);
    static std::filesystem::path CopyOf(const std::string& id);

    BundleStore& bundles;
    Workers& workers;
    std::filesystem::path runtimePath;
    Catalogues catalogues;
    bool isRead = false;
    uint64_t edition = 0;
    std::exception_ptr readingError;
    std::function<Task<>()> updateMoment;                    // see `KeyedAssets`
    std::unordered_map<std::string, std::string> hashes;     // of those from a server, as they are here
    std::unordered_map<std::string, std::string> newHashes;  // and as the server has them
};

}  // namespace platform
