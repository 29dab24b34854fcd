#pragma once

#include <memory>

#include "platform/base/Signal.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/film/FilmClip.h"
#include "platform/graphics/PixelTexture.h"

namespace platform {

class FilmReader;

// Shows a film in front of all that a camera draws, as large as it fits. Its time is that of the frames,
// whatever the time scale. After its end the last picture stays, until the player is switched off.
class FilmPlayer : public Renderer {
public:
    enum class State { Idle, Preparing, Prepared, Playing, Ended, Failed };

    FilmPlayer();
    ~FilmPlayer() override;

    const std::shared_ptr<FilmClip>& Clip() const { return clip; }
    void SetClip(std::shared_ptr<FilmClip> newClip);
    void SetTarget(Ref<Camera> camera) { target = camera; }  // none: the main camera

    // Reads the first picture, in the next frame; then the state is prepared or failed.
    void Prepare();
    void Play();  // prepares first, where nobody has done so

    State GetState() const { return state; }
    bool IsPrepared() const { return state != State::Idle && state != State::Preparing && !HasFailed(); }
    bool HasFailed() const { return state == State::Failed; }

    // Once it is prepared.
    const std::shared_ptr<PixelTexture>& GetTexture() const { return texture; }
    double Length() const;  // seconds

    Listeners<FilmPlayer&> EndReached() { return Listeners(endReached); }

    Box Bounds() const override;
    void Draw(Painter& painter) override;

protected:
    void EnterService() override;
    void LeaveService() override;

private:
    void Step();
    void Open();
    void GoOn(double seconds);
    void Forget();
    void ShowPicture();
    Ref<Camera> FindTarget() const;
    Vector2 ShareOfScreen(const Camera& camera) const;

    std::shared_ptr<FilmClip> clip;
    Ref<Camera> target;
    bool playsAtOnce = false;  // whenever it is switched on

    State state = State::Idle;
    bool isWanted = false;  // to play as soon as it is prepared
    std::unique_ptr<FilmReader> reader;
    std::shared_ptr<PixelTexture> texture;
    double time = 0;  // seconds
    Subscription steps;
    Signal<FilmPlayer&> endReached;

    BOOST_DESCRIBE_CLASS(FilmPlayer, (Renderer), (Prepare, Play), (), (clip, target, playsAtOnce))
};

}  // namespace platform
