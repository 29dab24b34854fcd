#pragma once

#include "backend/configs/Config.h"
#include "backend/configs/ConfigLoader.h"
#include "platform/containers/Container.h"

namespace Olm_Core::EnvCore::Configs::ConfigsBindingExtensions {

template <class TConfig, class TLoader>
platform::Binder<TLoader> BindConfigLoader(platform::Container& container) {
    return container.Bind<TLoader, TLoader, ConfigLoader<TConfig>>();
}

// A section for whoever asks, fed by every loader that the binding's condition admits.
template <class TSource, class TTarget>
platform::Binder<Config<TSource, TTarget>> BindConfigProvider(
    platform::Container& container, typename Config<TSource, TTarget>::Mapper mapper) {
    return container.Bind<Config<TSource, TTarget>, IConfigProvider<TTarget>, IConfigConsumer<TSource>>()
        .With(std::move(mapper));
}

}  // namespace Olm_Core::EnvCore::Configs::ConfigsBindingExtensions
