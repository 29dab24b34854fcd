// Plays a scene of the packed content offscreen and writes it down as a film, such as the opening one:
//
//     film Opening 1.9 content/app/splash/opening.ogv
#include <cstdlib>
#include <exception>
#include <string>

#include "platform/assets/Assets.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/drawing/Display.h"
#include "platform/film/FilmWriter.h"
#include "platform/frame/Frame.h"
#include "platform/loading/KeyedAssets.h"

using namespace platform;

static Task<> Open(std::string scene) { co_await The<KeyedAssets>().LoadScene(scene); }

static std::string Film(const std::string& scene, double seconds) {
    constexpr FilmWriter::Plan plan{.size = {1280, 800}, .picturesPerSecond = 25, .quality = 56};
    setenv("SDL_VIDEODRIVER", "offscreen", 1);  // also where there is a display
    Facts facts;
    facts.screenSize = plan.size;
    facts.dataFolder = std::filesystem::temp_directory_path() / "tindle-film";
    Frame frame({.facts = std::move(facts), .clock = Clock::Drive::ByHand, .seed = 1});
    The<KeyedAssets>().SetRuntimePath(TINDLE_CONTENT);
    The<Assets>().Load("world");
    The<Display>();
    const Task<> opening = Open(scene);
    while (!opening.IsDone()) frame.Step(0);
    FilmWriter film(plan);
    for (int picture = 0; picture < seconds * plan.picturesPerSecond; ++picture) {
        frame.Step(1.0 / plan.picturesPerSecond);
        film.Add(The<Display>().Pixels()->Read());
    }
    if (const std::exception_ptr error = opening.Error()) std::rethrow_exception(error);
    return film.Finish();
}

int main(int count, char** words) {
    if (count != 4) {
        Log::Error("film SCENE SECONDS FILE");
        return 1;
    }
    try {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        WriteFile(words[3], Film(words[1], std::stod(words[2])));
        return 0;
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
