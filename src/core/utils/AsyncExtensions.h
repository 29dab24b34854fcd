#pragma once

#include "platform/tasks/Task.h"

namespace Olm_Core::Utils::AsyncExtensions {

// A source of the caller's own that is cancelled along with another one.
inline platform::CancellationSource CreateLinkedSource(const platform::CancellationToken& sourceToken) {
    return platform::CancellationSource({sourceToken});
}
inline platform::CancellationSource CreateLinkedSource(const platform::CancellationSource& source) {
    return CreateLinkedSource(source.Token());
}

// The same completion source, which from now on is cancelled with the token, unless it is done by then.
template <class T>
platform::CompletionSource<T> WithCancellation(platform::CompletionSource<T> source,
                                               const platform::CancellationToken& cancellationToken) {
    source.CancelWith(cancellationToken);
    return source;
}

}  // namespace Olm_Core::Utils::AsyncExtensions
