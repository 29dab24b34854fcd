#pragma once

#include "platform/tasks/Task.h"

namespace Olm_Core::Utils::AsyncExtensions {

// A source of the caller's own that is cancelled along with another one.
inline CancellationSource CreateLinkedSource(const CancellationToken& sourceToken) {
    return CancellationSource({sourceToken});
}
inline CancellationSource CreateLinkedSource(const CancellationSource& source) {
    return CreateLinkedSource(source.Token());
}

// The same completion source, which from now on is cancelled with the token, unless it is done by then.
template <class T>
CompletionSource<T> WithCancellation(CompletionSource<T> source, const CancellationToken& cancellationToken) {
    source.CancelWith(cancellationToken);
    return source;
}

}  // namespace Olm_Core::Utils::AsyncExtensions
