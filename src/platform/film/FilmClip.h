#pragma once

#include <string>

#include "platform/assets/Assets.h"

namespace platform {

// A film as it lies in its Ogg Theora file. Whether it can be shown is found out by its player.
class FilmClip : public Asset {
public:
    explicit FilmClip(std::string file) : file(std::move(file)) {}
    const std::string& File() const { return file; }

private:
    std::string file;

    BOOST_DESCRIBE_CLASS(FilmClip, (Asset), (), (), ())
};

}  // namespace platform
