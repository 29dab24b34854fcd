#pragma once

#include "colouring/painting/LxCommon.h"
#include "colouring/painting/LxHashed.h"
#include "platform/drawing/Renderer.h"

namespace Smearcore {

class LxPaintableTexture;

// Tools paint only layers of their group.
using LxGroup = int;

// The texture of a renderer that a layer stands in for.
struct LxSlot {
    int Index = 0;  // of its material
    std::string Name = "_MainTex";
    friend bool operator==(const LxSlot&, const LxSlot&) = default;

    BOOST_DESCRIBE_CLASS(LxSlot, (), (Index, Name), (), ())
};

// An object that can be painted on. What is painted is kept by its layers.
class LxModel : public Behaviour {
public:
    // How commands are drawn on it in this frame.
    struct Prepared {
        const Mesh* mesh = nullptr;  // none: nothing can be painted
        Matrix matrix;               // to the world
        Matrix toTexture;            // from the world to texture coordinates, along z
    };

    // All that lies within this distance; what nobody has used yet is activated.
    static void FindOverlap(Vector3 position, float radius, LayerMask layerMask,
                            std::vector<Ref<LxModel>>& found);

    virtual bool IsActivated() const = 0;
    virtual void Activate() = 0;
    virtual void RemoveComponents() = 0;
    virtual void FindPaintableTextures(LxGroup group, std::vector<Ref<LxPaintableTexture>>& found) const = 0;
    virtual const Prepared& GetPrepared(LxCoord coord) = 0;

    void OnEnable() override;
    void OnDisable() override;

    void ApplyTexture(const LxSlot& slot, const std::shared_ptr<Texture>& texture);
    std::shared_ptr<Texture> GetExistingTexture(const LxSlot& slot) const;

    // As the object has grown since its base scale, if it has one.
    void ScaleSize(int& width, int& height) const;

    void Unprepare() { isPrepared = false; }  // once a frame

protected:
    virtual void CacheRenderer();

    Ref<Renderer> cachedRenderer;
    bool isPrepared = false;

private:
    LxHash hash = 0;
    Vector3 baseScale;

    BOOST_DESCRIBE_CLASS(LxModel, (Behaviour), (Activate, RemoveComponents), (), (hash, baseScale))
};

}  // namespace Smearcore
