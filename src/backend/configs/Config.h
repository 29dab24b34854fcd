/*
 * Turns a stream of whole documents into one section that others can read, await or listen to. A
 * loader calls Consume, the mapper picks the section, and the result replaces `current`.
 */
#pragma once

#include <functional>

#include "backend/configs/IConfigProvider.h"

namespace Olm_Core::EnvCore::Configs {

// Picks one section out of every new document, and hands it out.
template <class TSource, class TTarget>
class Config : public IConfigConsumer<TSource>, public IConfigProvider<TTarget> {
public:
    using Section = std::shared_ptr<const TTarget>;
    using Mapper = std::function<Section(const std::shared_ptr<const TSource>&)>;

    explicit Config(Mapper mapper) : _mapper(std::move(mapper)) {}

    void Consume(std::shared_ptr<const TSource> config) override {
        // Set before anyone is told, so that whoever wakes up reads the new section. A document
        // without the section sets none, and listeners are told that too.
        current = _mapper(config);
        if (current) _completionSource.Complete();
        updated.Raise(current);
    }

    Section Current() const override { return current; }
    Listeners<Section> OnUpdated() override { return Listeners(updated); }
    Task<> WaitUntilInitialized() override { return current ? Task<>() : _completionSource.Result(); }

private:
    Section current;
    Signal<Section> updated;
    Mapper _mapper;
    CompletionSource<> _completionSource;
};

}  // namespace Olm_Core::EnvCore::Configs
