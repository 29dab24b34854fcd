/*
 * Decides after each failed load whether another try follows, and loads scenes by that rule.
 */
#include "menu/loading/AssetLoadRetryExtensions.h"

#include <cmath>

#include "menu/services/DebugLogger.h"

namespace Varrow::Tindle::AssetLoadRetryExtensions {

// LoadWithRetry calls this once for each failure. The first and second return true and the third
// false, which makes three tries in all.
bool Patience::Allows(const std::exception& error, const std::string& context) {
    ++failures;
    if (dynamic_cast<const ArgumentError*>(&error)) {
        DebugLogger::Error(fmt::format("Invalid argument when trying to load asset: {}", error.what()));
        // An invalid argument is tried again without a wait, and the stored delay stays as it was.
        seconds = 0;
        return failures < MaxRetries;
    }
    if (failures >= MaxRetries) {
        DebugLogger::Error(fmt::format("Failed to load asset from reference {}: {}", context, error.what()));
        return false;
    }
    const double backoff = std::pow(2, failures) * delay;
    const double jitter = backoff * The<Random>().Decimal() * 0.2;
    seconds = delay = std::min(backoff * jitter, MaxDelaySeconds);
    return true;
}

Task<SceneInstance> LoadSceneWithRetry(AssetReference reference) {
    // The key is copied into the lambda, which is called again for later tries, after this
    // function has returned.
    const std::string key = reference.RuntimeKey();
    return LoadWithRetry<SceneInstance>([key] { return The<KeyedAssets>().LoadScene(key); },
                                        reference.ToText());
}

}  // namespace Varrow::Tindle::AssetLoadRetryExtensions
