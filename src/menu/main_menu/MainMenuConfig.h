/*
 * Holds the data the menu is built from: its categories, their layouts and pictures, the music and
 * the spoken lines. The strip and the views below it read the same category entries, and the
 * category tag ties them to each other, to the catalogues and to the voice lines. The code reads
 * the asset through const getters that return references, so nothing is copied and the asset must
 * outlive their use.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/catalogue/Catalogues.h"
#include "platform/drawing/Sprite.h"
#include "platform/scenes/Template.h"
#include "presentation/audio/AudioData.h"

namespace Varrow::Tindle::UI::MainMenu {

// A category: its tag, how its activities are laid out, and its picture in the strip.
struct MainMenuCategoryViewData {
    // Compared as exact text, so a difference in capitals is enough to lose the match.
    std::string categoryTag;
    // Copied for the category; it has to contain a MainMenuCategoryView, which is looked up in the
    // copy and used at once.
    std::shared_ptr<Template> view;
    std::shared_ptr<Sprite> iconSprite;

    BOOST_DESCRIBE_CLASS(MainMenuCategoryViewData, (), (categoryTag, view, iconSprite), (), ())
};

// What is said when a category is picked.
struct ThemeAudioPair {
    // The search takes the first pair with the tag, so a second pair for it would never be heard.
    std::string categoryTag;
    // May be empty; the category then opens with just the click.
    Olm_Core::Audio::LocalizedAudioData audioData;

    BOOST_DESCRIBE_CLASS(ThemeAudioPair, (), (categoryTag, audioData), (), ())
};

class MainMenuConfig : public DataAsset {
public:
    using ActivityCatalogue = Olm_Core::EnvCore::Activities::Catalogues::ActivityCatalogue;
    using IActivityCatalogue = Olm_Core::EnvCore::Activities::Catalogues::IActivityCatalogue;

    const MainMenuCategoryViewData& FeaturedCategoryViewData() const { return _featuredCategoryViewData; }
    const MainMenuCategoryViewData& RecentlyPlayedCategoryViewData() const {
        return _recentlyPlayedCategoryViewData;
    }
    const std::vector<MainMenuCategoryViewData>& CategoriesViewData() const { return _categoriesViewData; }

    // For when the remote configuration names no featured activities that there are.
    const IActivityCatalogue& FeaturedCategoryCatalogue() const { return *_featuredCategoryCatalogue; }

    const std::vector<Olm_Core::Audio::AudioData>& MainMenuMusics() const { return _mainMenuMusics; }
    const std::vector<Olm_Core::Audio::LocalizedAudioData>& OpeningAudioDatas() const {
        return _openingAudioDatas;
    }
    const std::vector<ThemeAudioPair>& OnThemeClickAudioDatas() const { return _onThemeClickAudioDatas; }

    // Their places among the others.
    size_t FeaturedCategoryIndex() const { return _featuredCategoryIndex; }
    // Used for both the strip and the views, so that the two stay in step. With 1 the category
    // comes second, right after the featured one; a number beyond the end puts it last.
    size_t RecentlyPlayedCategoryIndex() const { return _recentlyPlayedCategoryIndex; }

private:
    MainMenuCategoryViewData _featuredCategoryViewData;
    MainMenuCategoryViewData _recentlyPlayedCategoryViewData;
    // The featured and recently played categories have their own fields and are added from there;
    // listing one here as well would show it twice.
    std::vector<MainMenuCategoryViewData> _categoriesViewData;
    // Must be set, as its getter dereferences the pointer.
    std::shared_ptr<ActivityCatalogue> _featuredCategoryCatalogue;
    std::vector<Olm_Core::Audio::AudioData> _mainMenuMusics;
    std::vector<Olm_Core::Audio::LocalizedAudioData> _openingAudioDatas;
    std::vector<ThemeAudioPair> _onThemeClickAudioDatas;
    uint32_t _featuredCategoryIndex = 0;
    // Left at 0, it puts the category before the featured one.
    uint32_t _recentlyPlayedCategoryIndex = 0;

    BOOST_DESCRIBE_CLASS(MainMenuConfig, (DataAsset), (), (),
                         (_featuredCategoryViewData, _recentlyPlayedCategoryViewData, _categoriesViewData,
                          _featuredCategoryCatalogue, _mainMenuMusics, _openingAudioDatas,
                          _onThemeClickAudioDatas, _featuredCategoryIndex, _recentlyPlayedCategoryIndex))
};

}  // namespace Varrow::Tindle::UI::MainMenu
