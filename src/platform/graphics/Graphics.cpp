#include "platform/graphics/Graphics.h"

#include <algorithm>
#include <cmath>

#include <GLES3/gl3.h>
#include <SDL.h>

#include "platform/base/Errors.h"
#include "platform/graphics/Program.h"
#include "platform/runtime/Runtime.h"
#include "platform/window/Window.h"

namespace platform {

// Takes the unit square to the whole target.
static const Matrix unitToPicture{{{2, 0, 0, 0}, {0, 2, 0, 0}, {0, 0, 1, 0}, {-1, -1, 0, 1}}};

// Asks the display to take pictures at its own beat: a late one at once, if it offers that.
static double TakeBeat(SDL_Window* window) {
    constexpr int atTheBeat = 1, orLateAtOnce = -1;
    SDL_DisplayMode mode;
    const bool isTaken = SDL_GL_SetSwapInterval(orLateAtOnce) == 0 || SDL_GL_SetSwapInterval(atTheBeat) == 0;
    if (!isTaken || SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(window), &mode) != 0) return 0;
    return mode.refresh_rate > 0 ? 1.0 / mode.refresh_rate : 0;
}

Graphics::Graphics()
    : context(SDL_GL_CreateContext(The<Window>().Handle())),
      life(std::make_shared<char>()),
      pool(std::make_shared<SurfacePool>()),
      copying(Shader::Copy()),
      white({3, 3}, std::vector<Colour32>(9, Colour32{255, 255, 255})) {
    if (!context) throw Error(std::string("There is no OpenGL ES 3: ") + SDL_GetError());
    beat = TakeBeat(The<Window>().Handle());
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
}

Graphics::~Graphics() {
    life = nullptr;  // from here on nothing is given back one by one
    SDL_GL_DeleteContext(context);
}

void Graphics::PopTarget() {
    if (targets.empty()) throw StateError("There is no target to go back from.");
    targets.pop_back();
}

static void Scissor(const Rect& box) {
    const float left = std::floor(box.x), bottom = std::floor(box.y);
    const float width = std::ceil(box.x + box.width) - left, height = std::ceil(box.y + box.height) - bottom;
    glEnable(GL_SCISSOR_TEST);
    glScissor(GLint(left), GLint(bottom), GLsizei(std::max(0.0f, width)), GLsizei(std::max(0.0f, height)));
}

void Graphics::Begin(RenderTexture& target, const Shader& shader, const std::optional<Rect>& box) {
    target.HasChanged();
    glBindFramebuffer(GL_FRAMEBUFFER, target.Frame());
    glViewport(0, 0, target.Size().x, target.Size().y);
    box ? Scissor(*box) : glDisable(GL_SCISSOR_TEST);
    glDisable(GL_STENCIL_TEST);
    glBlendFuncSeparate(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA, GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    shader.isLaidOver ? glEnable(GL_BLEND) : glDisable(GL_BLEND);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
}

static RenderTexture& Existing(const std::vector<std::shared_ptr<RenderTexture>>& targets) {
    if (targets.empty() || !targets.back()) throw StateError("There is no target to draw into.");
    return *targets.back();
}

void Graphics::Clear(Colour colour, std::optional<Rect> box) {
    Begin(Existing(targets), Shader::Copy(), box);
    glClearColor(colour.r, colour.g, colour.b, colour.a);
    glClear(GL_COLOR_BUFFER_BIT);
}

void Graphics::Draw(const Mesh& mesh, const Material& material, const DrawPlan& plan) {
    const Shader& shader = material.GetShader();
    if (plan.pass < 0 || plan.pass >= shader.passCount) return;
    Begin(Existing(targets), shader, plan.box);
    ProgramOf(shader).Use(
        {.material = material, .pass = plan.pass, .toWorld = plan.toWorld, .toPicture = unitToPicture});
    mesh.Draw(plan.submesh);
}

void Graphics::Copy(const Texture& from, RenderTexture& to, std::optional<Rect> box) {
    if (!from.HasPixels()) throw StateError("A texture without pixels cannot be copied.");
    Begin(to, Shader::Copy(), box);
    const auto* const page = dynamic_cast<const RenderTexture*>(&from);
    if (page && page->Size() == to.Size() && page->Format() == to.Format()) {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, page->Frame());
        glBlitFramebuffer(0, 0, to.Size().x, to.Size().y, 0, 0, to.Size().x, to.Size().y, GL_COLOR_BUFFER_BIT,
                          GL_NEAREST);
        return;
    }
    ProgramOf(Shader::Copy()).Use({.material = copying, .mainTexture = &from});
    quad.Draw(0);
}

void Graphics::Show(const RenderTexture& picture) {
    const Window& window = The<Window>();
    const Vector2Int size = picture.Size();
    const Rect place = window.PlaceOf(size);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, picture.Frame());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glDisable(GL_SCISSOR_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glBlitFramebuffer(0, 0, size.x, size.y, GLint(place.x), GLint(place.y), GLint(place.x + place.width),
                      GLint(place.y + place.height), GL_COLOR_BUFFER_BIT, GL_LINEAR);
    SDL_GL_SwapWindow(window.Handle());
    The<Clock>().HearBeat(beat);
}

Program& Graphics::ProgramOf(const Shader& shader) {
    std::unique_ptr<Program>& program = programs[&shader];
    if (!program) program = std::make_unique<Program>(shader);
    return *program;
}

void Graphics::UseSampler(int unit, Filter filter, Wrap wrap, Mips mips) {
    GpuObject& sampler = samplers[size_t(filter) * 6 + size_t(wrap) * 2 + size_t(mips)];
    if (!sampler) {
        GLuint name = 0;
        glGenSamplers(1, &name);
        sampler = GpuObject(name, [](uint32_t name) { glDeleteSamplers(1, &name); });
        const bool isSmooth = filter == Filter::Bilinear;
        const GLint large = isSmooth ? GL_LINEAR : GL_NEAREST;
        const GLint withMips = isSmooth ? GL_LINEAR_MIPMAP_LINEAR : GL_NEAREST_MIPMAP_NEAREST;
        constexpr GLint wraps[] = {GL_CLAMP_TO_EDGE, GL_REPEAT, GL_MIRRORED_REPEAT};
        glSamplerParameteri(name, GL_TEXTURE_MAG_FILTER, large);
        glSamplerParameteri(name, GL_TEXTURE_MIN_FILTER, mips == Mips::All ? withMips : large);
        glSamplerParameteri(name, GL_TEXTURE_WRAP_S, wraps[size_t(wrap)]);
        glSamplerParameteri(name, GL_TEXTURE_WRAP_T, wraps[size_t(wrap)]);
    }
    glBindSampler(GLuint(unit), sampler.Name());
}

}  // namespace platform
