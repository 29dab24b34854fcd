#pragma once

#include <string>

#include "platform/tasks/Task.h"

namespace platform {

// The store's prompt to rate the app: The<StoreReview>(). A desktop has no store, so that both steps only
// take a frame and a log line. The start option "--store-review=NAME" makes the store refuse with an error of
// this name.
class StoreReview {
public:
    // Whether the store agrees: the name of its error, or an empty text.
    Task<std::string> Request(CancellationToken token = {});

    // After it has agreed. Nobody learns whether the player has rated.
    Task<> Launch(CancellationToken token = {});

    // Both steps, if the store agrees.
    Task<> Run(CancellationToken token = {});
};

}  // namespace platform
