#pragma once

#include "backend/configs/Config.h"
#include "backend/configs/ConfigLoader.h"
#include "platform/services/Container.h"

namespace Olm_Core::EnvCore::Configs::ConfigsBindingExtensions {

template <class TConfig, class TLoader>
Binder<TLoader> BindConfigLoader(Container& container) {
    return container.Bind<TLoader, TLoader, ConfigLoader<TConfig>>();
}

// A section for whoever asks, fed by every loader that the binding's condition admits.
template <class TSource, class TTarget>
Binder<Config<TSource, TTarget>> BindConfigProvider(Container& container,
                                                    typename Config<TSource, TTarget>::Mapper mapper) {
    return container.Bind<Config<TSource, TTarget>, IConfigProvider<TTarget>, IConfigConsumer<TSource>>()
        .With(std::move(mapper));
}

}  // namespace Olm_Core::EnvCore::Configs::ConfigsBindingExtensions
