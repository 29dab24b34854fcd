/*
 * Turns a shader's pieces of GLSL into linked GL programs, one for each combination of pass,
 * keyword and set textures, and feeds them the values of a job. The constructor reads from the
 * fragment code which textures it asks about. `Use` then has `VersionFor` look up the fitting
 * version, or `Translate` build it, makes it current and sends its properties through `Tell`.
 * `VersionFor` and `Tell` both ask `FindTexture`, so the "has_" constants agree with what is
 * bound. `Use` needs a current GL context, and the shader must outlive the `Program`, which keeps
 * only a reference.
 */
#include "platform/graphics/Program.h"

#include <algorithm>
#include <cctype>
#include <string>

#include <GLES3/gl3.h>
#include <fmt/format.h>
#include <fmt/ranges.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Graphics.h"
#include "platform/runtime/Runtime.h"

namespace platform {

static const Property mainTexture("_MainTex");

// Pages are copied again and again, and filters round.
static constexpr std::string_view readPixels = R"(
    vec4 pixels(sampler2D from, vec2 at) {
        vec2 pixel = at * vec2(textureSize(from, 0));
        vec4 between = texture(from, at);
        bool isOnPixel = all(lessThan(abs(fract(pixel) - .5) + abs(fwidth(pixel) - 1.), vec2(.02)));
        return isOnPixel ? texelFetch(from, clamp(ivec2(pixel), ivec2(0), textureSize(from, 0) - 1), 0) : between;
    }
)";

// Compiles one stage. The GL name goes into a `GpuObject` with its deleter before anything can
// fail, so the throw at the end does not leak it. `code` must end in a null, since no length is
// passed.
static GpuObject TranslatePart(GLenum kind, const Shader& shader, const std::string& code) {
    GpuObject part(glCreateShader(kind), [](uint32_t name) { glDeleteShader(name); });
    const char* const text = code.c_str();
    glShaderSource(part.Name(), 1, &text, nullptr);
    glCompileShader(part.Name());

    GLint isFine = 0;
    glGetShaderiv(part.Name(), GL_COMPILE_STATUS, &isFine);
    if (isFine) return part;
    // The log is cut at 4096 bytes; `length` leaves out the terminator, so `substr` drops the
    // unused rest of the buffer.
    std::string complaint(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(part.Name(), GLsizei(complaint.size()), &length, complaint.data());
    throw Error(
        fmt::format("The shader '{}' does not translate: {}", shader.name, complaint.substr(0, length)));
}

Program::Program(const Shader& shader) : shader(shader) {
    constexpr std::string_view mark = "has_";
    const std::string code = fmt::format("{}", fmt::join(shader.fragmentCode, ""));
    const auto isLetter = [](unsigned char c) { return std::isalpha(c) != 0; };
    for (size_t at = code.find(mark); at != code.npos; at = code.find(mark, at + 1)) {
        // `start` is the underscore that ends the mark, because it belongs to the property's name:
        // "has_MainTex" found at 10 gives 13, and the name "_MainTex". Letters alone continue a
        // name, so a digit would end it.
        const size_t start = at + mark.size() - 1;
        const size_t end = std::find_if_not(code.begin() + start + 1, code.end(), isLetter) - code.begin();
        const std::string name(code.substr(start, end - start));
        // The place in this list becomes the texture's bit in `VersionFor`, so a name that the
        // code asks about twice must stand here once.
        if (std::ranges::find(optionalTextures, name) == optionalTextures.end())
            optionalTextures.push_back(name);
    }
}

// The constants come first in both stages because GLSL accepts `#version` only at the very start.
// `readPixels` follows them, as it needs their precisions, and precedes the shader's own code,
// which may call it.
Program::Version Program::Translate(const std::string& constants) const {
    Version version;
    version.program = GpuObject(glCreateProgram(), [](uint32_t name) { glDeleteProgram(name); });
    const uint32_t name = version.program.Name();
    const GpuObject vertexPart = TranslatePart(
        GL_VERTEX_SHADER, shader, fmt::format("{}{}", constants, fmt::join(shader.vertexCode, "")));
    const GpuObject fragmentPart =
        TranslatePart(GL_FRAGMENT_SHADER, shader,
                      fmt::format("{}{}{}", constants, readPixels, fmt::join(shader.fragmentCode, "")));
    glAttachShader(name, vertexPart.Name());
    glAttachShader(name, fragmentPart.Name());
    glLinkProgram(name);
    GLint isFine = 0;
    glGetProgramiv(name, GL_LINK_STATUS, &isFine);
    if (!isFine) throw Error(fmt::format("The shader '{}' cannot be linked.", shader.name));
    FindUniforms(version);
    return version;
}

// Asks the linked program what it really uses. A name that the compiler dropped, or that the
// shader lacks, gets location -1, and GL ignores values sent there; so `Use` can send both
// matrices and the cutoff to any shader.
void Program::FindUniforms(Version& version) const {
    const uint32_t program = version.program.Name();
    version.toWorld = glGetUniformLocation(program, "toWorld");
    version.toPicture = glGetUniformLocation(program, "toPicture");
    version.cutoff = glGetUniformLocation(program, "cutoff");

    // `glUniform1i` below writes to the current program, so this one has to be current first.
    glUseProgram(program);
    GLint count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    int unit = 0;
    for (GLint i = 0; i < count; ++i) {
        char name[64];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(program, GLuint(i), sizeof name, nullptr, &size, &type, name);
        // Only properties are listed; `toWorld`, `toPicture` and `cutoff` have their own fields.
        if (name[0] != '_') continue;
        Uniform uniform{Property(name), type, glGetUniformLocation(program, name)};
        const auto preset = std::ranges::find(shader.presets, name, &Shader::Preset::property);
        if (preset != shader.presets.end()) uniform.preset = *preset;
        if (type == GL_SAMPLER_2D) {
            // Samplers get units 0, 1, 2 and so on in the order GL lists them. The program
            // remembers its units, so they are told once here and `Tell` merely binds textures to
            // them.
            uniform.unit = unit++;
            glUniform1i(uniform.location, uniform.unit);
        }
        version.uniforms.push_back(uniform);
    }
}

// None when it is not set, or when its pixels were given back.
static const Texture* FindTexture(Property property, const Program::Job& job) {
    const auto in = [&](const Properties& properties) -> const Texture* {
        const Properties::TexturePointer texture = properties.GetTexture(property);
        return texture && texture->HasPixels() ? texture.get() : nullptr;
    };
    // The order is overrides, then the job's own main texture, then the material. A texture
    // without pixels counts as not set at each step, so the search goes on to the next.
    if (const Texture* const found = job.overrides ? in(*job.overrides) : nullptr) return found;
    if (property == mainTexture && job.mainTexture && job.mainTexture->HasPixels()) return job.mainTexture;
    return in(job.material);
}

const Program::Version& Program::VersionFor(const Job& job) {
    uint32_t textures = 0;
    // One bit for each optional texture, so there is room for 32. If the code asks for "_MainTex"
    // and then "_MaskTex" and only the second is set, `textures` is 2, and the constants say
    // `has_MainTex = false` and `has_MaskTex = true`.
    for (size_t i = 0; i < optionalTextures.size(); ++i)
        if (FindTexture(Property(optionalTextures[i]), job)) textures |= 1u << i;
    const std::tuple key(job.pass, job.material.KeywordNumber(), textures);
    const auto known = versions.find(key);
    if (known != versions.end()) return known->second;

    std::string constants = fmt::format(
        "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2D;\nconst "
        "int pass = {}, keyword = {};\n",
        job.pass, job.material.KeywordNumber());
    // Passes are numbered from 0 and keywords from 1, to match `pass` and `keyword` above. The
    // default pass has an empty name and gets no constant.
    for (size_t i = 0; i < shader.passes.size(); ++i)
        if (!shader.passes[i].empty()) constants += fmt::format("const int {} = {};\n", shader.passes[i], i);
    for (const std::string_view keyword : shader.keywords)
        constants += fmt::format("const int {} = {};\n", keyword, shader.NumberOf(keyword));
    for (size_t i = 0; i < optionalTextures.size(); ++i)
        constants += fmt::format("const bool has{} = {};\n", optionalTextures[i], bool(textures >> i & 1));
    // `Translate` runs before anything is inserted, so when it throws no half-made version stays
    // and the next use tries again. Entries of a map do not move, so the reference stays valid as
    // others are added.
    return versions.emplace(key, Translate(constants)).first->second;
}

void Program::Use(const Job& job) {
    const Version& version = VersionFor(job);
    glUseProgram(version.program.Name());
    glUniformMatrix4fv(version.toWorld, 1, GL_FALSE, &job.toWorld.m[0][0]);
    glUniformMatrix4fv(version.toPicture, 1, GL_FALSE, &job.toPicture.m[0][0]);
    glUniform1f(version.cutoff, job.cutoff);
    // A program keeps its uniforms from one use to the next, so even properties that nobody set
    // are sent, or the last job's values would show.
    for (const Uniform& uniform : version.uniforms) Tell(uniform, job);
}

void Program::Tell(const Uniform& uniform, const Job& job) {
    if (uniform.unit >= 0) {
        // A sampler is never left without a texture: when none is found, the white one is bound in
        // its place. The preset's wrap goes along in both cases.
        const Texture* const texture = FindTexture(uniform.property, job);
        (texture ? *texture : The<Graphics>().White()).Bind(uniform.unit, uniform.preset.wrap);
        return;
    }
    // An override hides the material's value even when it has the wrong type. A matrix given for a
    // float then leads to the preset's number, not to the material's.
    const Properties::Value* value = job.overrides ? job.overrides->Find(uniform.property) : nullptr;
    if (!value) value = job.material.Find(uniform.property);

    if (uniform.type == GL_FLOAT_MAT4) {
        const Matrix* const matrix = value ? std::get_if<Matrix>(value) : nullptr;
        const Matrix identity;
        glUniformMatrix4fv(uniform.location, 1, GL_FALSE, &(matrix ? *matrix : identity).m[0][0]);
        return;
    }
    const Vector4* const found = value ? std::get_if<Vector4>(value) : nullptr;
    const Vector4 numbers = found ? *found : uniform.preset.value;
    switch (uniform.type) {
        case GL_FLOAT:
            return glUniform1f(uniform.location, numbers.x);
        case GL_FLOAT_VEC2:
            return glUniform2f(uniform.location, numbers.x, numbers.y);
        default:
            return glUniform4f(uniform.location, numbers.x, numbers.y, numbers.z, numbers.w);
    }
}

}  // namespace platform
