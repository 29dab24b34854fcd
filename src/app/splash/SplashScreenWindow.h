#pragma once

#include "platform/film/FilmPlayer.h"
#include "platform/ui/Image.h"
#include "presentation/windows/Window.h"

namespace Varrow::Tindle::Windows {

// The opening film, or a picture where there is none.
class SplashScreenWindow : public Olm_Core::UI::Window {
public:
    Task<> PlayVideo(CancellationToken ct);
    Task<> PlayStatic(CancellationToken ct);

private:
    void OnVideoFinished(FilmPlayer&) { _isVideoFinished = true; }

    Ref<FilmPlayer> videoPlayer;
    Ref<Image> _staticLogo;
    bool _isVideoFinished = false;

    BOOST_DESCRIBE_CLASS(SplashScreenWindow, (Window), (), (), (videoPlayer, _staticLogo))
};

}  // namespace Varrow::Tindle::Windows
