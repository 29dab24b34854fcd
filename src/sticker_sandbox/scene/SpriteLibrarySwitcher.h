#pragma once

#include "platform/motion/SpriteLibrary.h"

namespace Fenn::_2D::Sprites {

struct SpriteLibrarySwitchingData {
    std::string tag;
    std::shared_ptr<SpriteSet> asset;

    BOOST_DESCRIBE_CLASS(SpriteLibrarySwitchingData, (), (tag, asset), (), ())
};

// Dresses a character anew, by the name of a look.
class SpriteLibrarySwitcher : public Behaviour {
public:
    const std::string& CurrentTag() const { return _currentTag; }  // empty for its usual look
    void SwapLibraries(const std::string& tag);
    void Default();

    void OnStart() override;

private:
    Ref<SpriteLibrary> spriteLibrary;
    std::vector<SpriteLibrarySwitchingData> spriteLibraryAssets;
    std::shared_ptr<SpriteSet> defaultAsset;
    std::string _currentTag;

    BOOST_DESCRIBE_CLASS(SpriteLibrarySwitcher, (Behaviour), (SwapLibraries, Default), (),
                         (spriteLibrary, spriteLibraryAssets, defaultAsset))
};

}  // namespace Fenn::_2D::Sprites
