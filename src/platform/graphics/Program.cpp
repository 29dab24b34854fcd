#include "platform/graphics/Program.h"

#include <algorithm>
#include <string>

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

namespace platform {

static const Property mainTexture("_MainTex");

// What a shader sees of a property that nobody has set, where that is not 0.
static constexpr struct {
    Property property;
    Vector4 value;
} presets[] = {
    {Property("_Color"), {1, 1, 1, 1}},      {Property("_ReplaceColor"), {1, 1, 1, 1}},
    {Property("_Channels"), {1, 1, 1, 1}},   {Property("_Coord"), {1, 0, 0, 0}},
    {Property("_MaskInvert"), {0, 1, 0, 0}}, {Property("_Opacity"), {1, 0, 0, 0}},
    {Property("_Kernel"), {1, 0, 0, 0}},
};

// Textures that are always read with the same wrap, whatever their own is.
static std::optional<Wrap> FixedWrapOf(Property texture) {
    static constexpr Property clamped[] = {Property("_Shape"), Property("_Texture"),
                                           Property("_LocalMaskTexture"), Property("_MaskTexture"),
                                           Property("_Buffer")};
    if (texture == Property("_TileTexture")) return Wrap::Repeat;
    return std::ranges::find(clamped, texture) != std::end(clamped) ? std::optional(Wrap::Clamp)
                                                                    : std::nullopt;
}

static GpuObject Translate(GLenum kind, const Shader& shader, std::string_view code) {
    GpuObject part(glCreateShader(kind), [](uint32_t name) { glDeleteShader(name); });
    const std::string_view pieces[] = {"#version 300 es\nprecision highp float;\nprecision highp int;\n",
                                       code};
    const char* const texts[] = {pieces[0].data(), pieces[1].data()};
    const GLint lengths[] = {GLint(pieces[0].size()), GLint(pieces[1].size())};
    glShaderSource(part.Name(), 2, texts, lengths);
    glCompileShader(part.Name());

    GLint isFine = 0;
    glGetShaderiv(part.Name(), GL_COMPILE_STATUS, &isFine);
    if (isFine) return part;
    std::string complaint(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(part.Name(), GLsizei(complaint.size()), &length, complaint.data());
    throw Error(
        fmt::format("The shader '{}' does not translate: {}", shader.name, complaint.substr(0, length)));
}

Program::Program(const Shader& shader)
    : program(glCreateProgram(), [](uint32_t name) { glDeleteProgram(name); }) {
    const GpuObject vertexPart = Translate(GL_VERTEX_SHADER, shader, shader.vertexCode);
    const GpuObject fragmentPart = Translate(GL_FRAGMENT_SHADER, shader, shader.fragmentCode);
    glAttachShader(program.Name(), vertexPart.Name());
    glAttachShader(program.Name(), fragmentPart.Name());
    glLinkProgram(program.Name());
    GLint isFine = 0;
    glGetProgramiv(program.Name(), GL_LINK_STATUS, &isFine);
    if (!isFine) throw Error(fmt::format("The shader '{}' cannot be linked.", shader.name));
    FindUniforms();
}

void Program::FindUniforms() {
    const auto locate = [&](const std::string& name) {
        return glGetUniformLocation(program.Name(), name.c_str());
    };
    keyword = locate("keyword");
    pass = locate("pass");
    toWorld = locate("toWorld");
    toPicture = locate("toPicture");
    cutoff = locate("cutoff");

    glUseProgram(program.Name());
    GLint count = 0;
    glGetProgramiv(program.Name(), GL_ACTIVE_UNIFORMS, &count);
    int unit = 0;
    for (GLint i = 0; i < count; ++i) {
        char letters[64];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program.Name(), GLuint(i), sizeof letters, nullptr, &size, &type, letters);
        const std::string name = letters;
        if (!name.starts_with('_')) continue;
        Uniform uniform{Property(name), type, locate(name)};
        if (type == GL_SAMPLER_2D) {
            uniform.unit = unit++;
            uniform.flag = locate("has" + name);
            glUniform1i(uniform.location, uniform.unit);
        }
        uniforms.push_back(uniform);
    }
}

void Program::Use(const Job& job) const {
    glUseProgram(program.Name());
    glUniform1i(keyword, job.material.KeywordNumber());
    glUniform1i(pass, job.pass);
    glUniformMatrix4fv(toWorld, 1, GL_FALSE, &job.toWorld.m[0][0]);
    glUniformMatrix4fv(toPicture, 1, GL_FALSE, &job.toPicture.m[0][0]);
    glUniform1f(cutoff, job.cutoff);
    for (const Uniform& uniform : uniforms) Tell(uniform, job);
}

void Program::Tell(const Uniform& uniform, const Job& job) const {
    if (uniform.unit >= 0) return TellTexture(uniform, job);
    const Properties::Value* value = job.overrides ? job.overrides->Find(uniform.property) : nullptr;
    if (!value) value = job.material.Find(uniform.property);

    if (uniform.type == GL_FLOAT_MAT4) {
        const Matrix* const matrix = value ? std::get_if<Matrix>(value) : nullptr;
        const Matrix identity;
        glUniformMatrix4fv(uniform.location, 1, GL_FALSE, &(matrix ? *matrix : identity).m[0][0]);
        return;
    }
    Vector4 numbers;
    if (const Vector4* const found = value ? std::get_if<Vector4>(value) : nullptr)
        numbers = *found;
    else
        for (const auto& preset : presets)
            if (preset.property == uniform.property) numbers = preset.value;
    switch (uniform.type) {
        case GL_FLOAT:
            return glUniform1f(uniform.location, numbers.x);
        case GL_FLOAT_VEC2:
            return glUniform2f(uniform.location, numbers.x, numbers.y);
        default:
            return glUniform4f(uniform.location, numbers.x, numbers.y, numbers.z, numbers.w);
    }
}

void Program::TellTexture(const Uniform& uniform, const Job& job) const {
    const auto in = [&](const Properties& properties) -> const Texture* {
        const Properties::Value* const value = properties.Find(uniform.property);
        const auto* const texture = value ? std::get_if<Properties::TexturePointer>(value) : nullptr;
        return texture && *texture && (*texture)->HasPixels() ? texture->get() : nullptr;
    };
    const Texture* texture = job.overrides ? in(*job.overrides) : nullptr;
    if (!texture && uniform.property == mainTexture && job.mainTexture && job.mainTexture->HasPixels())
        texture = job.mainTexture;
    if (!texture) texture = in(job.material);

    if (uniform.flag >= 0) glUniform1i(uniform.flag, texture != nullptr);
    // A unit without any texture would have the software renderer translate the shader once more.
    (texture ? *texture : The<Graphics>().White()).Bind(uniform.unit, FixedWrapOf(uniform.property));
}

}  // namespace platform
