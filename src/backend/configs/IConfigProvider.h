#pragma once

#include <memory>

#include "platform/base/Signal.h"
#include "platform/tasks/Task.h"

namespace Olm_Core::EnvCore::Configs {

// Takes each new configuration document.
template <class T>
class IConfigConsumer {
public:
    virtual ~IConfigConsumer() = default;
    virtual void Consume(std::shared_ptr<const T> config) = 0;
};

// One section of the configuration. Read it when you need it: a later document brings another.
template <class T>
class IConfigProvider {
public:
    virtual ~IConfigProvider() = default;
    virtual std::shared_ptr<const T> Current() const = 0;         // none without a document that has it
    virtual Listeners<std::shared_ptr<const T>> OnUpdated() = 0;  // by every document
    virtual Task<> WaitUntilInitialized() = 0;                    // until there is a section
};

// What the server wraps a document in.
template <class TConfig>
class IConfigModel {
public:
    virtual ~IConfigModel() = default;
    virtual std::shared_ptr<const TConfig> Data() const = 0;  // none when it is missing
};

}  // namespace Olm_Core::EnvCore::Configs
