/*
 * Holds what all paint commands share: the local mask they pass to a material, copies moved into
 * or out of an object's space, and materials registered under a hash of their name.
 */
#include "colouring/painting/LxCommand.h"

#include "colouring/painting/LxModel.h"
#include "colouring/painting/LxPaintableTexture.h"

namespace Smearcore {

LxHash StableHashOf(std::string_view name) {
    // Each letter does hash * 31 + letter, so "a" gives 23 * 31 + 97 = 810. Overflow wraps around,
    // and the cast keeps letters beyond ASCII from counting as negative on some platforms.
    uint32_t hash = 23;
    for (const char letter : name) hash = hash * 31 + uint8_t(letter);
    return LxHash(hash);
}

void LxCommand::Apply(platform::Material& material) const {
    material.SetTexture(Property("_LocalMaskTexture"), LocalMaskTexture.instance);
    material.SetVector(Property("_LocalMaskChannel"), LocalMaskChannel);
}

void LxCommand::Apply(const LxPaintableTexture& paintableTexture) {
    LocalMaskTexture = paintableTexture.LocalMaskTexture();
    LocalMaskChannel = LxCommon::IndexToVector(paintableTexture.LocalMaskChannel());
}

void LxCommand::SetState(bool preview, int priority) {
    Preview = preview;
    Priority = priority;
    Index = 0;
}

std::shared_ptr<LxCommand> LxCommand::SpawnCopyLocal(const platform::Transform& transform) const {
    std::shared_ptr<LxCommand> copy = SpawnCopy();
    // The second matrix only turns, without place or scale. The command itself stays as it was,
    // since only the copy is moved.
    copy->Transform(transform.ToLocal(), Matrix::Placing({}, transform.Rotation().Inverse(), {1, 1, 1}), {});
    return copy;
}

std::shared_ptr<LxCommand> LxCommand::SpawnCopyWorld(const platform::Transform& transform) const {
    std::shared_ptr<LxCommand> copy = SpawnCopy();
    copy->Transform(transform.ToWorld(), Matrix::Placing({}, transform.Rotation(), {1, 1, 1}), {});
    return copy;
}

LxHashedMaterial LxCommand::BuildMaterial(std::string_view shaderName, std::string_view keyword) {
    const std::shared_ptr<platform::Material> material = LxCommon::BuildMaterial(shaderName, keyword);
    const LxHash hash = StableHashOf(material->Name());
    auto& known = The<LxSerialization<platform::Material>>();
    const platform::Material* const other = known.Find(hash);
    // The same name may be registered again; only a different name with the same hash is refused,
    // because a hash could then no longer tell which material is meant.
    if (other && other->Name() != material->Name())
        throw Error(
            fmt::format("You're trying to register the {} Material, but you've already registered "
                        "the {} Material with the same hash.",
                        material->Name(), other->Name()));
    known.Register(*material, hash);
    return material;
}

}  // namespace Smearcore
