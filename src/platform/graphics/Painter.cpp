#include "platform/graphics/Painter.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstddef>
#include <limits>

#include <GLES3/gl3.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Boxes.h"
#include "platform/graphics/Fingerprint.h"
#include "platform/graphics/Graphics.h"
#include "platform/graphics/Program.h"
#include "platform/runtime/Runtime.h"

namespace platform {

Matrix PixelsToPicture(Vector2Int size) {
    return Matrix::Translation({-1, -1}) * Matrix::Scaling({2.0f / float(size.x), 2.0f / float(size.y), 0});
}

void Painter::Begin(std::shared_ptr<RenderTexture> newTarget, const Matrix& worldToPicture) {
    target = std::move(newTarget);
    size = target ? target->Size() : The<Facts>().screenSize;
    view = worldToPicture;
    const Vector2 half = Vector2{float(size.x), float(size.y)} / 2;
    toPixels = Matrix::Scaling(Vector3(half, 1)) * Matrix::Translation({1, 1}) * view;
    clips = {{0, 0, 2 * half.x, 2 * half.y}};
    next = {.clip = clips[0]};
    isOpen = false;
}

void Painter::Fill(Kind kind, Colour background) {
    styles.push_back({.kind = kind, .clip = next.clip, .background = background});
    const Rect opaque = kind == Kind::Clear ? next.clip : Rect();
    strokes.push_back({styles.size() - 1, next.clip, opaque, corners.size(), indices.size()});
    isOpen = false;
}

void Painter::Clear(Colour colour) { Fill(Kind::Clear, colour); }
void Painter::ClearMask() { Fill(Kind::ClearMask, {}); }

void Painter::SetMasking(Masking masking, float cutoff) {
    if (next.masking == masking && next.cutoff == cutoff) return;
    next.masking = masking;
    next.cutoff = cutoff;
    isOpen = false;
}

void Painter::PushClip(Rect pixels) {
    clips.push_back(Common(clips.back(), pixels));
    next.clip = WholePixels(clips.back());
    isOpen = false;
}

void Painter::PopClip() {
    if (clips.size() < 2) throw StateError("There is no clip to end.");
    clips.pop_back();
    next.clip = WholePixels(clips.back());
    isOpen = false;
}

// What is made for one frame may have no other owner by the time that it is drawn.
void Painter::Keep(const Asset* asset) {
    if (!asset) return;
    if (auto held = asset->weak_from_this().lock()) kept.push_back(std::move(held));
}

void Painter::UseStyle(const Material* material, const Texture* texture, const Properties* overrides) {
    if (overrides && overrides->IsEmpty()) overrides = nullptr;
    if (isOpen && next.material == material && next.texture == texture && lastOverrides == overrides) return;
    next.material = material;
    next.texture = texture;
    styles.push_back(next);
    if (overrides) styles.back().overrides = *overrides;
    lastOverrides = overrides;
    isOpen = true;
    Keep(material);
    Keep(texture);
}

// Where a part of a texture shows that lies straight between two opposite corners.
Rect Painter::WhereShown(const Rect& part, const Corner& from, const Corner& to) {
    const auto place = [](float share, float uv, float toUv, float pixel, float toPixel) {
        const float inside = std::clamp(share, std::min(uv, toUv), std::max(uv, toUv));
        return pixel + (inside - uv) / (toUv - uv) * (toPixel - pixel);
    };
    const auto pixel = [&](Vector2 share) -> Vector2 {
        return {place(share.x, from.uv.x, to.uv.x, from.pixel.x, to.pixel.x),
                place(share.y, from.uv.y, to.uv.y, from.pixel.y, to.pixel.y)};
    };
    const Vector2 a = pixel(part.Min()), b = pixel(part.Max());
    return Rect::Between({std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)});
}

// Sprites that stand upright, in their full colour, hide what lies behind the opaque part of their texture.
Rect Painter::FindOpaque(const Style& style, std::span<const Corner> quad) {
    const bool isPlain = !style.material && style.overrides.IsEmpty() && style.masking == Masking::None;
    if (!isPlain || quad.size() != 4) return {};
    for (const Corner& corner : quad)
        if (corner.colour.a < 1) return {};
    const auto isSide = [](const Corner& a, const Corner& b) {
        return (a.pixel.x == b.pixel.x && a.uv.x == b.uv.x) || (a.pixel.y == b.pixel.y && a.uv.y == b.uv.y);
    };
    for (size_t i = 0; i < 4; ++i)
        if (!isSide(quad[i], quad[(i + 1) % 4])) return {};

    const Corner &from = quad[0], &to = quad[2];
    const Rect part = style.texture ? style.texture->OpaquePart() : Rect{0, 0, 1, 1};
    if (AreaOf(part) <= 0 || from.uv.x == to.uv.x || from.uv.y == to.uv.y) return {};
    const Rect shown = WhereShown(part, from, to);
    return Rect::Between({std::ceil(shown.x), std::ceil(shown.y)},
                         {std::floor(shown.Max().x), std::floor(shown.Max().y)});
}

// Cuts off the clear sides of a texture, of which nothing would show.
void Painter::Trim(std::span<Corner> quad, const Rect& painted) {
    if (painted == wholeTexture) return;
    const Corner from = quad[0];
    const Vector2 across = quad[1].uv - from.uv, up = quad[3].uv - from.uv;
    const bool isUpright = across.y == 0 && up.x == 0 && quad[2].uv == from.uv + across + up;
    const auto isOther = [&](const Corner& corner) { return corner.colour != from.colour; };
    if (!isUpright || across.x == 0 || up.y == 0 || std::ranges::any_of(quad, isOther)) return;
    const auto within = [](float place, float start, float end) {
        if (start > 0) place = std::max(place, start);
        return end < 1 ? std::min(place, end) : place;
    };
    const Vector2 toRight = quad[1].pixel - from.pixel, toTop = quad[3].pixel - from.pixel;
    for (Corner& corner : quad) {
        corner.uv = {within(corner.uv.x, painted.x, painted.Max().x),
                     within(corner.uv.y, painted.y, painted.Max().y)};
        const Vector2 way = corner.uv - from.uv;
        corner.pixel = from.pixel + toRight * (way.x / across.x) + toTop * (way.y / up.y);
    }
}

Rect Painter::BoxOf(std::span<const Corner> shape, const Rect& clip) {
    constexpr float far = std::numeric_limits<float>::max();
    Vector2 min(far, far), max(-far, -far);
    for (const auto& [pixel, uv, colour] : shape) {
        min = {std::min(min.x, pixel.x), std::min(min.y, pixel.y)};
        max = {std::max(max.x, pixel.x), std::max(max.y, pixel.y)};
    }
    return WholePixels(Common(clip, Rect::Between(min, max)));
}

void Painter::Triangles(std::span<const Vertex> vertices, std::span<const uint16_t> order,
                        const Matrix& toWorld, const Material* material, const Texture* texture,
                        const Properties* overrides) {
    const Matrix place = toPixels * toWorld;
    const size_t first = corners.size();
    for (const Vertex& vertex : vertices)
        corners.push_back({place.Point(vertex.position).XY(), vertex.uv, vertex.colour});
    const std::span<Corner> shape = std::span(corners).subspan(first);
    const bool isPlain = !material && texture && (!overrides || overrides->IsEmpty());
    if (isPlain && shape.size() == 4) Trim(shape, texture->PaintedPart());
    const Rect box = BoxOf(shape, next.clip);
    if (AreaOf(box) <= 0) return corners.resize(first);
    UseStyle(material, texture, overrides);
    const Rect opaque = FindOpaque(styles.back(), shape);
    strokes.push_back({styles.size() - 1, box, Common(box, opaque), first, indices.size()});
    indices.insert(indices.end(), order.begin(), order.end());
}

void Painter::Settle(const void* thing) {
    if (settled == strokes.size()) return;
    platform::Fingerprint look;
    std::vector<Vector2> places;
    look.Add(view);
    for (size_t i = settled; i < strokes.size(); ++i) {
        const Style& style = styles[strokes[i].style];
        look.Add(LookOf(style));
        look.Add(EditionOf(style));
        look.AddAll(IndicesOf(i));
        for (const Corner& corner : CornersOf(i)) {
            look.Add(corner.uv);
            look.Add(corner.colour);
            places.push_back(corner.pixel);
        }
    }
    const std::span<const Vector2> held = slowMotion.HoldBack(thing, look.Number(), std::move(places));
    if (!held.empty()) MoveUnsettled(held);
    settled = strokes.size();
}

void Painter::MoveUnsettled(std::span<const Vector2> places) {
    for (size_t i = settled, corner = 0; i < strokes.size(); ++i) {
        Stroke& stroke = strokes[i];
        const std::span<const Corner> shape = CornersOf(i);
        if (shape.empty()) continue;
        for (size_t j = 0; j < shape.size(); ++j) corners[stroke.firstCorner + j].pixel = places[corner++];
        const Style& style = styles[stroke.style];
        stroke.box = BoxOf(shape, style.clip);
        stroke.opaque = Common(stroke.box, FindOpaque(style, shape));
    }
}

// What goes into the mask only.
bool Painter::IsForMasks(const Style& style) {
    return style.kind == Kind::ClearMask || style.masking == Masking::Mark;
}

std::span<const Painter::Corner> Painter::CornersOf(size_t stroke) const {
    const size_t last = stroke + 1 < strokes.size() ? strokes[stroke + 1].firstCorner : corners.size();
    return std::span(corners).first(last).subspan(strokes[stroke].firstCorner);
}

std::span<const uint16_t> Painter::IndicesOf(size_t stroke) const {
    const size_t last = stroke + 1 < strokes.size() ? strokes[stroke + 1].firstIndex : indices.size();
    return std::span(indices).first(last).subspan(strokes[stroke].firstIndex);
}

uint64_t Painter::LookOf(const Style& style) {
    platform::Fingerprint print;
    print.Add(style.kind);
    print.Add(style.clip);
    print.Add(style.masking);
    print.Add(style.cutoff);
    print.Add(style.background);
    if (style.material) style.material->AddTo(print);
    style.overrides.AddTo(print);
    return print.Number();
}

// Lays what changed in places of a texture that lies straight.
void Painter::LayChanges(Mosaic& look, const Texture& texture, size_t stroke) const {
    const std::span<const Corner> quad = CornersOf(stroke);
    const Vector2 pixel(1 / float(texture.Size().x), 1 / float(texture.Size().y));
    look.Lay(texture.ChangesSince(), [&](const Rect& tile) {
        // Smooth filtering mixes neighbours in.
        const Rect mixed = Widened(tile, 1);
        const Rect part = Rect::Between(mixed.Min() * pixel, mixed.Max() * pixel);
        return WholePixels(Common(strokes[stroke].box, WhereShown(part, quad[0], quad[2])));
    });
}

Mosaic Painter::Look() const {
    std::vector<uint64_t> looks;
    for (const Style& style : styles) looks.push_back(LookOf(style));
    Mosaic look(size);
    platform::Fingerprint masks;  // all that has marked so far
    for (size_t i = 0; i < strokes.size(); ++i) {
        const Stroke& stroke = strokes[i];
        const Style& style = styles[stroke.style];
        // Of a texture that lies straight, only those places look new that changed.
        const bool isByPlace =
            AreaOf(stroke.opaque) > 0 && style.texture && !style.texture->ChangesSince().IsEmpty();
        platform::Fingerprint print;
        print.Add(looks[stroke.style]);
        print.Add(isByPlace ? style.texture->WholeEdition() : EditionOf(style));
        print.AddAll(CornersOf(i));
        print.AddAll(IndicesOf(i));
        if (IsForMasks(style)) {
            masks.Add(print.Number());
            continue;
        }
        if (style.masking != Masking::None) print.Add(masks.Number());
        look.Lay(stroke.box, stroke.opaque, print.Number());
        if (isByPlace) LayChanges(look, *style.texture, i);
    }
    return look;
}

// The buffers' old contents may still be in use, so each time they get new ones.
void Painter::Load() {
    if (!layout) {
        layout = MakeLayout();
        cornerBuffer = MakeBuffer();
        indexBuffer = MakeBuffer();
        glBindVertexArray(layout.Name());
        glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer.Name());
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer.Name());
        const auto attribute = [](GLuint number, int size, size_t offset) {
            glEnableVertexAttribArray(number);
            glVertexAttribPointer(number, size, GL_FLOAT, GL_FALSE, sizeof(Corner),
                                  reinterpret_cast<const void*>(offset));
        };
        attribute(0, 2, offsetof(Corner, pixel));
        attribute(1, 4, offsetof(Corner, colour));
        attribute(2, 2, offsetof(Corner, uv));
    }
    glBindVertexArray(layout.Name());
    glBindBuffer(GL_ARRAY_BUFFER, cornerBuffer.Name());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners.size() * sizeof(Corner)), corners.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(sent.size() * sizeof(uint32_t)), sent.data(),
                 GL_STREAM_DRAW);
}

static void UseMasking(Masking masking) {
    if (masking == Masking::None) return;
    glEnable(GL_STENCIL_TEST);
    glStencilOp(GL_KEEP, GL_KEEP, masking == Masking::Mark ? GL_REPLACE : GL_KEEP);
    if (masking == Masking::Mark) {
        glStencilFunc(GL_ALWAYS, 1, 0xFF);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    } else {
        glStencilFunc(masking == Masking::Inside ? GL_EQUAL : GL_NOTEQUAL, 1, 0xFF);
    }
}

void Painter::Do(const Job& job) const {
    Graphics& graphics = The<Graphics>();
    const Style& style = styles[job.style];
    const bool isMark = style.masking == Masking::Mark;
    const Material& material = style.material && !isMark ? *style.material : usual;
    const Shader& shader = style.kind != Kind::Triangles ? Shader::Copy()
                           : isMark                      ? Shader::Mask()
                                                         : material.GetShader();
    graphics.Begin(target.get(), shader, job.box);
    switch (style.kind) {
        case Kind::Clear:
            glClearColor(style.background.r, style.background.g, style.background.b, style.background.a);
            return glClear(GL_COLOR_BUFFER_BIT);
        case Kind::ClearMask:
            glClearStencil(0);
            return glClear(GL_STENCIL_BUFFER_BIT);
        case Kind::Triangles:
            UseMasking(style.masking);
            if (job.isOpaque) glDisable(GL_BLEND);
            graphics.ProgramOf(shader).Use({.material = material,
                                            .overrides = &style.overrides,
                                            .mainTexture = style.texture,
                                            .toPicture = PixelsToPicture(size),
                                            .cutoff = style.cutoff});
            glDrawElements(GL_TRIANGLES, GLsizei(job.lastIndex - job.firstIndex), GL_UNSIGNED_INT,
                           reinterpret_cast<const void*>(job.firstIndex * sizeof(uint32_t)));
    }
}

// The smallest box around what an opaque one in front leaves to be seen.
static Rect Behind(const Rect& front, const Rect& seen) {
    const Rect hidden = Common(front, seen);
    const bool isAcross = hidden.width == seen.width, isUpright = hidden.height == seen.height;
    if (isAcross && isUpright) return {};
    Vector2 min = seen.Min(), max = seen.Max();
    if (isAcross && hidden.y == min.y)
        min.y = hidden.Max().y;
    else if (isAcross && hidden.Max().y == max.y)
        max.y = hidden.y;
    else if (isUpright && hidden.x == min.x)
        min.x = hidden.Max().x;
    else if (isUpright && hidden.Max().x == max.x)
        max.x = hidden.x;
    return Rect::Between(min, max);
}

void Painter::AddJobs(const Rect& box) {
    std::vector<Rect> shown(strokes.size());
    std::vector<Rect> opaque;  // of the strokes in front
    for (size_t i = strokes.size(); i-- > 0;) {
        const Stroke& stroke = strokes[i];
        Rect seen = Common(stroke.box, box);
        if (!IsForMasks(styles[stroke.style]))
            for (const Rect& front : opaque) {
                if (AreaOf(seen) <= 0) break;
                seen = Behind(front, seen);
            }
        if (AreaOf(seen) <= 0) continue;
        shown[i] = seen;
        if (AreaOf(stroke.opaque) > 0) opaque.push_back(stroke.opaque);
    }
    const size_t first = jobs.size();
    for (size_t i = 0; i < strokes.size(); ++i) {
        const Stroke& stroke = strokes[i];
        if (AreaOf(shown[i]) <= 0) continue;
        const bool isOpaque = Common(stroke.opaque, shown[i]) == shown[i];
        if (jobs.size() == first || jobs.back().style != stroke.style || jobs.back().isOpaque != isOpaque)
            jobs.push_back({stroke.style, isOpaque, shown[i], sent.size(), sent.size()});
        jobs.back().box = Around(jobs.back().box, shown[i]);
        for (const uint16_t index : IndicesOf(i)) sent.push_back(uint32_t(stroke.firstCorner + index));
        jobs.back().lastIndex = sent.size();
    }
}

void Painter::Paint(std::span<const Rect> boxes) {
    jobs.clear();
    sent.clear();
    for (const Rect& box : boxes) AddJobs(box);
    if (!sent.empty()) Load();
    for (const Job& job : jobs) Do(job);
}

void Painter::Flush() {
    if (!IsEmpty()) Paint(std::array{clips[0]});
    Forget();
}

void Painter::Forget() {
    styles.clear();
    strokes.clear();
    corners.clear();
    indices.clear();
    kept.clear();
    isOpen = false;
    settled = 0;
    slowMotion.EndPicture();
}

}  // namespace platform
