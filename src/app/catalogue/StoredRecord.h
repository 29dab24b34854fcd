#pragma once

#include <optional>

#include "core/storage/ILocalStorageService.h"

namespace Varrow::Tindle::Activities {

// None when nothing is stored, and when it no longer reads: history is no reason not to play.
template <class T>
std::optional<T> FindStored(Olm_Core::LocalStorage::ILocalStorageService& storage, const std::string& key) {
    try {
        return storage.Load<std::optional<T>>(key);
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("What is stored as {} does not read: {}", key, error.what()));
        return std::nullopt;
    }
}

}  // namespace Varrow::Tindle::Activities
