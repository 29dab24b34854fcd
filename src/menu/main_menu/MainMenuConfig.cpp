/*
 * Registers the menu's configuration asset with the platform under its class name.
 */
#include "menu/main_menu/MainMenuConfig.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::MainMenuConfig)
