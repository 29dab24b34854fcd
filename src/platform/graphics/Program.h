#pragma once

#include <vector>

#include "platform/graphics/GpuObject.h"
#include "platform/graphics/Material.h"
#include "platform/graphics/Shader.h"

namespace platform {

// A shader as the graphics card runs it. Keywords and passes are numbers that the code is told, so each
// shader is translated once.
//
// In the code, names that begin with "_" are properties. A texture "_Shape" may come with a flag "has_Shape",
// which tells whether it is set.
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
    void Use(const Job& job) const;

private:
    struct Uniform {
        Property property;
        uint32_t type;
        int location;
        int unit = -1;  // of a texture
        int flag = -1;  // where its flag is told
    };

    void FindUniforms();
    void Tell(const Uniform& uniform, const Job& job) const;
    void TellTexture(const Uniform& uniform, const Job& job) const;

    GpuObject program;
    std::vector<Uniform> uniforms;
    int keyword, pass, toWorld, toPicture, cutoff;  // where they are told
};

}  // namespace platform
