#pragma once

#include "sticker_sandbox/managers/StickerPool.h"

namespace Fenn::Sandbox::Stickers::Managers {

// Hands out stickers of all kinds and takes them back.
class StickerPoolManager : public Behaviour {
public:
    using Kind = std::shared_ptr<StickerData>;

    Listeners<const Kind&> PoolLimitReached() { return Listeners(poolLimitReached); }
    Listeners<const Kind&> PoolLimitReset() { return Listeners(poolLimitReset); }
    Listeners<Sticker&> StickerReleased() { return Listeners<Sticker&>(stickerReleased); }  // before it goes

    // None when all of its kind are out. Of several, as many as there are left.
    Ref<Sticker> Get(const Kind& data);
    Ref<Sticker> Get(const Kind& data, Vector2 position);
    std::vector<Ref<Sticker>> Get(const Kind& data, int amount);
    std::vector<Ref<Sticker>> Get(const std::vector<Kind>& kinds);
    std::vector<Ref<Sticker>> Get(const Dictionary<Kind, int>& amounts);

    // What stands on it or rides in it falls off first. One that is back already stays there.
    void Release(Ref<Sticker> sticker);
    void Release(const std::vector<Ref<Sticker>>& stickers);

private:
    StickerPool* FindPool(const Kind& data) const;
    StickerPool& EnsurePool(const Kind& data);
    int ClampAmount(int amount, const Kind& data) const;

    int poolSize = 50;  // of each kind
    Service<Sticker::Factory> stickerFactory;
    std::vector<std::unique_ptr<StickerPool>> stickerPools;
    Signal<const Kind&> poolLimitReached, poolLimitReset;
    Signal<Sticker&> stickerReleased;

    BOOST_DESCRIBE_CLASS(StickerPoolManager, (Behaviour), (), (), (poolSize, stickerFactory))
};

}  // namespace Fenn::Sandbox::Stickers::Managers
