#pragma once

#include <vector>

#include "backend/configs/IConfigProvider.h"
#include "platform/tasks/Cancellation.h"

namespace Olm_Core::EnvCore::Configs {

// Brings a document to all consumers that the container gives this loader, in the order of their bindings.
template <class T>
class ConfigLoader : public Living {
public:
    using Consumers = std::vector<Ref<IConfigConsumer<T>>>;

    // The first error ends it: later consumers keep what they have.
    Task<> Fetch(CancellationToken token = {}) { HandOut(co_await LoadConfig(std::move(token))); }

protected:
    explicit ConfigLoader(Consumers consumers) : _consumers(std::move(consumers)) {}
    virtual Task<std::shared_ptr<const T>> LoadConfig(CancellationToken token) = 0;
    void HandOut(const std::shared_ptr<const T>& config) {
        for (const Ref<IConfigConsumer<T>>& consumer : _consumers) consumer->Consume(config);
    }

private:
    Consumers _consumers;
};

}  // namespace Olm_Core::EnvCore::Configs
