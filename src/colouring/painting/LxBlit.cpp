/*
 * Fills render textures with the help of small hidden shaders. Blit and White draw a submesh,
 * placed by the given coordinates, while Normal and Premultiply work on the whole target and need
 * no mesh. Each call makes its own material, so no settings are carried from one to the next.
 */
#include "colouring/painting/LxBlit.h"

namespace Smearcore {

using LX::Common::LxHelper::Active;

void LxBlit::Blit(std::shared_ptr<RenderTexture> renderTexture, const Mesh& mesh, int submesh,
                  std::shared_ptr<Texture> texture, LxCoord coord) {
    Material copying(LxCommon::LoadShader("Hidden/Smearcore/LxBlit"));
    // The size is read before the next line moves the texture away.
    copying.SetVector(Property("_BufferSize"), {float(texture->Size().x), float(texture->Size().y), 0, 0});
    copying.SetTexture(Property("_Buffer"), std::move(texture));
    // Has a name so that it lives until the drawing is done; a temporary would be gone at the end
    // of this line.
    const Active active(std::move(renderTexture));
    LxCommon::Draw(copying, 0, mesh, {.subMesh = submesh, .coord = coord});
}

void LxBlit::White(std::shared_ptr<RenderTexture> renderTexture, const Mesh* mesh, int submesh,
                   LxCoord coord) {
    const Active active(std::move(renderTexture));
    // With a mesh the ground is black, and the mesh is then drawn over it. Without one, the
    // default colour, white, is already the result.
    The<Graphics>().Clear(mesh ? Colour(0, 0, 0) : Colour());
    if (!mesh) return;
    Material white(LxCommon::LoadShader("Hidden/Smearcore/LxWhite"));
    LxCommon::Draw(white, 0, *mesh, {.subMesh = submesh, .coord = coord});
}

void LxBlit::Normal(std::shared_ptr<RenderTexture> renderTexture, std::shared_ptr<Texture> texture) {
    Material normal(LxCommon::LoadShader("Hidden/Smearcore/LxNormal"));
    normal.SetTexture(Property("_Texture"), std::move(texture));
    LxCommon::Blit(std::move(renderTexture), normal, 0);
}

void LxBlit::Premultiply(std::shared_ptr<RenderTexture> renderTexture, std::shared_ptr<Texture> texture,
                         const Colour& tint) {
    Material premultiply(LxCommon::LoadShader("Hidden/Smearcore/LxPremultiply"));
    premultiply.SetTexture(Property("_Texture"), std::move(texture));
    premultiply.SetColour(Property("_Color"), LX::Common::LxHelper::ToLinear(tint));
    LxCommon::Blit(std::move(renderTexture), premultiply, 0);
}

}  // namespace Smearcore
