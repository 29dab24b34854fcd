/*
 * Finds bundle files on this device and brings the missing ones from the server. Fetch passes over
 * what is here and sound and joins a transfer for each of the others; Run downloads into a part
 * file, has a worker hash it and then renames it into the cache. Transfers, uses and checked files
 * are all looked up by the bundle's hash. The first two are held weakly, so an entry counts just
 * as long as somebody waits for the transfer or uses the file.
 */
#include "platform/loading/BundleStore.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Text.h"
#include "platform/loading/Packing.h"
#include "platform/loading/Workers.h"
#include "platform/runtime/Runtime.h"

namespace platform {

namespace fs = std::filesystem;

bool IsWebAddress(std::string_view internalId) {
    const std::string start = LowerCase(internalId.substr(0, 8));
    return start.starts_with("http://") || start.starts_with("https://");
}

std::vector<Catalogue::BundlePointer> BundlesOf(const std::vector<Catalogue::AssetPointer>& assets) {
    std::vector<Catalogue::BundlePointer> bundles;
    // Walks backwards because CollectParts puts the asset itself last, which brings its own bundle
    // to the front here.
    for (auto asset = assets.rbegin(); asset != assets.rend(); ++asset)
        if (std::ranges::find(bundles, (*asset)->bundle, &Catalogue::BundlePointer::get) == bundles.end())
            bundles.emplace_back(*asset, (*asset)->bundle);
    return bundles;
}

// The name is what follows the last slash: "menu/kite" gives "kite". Without a slash, rfind gives
// npos, which plus 1 wraps to 0, so the whole address is the name.
AssetFile ReadPacked(const PackedAsset& asset, const fs::path& bundle) {
    return {.kind = asset.kind,
            .name = asset.address.substr(asset.address.rfind('/') + 1),
            .identity = asset.address,
            .bytes = Unpack(ReadPart(bundle, asset.offset, asset.packedSize), asset.size)};
}

DownloadStatus LoadProgress::Download() const {
    DownloadStatus status{.totalBytes = expected};
    for (const auto& bytes : received) status.downloadedBytes += *bytes;
    // With nothing to fetch there is no share of bytes to give, and dividing by zero is avoided by
    // reporting the other work instead.
    status.percent = expected > 0 ? float(double(status.downloadedBytes) / double(expected)) : made;
    return status;
}

float LoadProgress::Whole() const {
    constexpr float transferShare = 0.8f;  // of a load that has to fetch something
    // Half of the bytes with nothing else made give 0.8 * 0.5 = 0.4; all bytes and half of the
    // rest give 0.8 + 0.2 * 0.5 = 0.9.
    return expected > 0 ? transferShare * Download().percent + (1 - transferShare) * made : made;
}

struct BundleStore::Transfer {
    Bundle bundle;
    // Shared by itself, so that a LoadProgress can go on reading the count after the transfer is
    // gone.
    std::shared_ptr<int64_t> received = std::make_shared<int64_t>(0);
    CancellationSource ending;
};

// What those who wait for a transfer have of it.
class BundleStore::Share {
public:
    // Runs when the last waiter lets go, for the store's table holds shares weakly and Run holds
    // the Transfer, not the Share. If Run held the Share, a transfer that nobody wants would keep
    // itself going.
    ~Share() {
        Ignore(task);
        if (!task.IsDone()) transfer->ending.Cancel();
    }

    std::shared_ptr<Transfer> transfer;
    Task<> task;
};

BundleStore::BundleStore(Workers& workers, fs::path folder)
    : workers(workers), cacheFolder(std::move(folder)) {
    std::error_code ignored;  // without the folder the app plays on with its own bundles
    // The listing is copied into a vector first, so that removing files does not disturb a
    // directory walk in progress. A folder that cannot be opened gives an empty list.
    for (const auto& file :
         std::vector(fs::directory_iterator(cacheFolder, ignored), fs::directory_iterator())) {
        if (file.path().extension() == ".part") fs::remove(file.path(), ignored);  // an earlier run broke off
    }
}

static bool IsPlainName(std::string_view name) {
    // No slash can pass, and no leading dot, so neither ".." nor a path into another folder counts
    // as plain. The cast is needed because isalnum is undefined for negative char values.
    return !name.empty() && name.front() != '.' && std::ranges::all_of(name, [](char c) {
        return std::isalnum(static_cast<unsigned char>(c)) || c == '-' || c == '_' || c == '.';
    });
}

fs::path BundleStore::PathOf(const PackedBundle& bundle) const {
    const std::string& id = bundle.internalId;
    // A bundle from the web is filed under its name and hash, so a changed address still finds the
    // same file. For one of the app's own, the id must be plain unless the transform has changed
    // it.
    if (IsWebAddress(id)) {
        if (IsPlainName(bundle.name) && IsPlainName(bundle.hash))
            return cacheFolder / fmt::format("{}-{}.bundle", bundle.name, bundle.hash);
    } else {
        const std::string resolved = Resolve(id);
        if (resolved != id || IsPlainName(id)) return runtimePath / resolved;
    }
    throw FormatError(
        fmt::format("The bundle '{}' at '{}' leads out of its folder.", bundle.name, WithoutQuery(id)));
}

bool BundleStore::IsHere(const PackedBundle& bundle) const {
    std::error_code missing;
    // Compares the size alone, which is cheap; the content is for IsSound to check. On an error
    // file_size gives -1 as its value, so the error code is asked too.
    return int64_t(fs::file_size(PathOf(bundle), missing)) == bundle.size && !missing;
}

// A damaged one goes, so that all who look from now on see that it is missing.
Task<bool> BundleStore::IsSound(Bundle bundle) {
    // A file is hashed at most once while its hash stays in this set. Later calls return without
    // going to a worker.
    if (sound.contains(bundle->hash)) co_return true;
    const fs::path path = PathOf(*bundle);
    const std::string hash = co_await workers.Do<std::string>(0, [path] { return ContentHashOfFile(path); });
    const bool isSound = hash == bundle->hash;
    std::error_code ignored;
    isSound ? void(sound.insert(hash)) : void(fs::remove(path, ignored));
    co_return isSound;
}

Task<> BundleStore::Fetch(std::vector<Bundle> bundles, std::shared_ptr<LoadProgress> progress,
                          CancellationToken token) {
    // Holds this caller's part in the transfers. When Fetch ends early by an exception or a
    // cancellation, the vector goes, and with it those transfers that nobody else waits for.
    std::vector<std::shared_ptr<Share>> shares;
    for (const Bundle& bundle : bundles) {
        if (!IsWebAddress(bundle->internalId)) {
            if (!IsHere(*bundle))
                throw Error(fmt::format("The app's own bundle '{}' is damaged.", bundle->name));
            continue;
        }
        if (IsHere(*bundle) && co_await IsSound(bundle)) continue;
        // The load may have been cancelled while the file was being hashed, and then no new
        // transfer should be joined.
        token.ThrowIfCancelled();
        shares.push_back(Join(bundle));
        progress->expected += bundle->size;
        progress->received.push_back(shares.back()->transfer->received);
    }
    // Waiting begins after every missing bundle has been joined, so by then the expected total is
    // complete.
    for (const auto& share : shares) co_await share->task.OrCancelled(token);
}

std::shared_ptr<BundleStore::Share> BundleStore::Join(const Bundle& bundle) {
    std::weak_ptr<Share>& known = transfers[bundle->hash];
    // Only a running transfer is shared. One that failed or was cancelled is replaced by a new
    // one, which makes another try possible.
    if (auto share = known.lock(); share && share->task.Status() == TaskStatus::Running) return share;
    const auto share = std::make_shared<Share>();
    share->transfer = std::make_shared<Transfer>(Transfer{.bundle = bundle});
    known = share;
    share->task = Run(share->transfer);
    return share;
}

// A file that is removed unless it was given its final name.
struct PartFile {
    fs::path path;
    ~PartFile() {
        std::error_code ignored;
        fs::remove(path, ignored);
    }
};

Task<> BundleStore::Run(std::shared_ptr<Transfer> transfer) {
    const PackedBundle& bundle = *transfer->bundle;
    const fs::path path = PathOf(bundle);
    const CancellationToken token = transfer->ending.Token();
    // The running number gives each transfer a file of its own, so one that is still winding down
    // cannot write into that of its successor for the same bundle.
    const PartFile part{fmt::format("{}.{}.part", path.string(), ++lastTransfer)};
    fs::create_directories(cacheFolder);

    const HttpResponse response = co_await Send(
        {.address = Resolve(bundle.internalId),
         .file = part.path,
         .longestFile = bundle.size,
         .progress = [received = transfer->received](const HttpProgress& now) { *received = now.received; },
         .token = token});
    const auto fail = [&](const std::string& reason) {
        throw RemoteProviderError(fmt::format("The bundle '{}' could not be fetched from {}: {}", bundle.name,
                                              WithoutQuery(bundle.internalId), reason),
                                  {.error = reason, .status = response.status});
    };
    // Asked before the response's own error, so that a file that is too long is reported as such.
    if (*transfer->received > bundle.size) fail("It is longer than the catalogue says.");
    if (!response.IsSuccess()) fail(response.error);

    const std::string hash =
        co_await workers.Do<std::string>(0, [path = part.path] { return ContentHashOfFile(path); });
    // Hashing takes time, and a transfer cancelled meanwhile must not put its file into the cache.
    token.ThrowIfCancelled();
    if (hash != bundle.hash) fail("The file does not match its hash.");
    // Done after the hash has matched, so an unfinished or wrong download does not appear under
    // the final name. The PartFile then finds nothing left to remove.
    fs::rename(part.path, path);
    sound.insert(hash);
    *transfer->received = bundle.size;
}

Task<std::string> BundleStore::FetchText(std::string address, CancellationToken token) {
    HttpResponse response = co_await Send({.address = Resolve(address), .token = token});
    if (!response.IsSuccess())
        throw RemoteProviderError(
            fmt::format("{} could not be fetched: {}", WithoutQuery(address), response.error),
            {.error = response.error, .status = response.status});
    co_return std::move(response.body);
}

Task<HttpResponse> BundleStore::Send(HttpRequest request) {
    AssetRequest asked{.address = std::move(request.address)};
    // The hook is called through a copy, so it may replace itself by SetRequestHook while it runs.
    // It can change the address and supply the headers; both bundles and texts pass through here.
    if (const RequestHook hook = requestHook) hook(asked);
    request.address = std::move(asked.address);
    request.headers = std::move(asked.headers);
    return The<HttpClient>().Send(std::move(request));
}

std::shared_ptr<const void> BundleStore::Use(const PackedBundle& bundle) {
    // The object behind the pointer means nothing in itself; its lifetime is the mark of use.
    // Callers at the same time share one, and once the last has dropped it the entry is expired
    // and Remove may take the file.
    std::weak_ptr<const void>& known = used[bundle.hash];
    std::shared_ptr<const void> use = known.lock();
    if (!use) known = use = std::make_shared<char>();
    return use;
}

bool BundleStore::IsReady() const {
    std::error_code error;
    // Creates the folder if need be, so asking can change the disk. Ready means that this worked
    // and that the owner may write there.
    fs::create_directories(cacheFolder, error);
    return !error && (fs::status(cacheFolder).permissions() & fs::perms::owner_write) != fs::perms::none;
}

bool BundleStore::Remove(const std::function<bool(const std::string& hash)>& isWanted) {
    bool isClean = true;
    std::error_code error;
    for (const auto& file :
         std::vector(fs::directory_iterator(cacheFolder, error), fs::directory_iterator())) {
        const std::string name = file.path().stem().string();
        // The hash stands behind the last dash: "menu-main-3fa2.bundle" has the stem
        // "menu-main-3fa2" and gives "3fa2".
        const std::string hash = name.substr(name.rfind('-') + 1);
        if (file.path().extension() != ".bundle" || isWanted(hash)) continue;
        const auto use = used.find(hash);
        // A file that is skipped as wanted or in use leaves the result true; it turns false when a
        // removal does not succeed.
        if (use != used.end() && !use->second.expired()) continue;
        // Forgotten along with the file, so that a later file of this hash is checked afresh.
        sound.erase(hash);
        isClean &= fs::remove(file.path(), error);
    }
    return isClean;
}

}  // namespace platform
