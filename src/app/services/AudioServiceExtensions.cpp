/*
 * Waits until a sound has loaded and then for its clip's length; without a token or a clip there
 * is no such delay.
 */
#include "app/services/AudioServiceExtensions.h"

namespace Varrow::Tindle::Utils::AudioServiceExtensions {

Task<AudioPlayTokenPointer> WaitForClip(AudioPlayTokenPointer token, CancellationToken cancellationToken) {
    while (token && token->IsLoading()) co_await NextFrame(cancellationToken);
    const auto clip = token ? token->audioSource.Clip() : nullptr;
    if (clip) co_await Delay(clip->Length(), cancellationToken);
    co_return token;
}

}  // namespace Varrow::Tindle::Utils::AudioServiceExtensions
