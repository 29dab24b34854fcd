#pragma once

#include "colouring/painting/LxCommon.h"

namespace Smearcore::LxBlit {

// The texture, where the mesh covers it.
void Blit(std::shared_ptr<RenderTexture> renderTexture, const Mesh& mesh, int submesh,
          std::shared_ptr<Texture> texture, LxCoord coord);

// White where the mesh covers the texture, else black; all white without a mesh.
void White(std::shared_ptr<RenderTexture> renderTexture, const Mesh* mesh, int submesh, LxCoord coord);

// All of the texture, as a normal map, or with its alpha multiplied in.
void Normal(std::shared_ptr<RenderTexture> renderTexture, std::shared_ptr<Texture> texture);
void Premultiply(std::shared_ptr<RenderTexture> renderTexture, std::shared_ptr<Texture> texture,
                 const Colour& tint);

}  // namespace Smearcore::LxBlit
