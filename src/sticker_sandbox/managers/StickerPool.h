#pragma once

#include "core/pools/SceneObjectPool.h"
#include "sticker_sandbox/stickers/Sticker.h"

namespace Fenn::Sandbox::Stickers::Managers {

// The stickers of one kind: so many of them at most are out at a time.
class StickerPool : public Foundation::SceneObjectPool<Sticker> {
public:
    StickerPool(Ref<Sticker::Factory> stickerFactory, std::shared_ptr<StickerData> data, int instanceLimit)
        : SceneObjectPool(size_t(instanceLimit)),
          stickerFactory(stickerFactory),
          data(std::move(data)),
          instanceLimit(instanceLimit) {}

    const std::shared_ptr<StickerData>& Data() const { return data; }
    Listeners<const std::shared_ptr<StickerData>&> LimitReached() { return Listeners(limitReached); }
    Listeners<const std::shared_ptr<StickerData>&> LimitReset() { return Listeners(limitReset); }

    // Stickers that the scene has placed may have joined the idle ones.
    bool AtInstanceLimit() const { return int(CountActive()) >= instanceLimit; }

    Ref<Sticker> Get() override;  // none at the limit
    void Release(Ref<Sticker> sticker) override;

protected:
    Ref<Sticker> Create() override { return stickerFactory->Create(); }

private:
    Ref<Sticker::Factory> stickerFactory;
    std::shared_ptr<StickerData> data;
    int instanceLimit;
    Signal<const std::shared_ptr<StickerData>&> limitReached, limitReset;
};

}  // namespace Fenn::Sandbox::Stickers::Managers
