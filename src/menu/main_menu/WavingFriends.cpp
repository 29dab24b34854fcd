#include "menu/main_menu/WavingFriends.h"

PLATFORM_REGISTER(Varrow::Tindle::UI::MainMenu::WavingFriends)

namespace Varrow::Tindle::UI::MainMenu {

Routine WavingFriends::Greet() {
    for (const auto& each : _friends) {
        co_await Delay(0.25);
        each->SetTrigger("Wave");
    }
    while (!_friends.empty() && !_moves.empty()) {
        co_await Delay(_pause);
        Random& random = The<Random>();
        _friends[size_t(random.Whole(0, int(_friends.size())))]->SetTrigger(
            _moves[size_t(random.Whole(0, int(_moves.size())))]);
    }
}

}  // namespace Varrow::Tindle::UI::MainMenu
