/*
 * Sorts addresses by their scheme: market starts the store review, while http, https and mailto
 * are raised to the listeners and then handed to SDL. The rest end in a warning that names the
 * scheme but not the address.
 */
#include "platform/device/Opener.h"

#include <SDL.h>
#include <fmt/format.h>

#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "platform/device/StoreReview.h"
#include "platform/runtime/Runtime.h"

namespace platform {

static std::string SchemeOf(const std::string& address) {
    const size_t colon = address.find(':');
    return colon == address.npos ? "" : LowerCase(address.substr(0, colon));
}

bool Opener::CanOpen(const std::string& address) {
    const std::string scheme = SchemeOf(address);
    return scheme == "http" || scheme == "https" || scheme == "mailto";
}

void Opener::Open(const std::string& address) {
    if (SchemeOf(address) == "market") return Detach(The<StoreReview>().Run());
    if (!CanOpen(address))
        return Log::Warning(fmt::format("An address of the kind '{}' is not opened.", SchemeOf(address)));
    opened.Raise(address);
    if (The<Clock>().IsByHand()) return;
    // It hands the address to the desktop's opener as an argument; no shell reads it.
    if (SDL_OpenURL(address.c_str()) != 0)
        Log::Warning(fmt::format("The desktop opens no address: {}", SDL_GetError()));
}

}  // namespace platform
