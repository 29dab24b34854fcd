#pragma once

namespace Olm_Core::Templates::Sandbox::Render {

// One look of a sticker. Each kind of render part knows its own kind of data and leaves others alone.
class GraphicsData : public Behaviour {
    BOOST_DESCRIBE_CLASS(GraphicsData, (Behaviour), (), (), ())
};

// The part of a sticker that is seen.
class IStickerRender {
public:
    virtual ~IStickerRender() = default;
    virtual std::string StickerLayer() const = 0;
    virtual int32_t StickerOrder() const = 0;
    virtual void UpdateSortingOrder(const std::string& layer, int32_t order) = 0;
    virtual void UpdateGraphics(const Ref<GraphicsData>& graphicsData) = 0;
};

}  // namespace Olm_Core::Templates::Sandbox::Render
