#pragma once

#include "app/services/AudioAliases.h"

// The names by which the app's screens and activities ask for their music and sounds, by the audio
// configuration that holds them. What a configuration lacks stays silent.
namespace Varrow::Tindle::Audio::GameAudioAliases {

#define ALIAS(name) constexpr const char* name = #name

namespace RufusSandboxMusicConfig {
ALIAS(Audio_main_rufus_music);
}  // namespace RufusSandboxMusicConfig

namespace RufusPhysicsMusicConfig {
ALIAS(Audio_main_rufus_music);
}  // namespace RufusPhysicsMusicConfig

namespace RufusPhysicsSfxAudioConfig {
ALIAS(Audio_user_interface__alert__success__reward__bright__happy_twinkle_03_snd);
ALIAS(Audio_bone__cartoon__boing__ascend__jaw_harp__bounce_snd);
ALIAS(Audio_cartoon__boing__action_jump__boing__jaw_harp_snd59600);
ALIAS(Audio_cartoon__boing__jew_harp_02_snd53392);
ALIAS(Audio_cartoon__boing__spring_bounce__many_snd15396);
ALIAS(Audio_footsteps__human__grass__sneaker__fast_snd1045);
ALIAS(Audio_footsteps__human__grass__tall__movement_snd62073);
ALIAS(Audio_goose_movement);
ALIAS(Audio_hedgehog_cartoon__boing__ascend__jaw_harp__bounce_snd37640);
ALIAS(Audio_star_cartoon__boing__ascend__jaw_harp__bounce_snd37640);
ALIAS(Audio_triangle_cartoon__boing__ascend__jaw_harp__bounce_snd37640);
ALIAS(Audio_wheels_soundboard_vo_teo_yah);
}  // namespace RufusPhysicsSfxAudioConfig

namespace RufusColoring_Music {
ALIAS(Audio_main_rufus_music);
}  // namespace RufusColoring_Music

namespace Global_SFX {
using AudioAliases::Global_SFX::Audio_puzzle_piece_tray_return;
}  // namespace Global_SFX

namespace MainMenu_Music {
ALIAS(Audio_main_train_music);
ALIAS(Audio_music_activity_screen_bath);
ALIAS(Audio_music_activity_screen_beach);
ALIAS(Audio_music_activity_screen_rocket);
ALIAS(Audio_music_activity_screen_veg);
ALIAS(Audio_music_activity_screen_holiday);
ALIAS(Audio_music_activity_screen_farm);
ALIAS(Audio_main_rufus_music);
}  // namespace MainMenu_Music

namespace MainMenu_SFX {
using namespace AudioAliases::MainMenu_SFX;
ALIAS(Audio_MainMenu_Logo);
}  // namespace MainMenu_SFX

#undef ALIAS

}  // namespace Varrow::Tindle::Audio::GameAudioAliases
