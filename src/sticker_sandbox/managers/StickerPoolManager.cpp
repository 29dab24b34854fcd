/*
 * Keeps one pool for each kind of sticker, made when that kind is first asked for, and passes the
 * limit signals of the pools on as its own. Requests for several come down to the single Get,
 * which may give an empty reference. A release frees whatever the sticker carries, then finds the
 * pool by the sticker's data and gives it back there.
 */
#include "sticker_sandbox/managers/StickerPoolManager.h"

PLATFORM_REGISTER(Fenn::Sandbox::Stickers::Managers::StickerPoolManager)

namespace Fenn::Sandbox::Stickers::Managers {

StickerPool* StickerPoolManager::FindPool(const Kind& data) const {
    // Kinds compare by pointer: two equal but separate data objects get a pool each.
    const auto pool = std::ranges::find(stickerPools, data, [](const auto& each) { return each->Data(); });
    return pool == stickerPools.end() ? nullptr : pool->get();
}

StickerPool& StickerPoolManager::EnsurePool(const Kind& data) {
    if (StickerPool* const pool = FindPool(data)) return *pool;
    // Held by unique_ptr, so that the reference returned here stays good when the vector grows for
    // later kinds.
    StickerPool& pool =
        *stickerPools.emplace_back(std::make_unique<StickerPool>(stickerFactory, data, poolSize));
    pool.LimitReached().Add(this, [this](const Kind& kind) { poolLimitReached.Raise(kind); });
    pool.LimitReset().Add(this, [this](const Kind& kind) { poolLimitReset.Raise(kind); });
    return pool;
}

Ref<Sticker> StickerPoolManager::Get(const Kind& data) { return EnsurePool(data).Get(); }

Ref<Sticker> StickerPoolManager::Get(const Kind& data, Vector2 position) {
    const Ref<Sticker> sticker = Get(data);
    if (sticker) sticker->Place().SetPosition(position);
    return sticker;
}

std::vector<Ref<Sticker>> StickerPoolManager::Get(const Kind& data, int amount) {
    // The clamp comes first, so the list gets no empty entries for stickers over the limit. A
    // negative amount counts as zero.
    return Get(std::vector<Kind>(size_t(std::max(ClampAmount(amount, data), 0)), data));
}

std::vector<Ref<Sticker>> StickerPoolManager::Get(const std::vector<Kind>& kinds) {
    std::vector<Ref<Sticker>> stickers;
    // One entry for each kind, in the same order; where a pool is at its limit, the entry is
    // empty.
    for (const Kind& kind : kinds) stickers.push_back(Get(kind));
    return stickers;
}

std::vector<Ref<Sticker>> StickerPoolManager::Get(const Dictionary<Kind, int>& amounts) {
    std::vector<Ref<Sticker>> stickers;
    for (const auto& [kind, amount] : amounts)
        std::ranges::copy(Get(kind, amount), std::back_inserter(stickers));
    return stickers;
}

int StickerPoolManager::ClampAmount(int amount, const Kind& data) const {
    const StickerPool* const pool = FindPool(data);
    // With a pool size of 50 and 47 out, 3 are left: a request for 5 gives 3. A kind without a
    // pool yet has all 50.
    const int left = poolSize - (pool ? int(pool->CountActive()) : 0);
    if (amount <= left) return amount;
    const std::string warning =
        pool ? "Amount of {} requested will exceed the limit of the sticker pool, "
               "supplying remaining pool size ({}) instead"
             : "Amount of {} requested exceeds the limit of {} supplying limit instead";
    Log::Warning(fmt::format(fmt::runtime(warning), data->Name(), left));
    return left;
}

void StickerPoolManager::Release(Ref<Sticker> sticker) {
    if (!sticker) return;
    KillTweens(sticker->Place());
    // The search may turn up the sticker itself, which must not be told that its own carrier has
    // gone.
    for (const Ref<Sticker>& other : sticker->Object().FindAllBelow<Sticker>())
        if (other != sticker) other->CarrierGone();

    StickerPool* const pool = FindPool(sticker->Data());
    if (!pool) {
        Log::Warning(sticker->Name() + " was not created from a pool destroying it instead");
        return sticker->Object().Destroy();
    }
    // An inactive one is in its pool already; going on would announce and release it twice.
    if (!sticker->Object().IsActive()) return;
    // Raised while the sticker is still active and in its place, so listeners can read where it
    // was.
    stickerReleased.Raise(*sticker);
    sticker->ReturnToStickerParent();
    pool->Release(sticker);
}

void StickerPoolManager::Release(const std::vector<Ref<Sticker>>& stickers) {
    for (const Ref<Sticker>& sticker : stickers) Release(sticker);
}

}  // namespace Fenn::Sandbox::Stickers::Managers
