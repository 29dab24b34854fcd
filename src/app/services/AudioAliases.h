/*
 * Names the sound aliases as constants, so that a misspelt one fails to compile where a misspelt
 * string would not. In each entry the string equals the constant's own name, and the namespace
 * around it is not part of the string.
 */
#pragma once

// The sounds of the app's own screens, by their aliases.
namespace Varrow::Tindle::Audio::AudioAliases {

namespace Coloring_SFX {
constexpr const char* Audio_colour_select = "Audio_colour_select";
}

namespace Global_SFX {
constexpr const char* Audio_puzzle_piece_tray_return = "Audio_puzzle_piece_tray_return";
constexpr const char* Audio_button_click = "Audio_button_click";
}  // namespace Global_SFX

namespace MainMenu_SFX {
constexpr const char* Audio_VO_MainMenu_Opening_1 = "Audio_VO_MainMenu_Opening_1";
constexpr const char* Audio_VO_MainMenu_Opening_2 = "Audio_VO_MainMenu_Opening_2";
constexpr const char* Audio_VO_MainMenu_Opening_3 = "Audio_VO_MainMenu_Opening_3";
constexpr const char* Audio_VO_MainMenu_Opening_4 = "Audio_VO_MainMenu_Opening_4";
constexpr const char* Audio_MainMenu_Gift = "Audio_MainMenu_Gift";
constexpr const char* Audio_MainMenu_Settings = "Audio_MainMenu_Settings";
constexpr const char* Audio_MainMenu_Positive = "Audio_MainMenu_Positive";
constexpr const char* Audio_MainMenu_HorizontalScroll = "Audio_MainMenu_HorizontalScroll";
}  // namespace MainMenu_SFX

namespace MainMenu_VO {
// The greeting has a plain alias and two with de or es after the first underscore. Here vo is in
// small letters, unlike the VO of the openings above, so an alias built by hand must keep the
// case.
constexpr const char* Audio_vo_home_greeting = "Audio_vo_home_greeting";
constexpr const char* Audio_de_vo_home_greeting = "Audio_de_vo_home_greeting";
constexpr const char* Audio_es_vo_home_greeting = "Audio_es_vo_home_greeting";
}  // namespace MainMenu_VO

}  // namespace Varrow::Tindle::Audio::AudioAliases
