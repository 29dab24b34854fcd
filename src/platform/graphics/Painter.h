#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "platform/base/Colour.h"
#include "platform/base/Vectors.h"
#include "platform/graphics/GpuObject.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Mosaic.h"
#include "platform/graphics/RenderTexture.h"
#include "platform/graphics/SlowMotion.h"
#include "platform/graphics/Vertex.h"

namespace platform {

// Takes pixels of a picture, from its lower left corner, to -1 … 1.
Matrix PixelsToPicture(Vector2Int size);

// What masks do to the triangles that follow.
enum class Masking {
    None,     // they show everywhere
    Mark,     // they add to the mask where they are opaque enough, and do not show
    Inside,   // they show only where the mask is
    Outside,  // they show only where it is not
};

// Gathers triangles, one over the other in the order of the calls, until they are sent to the graphics card
// or forgotten. Neighbours that share material, texture and overrides go there as one.
//
// Alpha is meant for an opaque target: over a transparent one, colours come out with their alpha multiplied
// in.
class Painter {
public:
    // What follows goes into this target, as does all that has gathered; without one, into the window.
    // `worldToPicture` takes x and y of what is to be seen to -1 … 1; z does nothing.
    void Begin(std::shared_ptr<RenderTexture> target, const Matrix& worldToPicture);

    const std::shared_ptr<RenderTexture>& Target() const { return target; }
    const Matrix& View() const { return view; }
    Vector2Int Size() const { return size; }  // pixels of the picture

    void Clear(Colour colour);

    // Without a material the default sprite shader serves. The texture is its "_MainTex", unless the
    // overrides name another.
    void Triangles(std::span<const Vertex> vertices, std::span<const uint16_t> indices, const Matrix& toWorld,
                   const Material* material, const Texture* texture, const Properties* overrides = nullptr);

    // Nothing shows outside of the innermost clip and those around it: pixels of the target, from its lower
    // left corner.
    void PushClip(Rect pixels);
    void PopClip();

    // Needs a target with a stencil. `cutoff` is the smallest alpha, 0 to 1, that marks.
    void SetMasking(Masking masking, float cutoff = 0.5f);
    void ClearMask();

    // What was added since the last call is one thing, known by its address, and held back while it moves
    // slowly.
    void Settle(const void* thing);

    bool IsEmpty() const { return strokes.empty(); }

    // How the target will look, if what has gathered begins with clearing it.
    Mosaic Look() const;

    // Sends to the graphics card what shows in some boxes of whole pixels.
    void Paint(std::span<const Rect> boxes);

    void Forget();
    void Flush();  // paints all, and forgets it

private:
    enum class Kind { Triangles, Clear, ClearMask };

    // How strokes are drawn.
    struct Style {
        Kind kind = Kind::Triangles;
        Rect clip;
        Masking masking = Masking::None;
        float cutoff = 0.5f;
        Colour background;
        const Material* material = nullptr;
        const Texture* texture = nullptr;
        Properties overrides;
    };

    // The triangles of one call, up to the corners and indices of the next stroke.
    struct Stroke {
        size_t style;
        Rect box;     // whole pixels around all that shows of it
        Rect opaque;  // those that hide all behind them
        size_t firstCorner, firstIndex;
    };

    struct Corner {
        Vector2 pixel;
        Vector2 uv;
        Colour colour;
    };

    // Strokes of one style that go to the graphics card at once.
    struct Job {
        size_t style;
        bool isOpaque;  // wherever they are seen
        Rect box;
        size_t firstIndex, lastIndex;
    };

    void Fill(Kind kind, Colour background);
    void UseStyle(const Material* material, const Texture* texture, const Properties* overrides);
    void Keep(const Asset* asset);
    static bool IsForMasks(const Style& style);
    void MoveUnsettled(std::span<const Vector2> places);
    static void Trim(std::span<Corner> quad, const Rect& painted);
    static Rect BoxOf(std::span<const Corner> shape, const Rect& clip);
    static Rect WhereShown(const Rect& part, const Corner& from, const Corner& to);
    static Rect FindOpaque(const Style& style, std::span<const Corner> quad);
    std::span<const Corner> CornersOf(size_t stroke) const;
    std::span<const uint16_t> IndicesOf(size_t stroke) const;
    static uint64_t EditionOf(const Style& style) { return style.texture ? style.texture->Edition() : 0; }
    static uint64_t LookOf(const Style& style);  // all but the texture's edition
    void LayChanges(Mosaic& look, const Texture& texture, size_t stroke) const;
    void AddJobs(const Rect& box);
    void Load();
    void Do(const Job& job) const;

    std::shared_ptr<RenderTexture> target;
    Vector2Int size;
    Matrix view;
    Matrix toPixels;
    std::vector<Rect> clips;  // the whole target first
    Style next;

    std::vector<Style> styles;
    std::vector<Stroke> strokes;
    std::vector<Corner> corners;
    std::vector<uint16_t> indices;                    // from the first corner of their stroke
    std::vector<std::shared_ptr<const Living>> kept;  // materials and textures of the styles
    const Properties* lastOverrides = nullptr;
    bool isOpen = false;  // the last style takes more triangles of its kind

    size_t settled = 0;  // strokes
    SlowMotion slowMotion;

    std::vector<Job> jobs;
    std::vector<uint32_t> sent;  // the indices of the jobs
    const Material usual;
    GpuObject layout, cornerBuffer, indexBuffer;
};

}  // namespace platform
