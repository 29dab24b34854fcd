/*
 * Reads the catalogues that settings.json lists and brings those of a server up to date. The first
 * Get reads local files only: the built-in catalogues from the runtime path, a server's from the
 * copy in the data folder. FindUpdates compares the hash on each server with the one known here
 * and notes differences in newHashes; Update takes them from there to fetch, check, keep and swap
 * in the new text. An empty entry in hashes marks a server's catalogue without a usable copy.
 */
#include "platform/loading/CatalogueStore.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/loading/Packing.h"
#include "platform/loading/Workers.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::RuntimeSettings)

namespace platform {

void CatalogueStore::SetRuntimePath(std::filesystem::path path) {
    runtimePath = std::move(path);
    isRead = false;
}

bool CatalogueStore::IsComplete() const {
    return !readingError &&
           std::ranges::none_of(hashes, [](const auto& known) { return known.second.empty(); });
}

const Catalogues& CatalogueStore::Get() {
    // The flag is set before reading, so a failed read is not repeated at each call, only after
    // SetRuntimePath.
    if (!std::exchange(isRead, true)) Read();
    return catalogues;
}

void CatalogueStore::Read() {
    ++edition;
    readingError = nullptr;
    catalogues.Clear();
    hashes.clear();
    newHashes.clear();
    if (runtimePath.empty()) return;
    try {
        const std::string path = bundles.Resolve((runtimePath / "settings.json").string());
        const std::optional<std::string> text = ReadFile(path);
        if (!text) throw Error(fmt::format("{} cannot be read.", path));
        // The first failure ends the loop: catalogues set before it stay in use, later ones are
        // absent, and IsComplete says false.
        for (const CatalogLocation& location : ReadJsonAs<RuntimeSettings>(*text).catalogLocations)
            ReadOne(location.internalId);
    } catch (...) {
        readingError = std::current_exception();
        Log::CurrentException("The content could not be opened");
    }
}

void CatalogueStore::ReadOne(const std::string& id) {
    if (IsWebAddress(id)) return ReadCopy(id);
    const std::filesystem::path path = runtimePath / bundles.Resolve(id);
    const std::optional<std::string> text = ReadFile(path);
    if (!text) throw Error(fmt::format("{} cannot be read.", path.string()));
    catalogues.Set(id, Catalogue::Parse(*text));
}

// The copy of a server's catalogue that was kept at its last update: a line with its hash, then the text. One
// that is damaged, or that another version of the app has kept, counts as none until the next update.
void CatalogueStore::ReadCopy(const std::string& id) {
    const std::string copy = ReadFile(CopyOf(id)).value_or("");
    const std::string hash = copy.substr(0, copy.find('\n'));
    // Without a line break the hash is the whole copy, and a start of size + 1 would make substr
    // throw; min turns that into an empty text.
    const std::string_view text = std::string_view(copy).substr(std::min(copy.size(), hash.size() + 1));
    // The empty hash and empty catalogue come first, so that a useless copy still holds its place
    // in the order of precedence and FindUpdates has an id to ask for.
    hashes[id] = "";
    catalogues.Set(id, std::make_shared<Catalogue>());
    if (ContentHash(text) != hash) return;
    try {
        catalogues.Set(id, Catalogue::Parse(text));
        hashes[id] = hash;
    } catch (const FormatError& error) {
        Log::Warning(fmt::format("The copy of {} is of no use: {}", WithoutQuery(id), error.what()));
    }
}

std::filesystem::path CatalogueStore::CopyOf(const std::string& id) {
    return The<Facts>().dataFolder / "catalogues" / Guid::FromName(id).ToText();
}

Task<std::vector<std::string>> CatalogueStore::FindUpdates(CancellationToken token) {
    Get();
    std::vector<std::string> ids;
    // A copy, because hashes may change while the loop waits for a server, which would invalidate
    // its iterators.
    const auto known = hashes;
    for (const auto& [id, hash] : known) {
        std::string text = co_await bundles.FetchText(id, token);
        while (!text.empty() && std::isspace(static_cast<unsigned char>(text.back()))) text.pop_back();
        if (text == hash) continue;
        newHashes[id] = text;
        ids.push_back(id);
    }
    co_return ids;
}

// "kites.hash" → "kites.json"
static std::string WithoutHash(std::string address) {
    constexpr std::string_view from = ".hash", to = ".json";
    // Each search starts behind the last replacement. All places are replaced, and what follows
    // stays: "kites.hash?v=2" becomes "kites.json?v=2".
    for (size_t at = 0; (at = address.find(from, at)) != std::string::npos; at += to.size())
        address.replace(at, from.size(), to);
    return address;
}

Task<> CatalogueStore::Update(std::vector<std::string> ids, CancellationToken token) {
    Get();
    for (const std::string& id : ids) {
        if (!hashes.contains(id))
            throw ArgumentError(fmt::format("There is no catalogue '{}' on a server.", WithoutQuery(id)));
        // This asks for the hashes of all server catalogues, so one round can serve the remaining
        // ids too. If the id is still absent afterwards, the server has nothing new and it is
        // skipped.
        if (!newHashes.contains(id)) co_await FindUpdates(token);
        if (!newHashes.contains(id)) continue;
        const std::string hash = newHashes[id];
        // Taken out before the download: if that fails, the next Update asks the server for the
        // hash again.
        newHashes.erase(id);
        const std::string address = WithoutHash(id);
        const std::string text = co_await bundles.FetchText(address, token);

        const std::filesystem::path copy = CopyOf(id);
        const auto catalogue = co_await workers.Do<std::shared_ptr<const Catalogue>>(
            0, [text, hash, address, copy]() -> std::shared_ptr<const Catalogue> {
                if (ContentHash(text) != hash)
                    throw RemoteProviderError(
                        fmt::format("The catalogue {} does not match its hash.", WithoutQuery(address)),
                        {.error = "The file does not match its hash.", .status = 200});
                // Parsed before it is written, so a text that cannot be parsed never replaces the
                // kept copy.
                std::shared_ptr<const Catalogue> parsed = Catalogue::Parse(text);
                WriteFile(copy, hash + "\n" + text);
                return parsed;
            });
        // The old catalogue stays in use during this wait, though the new copy is already on disk.
        if (updateMoment) co_await updateMoment();
        catalogues.Set(id, catalogue);
        hashes[id] = hash;
        ++edition;
    }
}

}  // namespace platform
