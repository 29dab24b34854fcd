#pragma once

#include "colouring/painting/LxHelper.h"
#include "platform/graphics/Graphics.h"

namespace Smearcore {

// Which of its texture coordinates a mesh is painted by.
enum class LxCoord { First, Second, Third, Fourth };
BOOST_DESCRIBE_ENUM(LxCoord, First, Second, Third, Fourth)

enum class LxChannel { Red, Green, Blue, Alpha };
BOOST_DESCRIBE_ENUM(LxChannel, Red, Green, Blue, Alpha)

namespace LxCommon {

// From the pool, and back to it; what was painted before may still stand in them.
std::shared_ptr<RenderTexture> GetRenderTexture(const RenderTexturePlan& plan);
inline std::shared_ptr<RenderTexture> GetRenderTexture(const RenderTexture& like) {
    return GetRenderTexture(like.Plan());
}
std::shared_ptr<RenderTexture> ReleaseRenderTexture(std::shared_ptr<RenderTexture> texture);  // gives none

// A missing shader throws an `Error`.
const Shader& LoadShader(std::string_view shaderName);
std::shared_ptr<Material> BuildMaterial(std::string_view shaderName, std::string_view keyword = {});

// Into the active target; pixels outside of the box stay as they are.
struct DrawPlace {
    Matrix matrix = {};  // to the world
    int subMesh = 0;
    LxCoord coord = LxCoord::First;
    std::optional<Rect> box = {};
};
void Draw(Material& material, int pass, const Mesh& mesh, const DrawPlace& place = {});
void Draw(Material& material, int pass);  // over all of it

void Blit(std::shared_ptr<RenderTexture> renderTexture, Material& material, int pass);
void Blit(RenderTexture& renderTexture, const Texture& other);

inline std::shared_ptr<PixelTexture> GetReadableCopy(const std::shared_ptr<Texture>& texture,
                                                     PixelFormat format = PixelFormat::Rgba8,
                                                     Mips mipMaps = Mips::None, int width = 0,
                                                     int height = 0) {
    return LX::Common::LxHelper::GetReadableCopy(texture, format, mipMaps, width, height);
}
inline bool HasMipMaps(const Texture* texture) { return texture && texture->HasMips(); }
const Mesh& GetQuadMesh();

inline Listeners<Camera&> OnCameraDraw() { return Camera::AboutToDraw(); }

// 1 in one place, 0 in the others; all 0 for any other index.
Vector4 IndexToVector(int index);
inline Vector4 IndexToVector(LxChannel channel) { return IndexToVector(int(channel)); }

// The middle of some points, and how far something of this size reaches around them.
Vector3 GetPosition(std::initializer_list<Vector3> points);
float GetRadius(Vector3 size, std::initializer_list<Vector3> points = {});

// Width by height, of the first of the two that there is.
float GetAspect(const Texture* textureA, const Texture* textureB = nullptr);
Vector3 ScaleAspect(Vector3 size, float aspect);

Vector3 GetCameraUp(Ref<Camera> camera);

}  // namespace LxCommon

}  // namespace Smearcore
