#include "platform/film/FilmClip.h"

#include "platform/description/Register.h"

PLATFORM_REGISTER(platform::FilmClip)

namespace platform {

// A plain file, or a packed one with a line of facts in front.
static std::shared_ptr<Asset> MakeFilm(const AssetFile& file) {
    const bool isPacked = file.kind == "film";
    return std::make_shared<FilmClip>(isPacked ? file.bytes.substr(file.bytes.find('\n') + 1) : file.bytes);
}

PLATFORM_ASSET_KIND("film", MakeFilm)
[[maybe_unused]] static const bool plainFilesAreFilms = Assets::AddKind("ogv", &MakeFilm);

}  // namespace platform
