#pragma once

#include <map>
#include <string>
#include <tuple>
#include <vector>

#include "platform/graphics/GpuObject.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Shader.h"

namespace platform {

// A shader as the graphics card runs it.
//
// The pass, the keyword and which textures are set are constants in its code, and each combination is
// translated when it is first used: the software renderer works out every branch for every pixel.
class Program {
public:
    explicit Program(const Shader& shader);

    struct Job {
        const Material& material;
        const Properties* overrides = nullptr;  // beat everything
        const Texture* mainTexture = nullptr;   // beats the material's "_MainTex"
        int pass = 0;
        Matrix toWorld = {};
        Matrix toPicture = {};  // from the world to -1 … 1
        float cutoff = 0;       // the smallest alpha that marks a mask
    };
    void Use(const Job& job);

private:
    struct Uniform {
        Property property;
        uint32_t type;
        int location;
        int unit = -1;  // of a texture
        Shader::Preset preset = {};
    };
    struct Version {
        GpuObject program;
        std::vector<Uniform> uniforms;
        int toWorld, toPicture, cutoff;  // where they are told
    };

    const Version& VersionFor(const Job& job);
    Version Translate(const std::string& constants) const;
    void FindUniforms(Version& version) const;
    static void Tell(const Uniform& uniform, const Job& job);

    const Shader& shader;
    std::vector<std::string> optionalTextures;                   // "_Shape"
    std::map<std::tuple<int, int, uint32_t>, Version> versions;  // by pass, keyword and textures
};

}  // namespace platform
