#include "platform/film/FilmPlayer.h"

#include <algorithm>
#include <limits>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Register.h"
#include "platform/film/FilmReader.h"
#include "platform/graphics/Painter.h"
#include "platform/objects/SceneObject.h"
#include "platform/runtime/Rest.h"
#include "platform/runtime/Runtime.h"

PLATFORM_REGISTER(platform::FilmPlayer)

namespace platform {

FilmPlayer::FilmPlayer() = default;
FilmPlayer::~FilmPlayer() = default;

void FilmPlayer::EnterService() {
    SetSortingLayer(int(The<SortingLayers>().Names().size()) - 1);
    SetSortingOrder(std::numeric_limits<int>::max());
    steps = The<Phases>().At(Phase::Animators).Add(this, &FilmPlayer::Step);
    if (playsAtOnce) Play();
}

void FilmPlayer::LeaveService() {
    steps.End();
    Forget();
}

void FilmPlayer::Forget() {
    state = State::Idle;
    isWanted = false;
    reader = nullptr;
    texture = nullptr;
}

void FilmPlayer::SetClip(std::shared_ptr<FilmClip> newClip) {
    Forget();
    clip = std::move(newClip);
}

void FilmPlayer::Prepare() {
    if (!IsInService()) return;
    Forget();
    state = State::Preparing;
}

void FilmPlayer::Play() {
    if (state == State::Playing) return;
    if (state != State::Prepared && state != State::Preparing) Prepare();
    if (state == State::Prepared) state = State::Playing;
    isWanted = state == State::Preparing;
}

double FilmPlayer::Length() const { return reader ? reader->Length() : 0; }

void FilmPlayer::Step() {
    if (state == State::Preparing) return Open();
    // After a stall the film goes on where it was seen last.
    const double seconds = std::min(double(The<Clock>().UnscaledDelta()), Clock::longestFrame);
    if (state == State::Playing) GoOn(seconds);
}

void FilmPlayer::Open() {
    try {
        if (!clip) throw FormatError("there is none");
        reader = std::make_unique<FilmReader>(clip->File());
        if (!reader->Next()) throw FormatError("it has no pictures");
    } catch (const FormatError& error) {
        Log::Error(fmt::format("The film '{}' cannot be shown: {}.", clip ? clip->Name() : "", error.what()));
        Forget();
        state = State::Failed;
        return;
    }
    texture = std::make_shared<PixelTexture>(reader->Size(), PixelFormat::Rgb8);
    ShowPicture();
    time = 0;
    state = std::exchange(isWanted, false) ? State::Playing : State::Prepared;
}

void FilmPlayer::GoOn(double seconds) {
    The<Rest>().HearShow();
    time += seconds;
    bool isNew = false;
    bool isOver = false;
    while (time >= reader->ShownUntil() && !isOver) {
        isOver = !reader->Next();
        isNew = isNew || !isOver;
    }
    if (isNew) ShowPicture();
    if (!isOver) return;
    state = State::Ended;
    endReached.Raise(*this);
}

void FilmPlayer::ShowPicture() { texture->Upload(reader->Paint(texture->Edit())); }

Ref<Camera> FilmPlayer::FindTarget() const { return target ? target : Camera::Main(); }

// How much of the screen the picture takes, 0 to 1 along each side.
Vector2 FilmPlayer::ShareOfScreen(const Camera& camera) const {
    const Vector2Int size = texture->Size();
    const float shape = float(size.x) / float(size.y) / camera.Aspect();
    return {std::min(shape, 1.0f), std::min(1 / shape, 1.0f)};
}

Box FilmPlayer::Bounds() const {
    const Ref<Camera> camera = FindTarget();
    if (!camera || !texture) return {};
    const Vector2 half = ShareOfScreen(*camera) / 2;
    return Box::Between(camera->ViewportToWorld({0.5f - half.x, 0.5f - half.y}),
                        camera->ViewportToWorld({0.5f + half.x, 0.5f + half.y}));
}

void FilmPlayer::Draw(Painter& painter) {
    const Ref<Camera> camera = FindTarget();
    if ((state != State::Playing && state != State::Ended) || camera != Camera::Drawing()) return;
    const Vector2 share = ShareOfScreen(*camera);
    std::vector<Vertex> corners;
    for (const Vector2 uv : {Vector2(0, 0), Vector2(1, 0), Vector2(1, 1), Vector2(0, 1)}) {
        const Vector2 place = {0.5f + (uv.x - 0.5f) * share.x, 0.5f + (uv.y - 0.5f) * share.y};
        corners.push_back({camera->ViewportToWorld(place), uv, Colour()});
    }
    Paint(painter, corners, std::array<uint16_t, 6>{0, 1, 2, 0, 2, 3}, Matrix(), texture.get());
}

}  // namespace platform
