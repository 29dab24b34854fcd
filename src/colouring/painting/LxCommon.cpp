/*
 * Gives the paint commands their shared drawing steps, from making targets and materials to
 * drawing a mesh, along with small sums on points and sizes. Blit makes a target active and then
 * calls Draw, which paints into whatever target is active; a direct call to Draw therefore needs
 * one set beforehand.
 */
#include "colouring/painting/LxCommon.h"

namespace Smearcore {

using LX::Common::LxHelper::Active;

std::shared_ptr<RenderTexture> LxCommon::GetRenderTexture(const RenderTexturePlan& plan) {
    return std::make_shared<RenderTexture>(plan);
}

// The null result lets a caller release a texture and reset its own pointer in one assignment.
std::shared_ptr<RenderTexture> LxCommon::ReleaseRenderTexture(std::shared_ptr<RenderTexture> texture) {
    if (texture) texture->Release();
    return nullptr;
}

const Shader& LxCommon::LoadShader(std::string_view shaderName) {
    if (const Shader* const shader = Shader::Find(shaderName)) return *shader;
    throw Error(fmt::format("Failed to find shader called: {}", shaderName));
}

std::shared_ptr<Material> LxCommon::BuildMaterial(std::string_view shaderName, std::string_view keyword) {
    const auto material = std::make_shared<Material>(LoadShader(shaderName), keyword);
    material->SetName(fmt::format("{}{}", shaderName, keyword));
    return material;
}

void LxCommon::Draw(Material& material, int pass, const Mesh& mesh, const DrawPlace& place) {
    // The coordinate set goes over as weights: Second becomes (0, 1, 0, 0).
    material.SetVector(Property("_Coord"), IndexToVector(int(place.coord)));
    The<Graphics>().Draw(mesh, material,
                         {.pass = pass, .submesh = place.subMesh, .toWorld = place.matrix, .box = place.box});
}
void LxCommon::Draw(Material& material, int pass) { Draw(material, pass, GetQuadMesh()); }

void LxCommon::Blit(std::shared_ptr<RenderTexture> renderTexture, Material& material, int pass) {
    // Its destructor brings back the previous target, even when Draw throws.
    const Active active(std::move(renderTexture));
    Draw(material, pass);
}
void LxCommon::Blit(RenderTexture& renderTexture, const Texture& other) {
    The<Graphics>().Copy(other, renderTexture);
}

struct QuadMesh {
    Mesh mesh = Mesh::Quad();
};
const Mesh& LxCommon::GetQuadMesh() { return The<QuadMesh>().mesh; }

Vector4 LxCommon::IndexToVector(int index) {
    return {float(index == 0), float(index == 1), float(index == 2), float(index == 3)};
}

// Needs at least one point, because the sum is divided by their number.
Vector3 LxCommon::GetPosition(std::initializer_list<Vector3> points) {
    Vector3 sum;
    for (const Vector3 point : points) sum += point;
    return sum / float(points.size());
}

// Adds the extent of the points to the size, axis by axis, and takes the diagonal. Size (0, 4, 0)
// with two points 3 apart along x gives (3, 4, 0), so 5. Negative sizes count by their magnitude.
float LxCommon::GetRadius(Vector3 size, std::initializer_list<Vector3> points) {
    Vector3 reach(std::abs(size.x), std::abs(size.y), std::abs(size.z));
    if (points.size() == 0) return reach.Length();
    Box around{*points.begin(), {}};
    for (const Vector3 point : points) around = around.Around({point, {}});
    return (reach + around.Size()).Length();
}

float LxCommon::GetAspect(const Texture* textureA, const Texture* textureB) {
    const Texture* const texture = textureA ? textureA : textureB;
    return texture ? float(texture->Size().x) / float(texture->Size().y) : 1;
}

Vector3 LxCommon::ScaleAspect(Vector3 size, float aspect) {
    // For a positive aspect this only shrinks: 0.5 halves the width, 2 halves the height.
    aspect <= 1 ? size.x *= aspect : size.y /= aspect;
    return size;
}

Vector3 LxCommon::GetCameraUp(Ref<Camera> camera) {
    camera = LX::Common::LxHelper::GetCamera(camera);
    return camera ? camera->Place().Up() : Vector3(0, 1, 0);
}

}  // namespace Smearcore
