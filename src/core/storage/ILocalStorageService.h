#pragma once

#include <string>

#include "core/json/IDataSerializer.h"

namespace Olm_Core::LocalStorage {

// Keeps one JSON text for each key, on this device. Every change is on disk when the call returns.
//
// What may be missing is loaded as something that can be nothing: a `std::shared_ptr`, a `std::optional`, a
// list or a text. Anything else raises an error when its key is missing, and everything does when the stored
// text no longer reads as it.
class ILocalStorageService {
public:
    virtual ~ILocalStorageService() = default;

    template <Converter::HasJsonForm T>
    void Save(const std::string& path, const T& data) {
        Save(path, &data, FormOf<T>());
    }
    void Save(const std::string& path, const char* text) { Save(path, std::string(text)); }

    template <Converter::HasJsonForm T>
    T Load(const std::string& path) {
        T data{};
        return Load(path, &data, FormOf<T>()) ? std::move(data) : T{};
    }

    // Loading answers false where the default value shall stand, whatever has become of `data`.
    virtual void Save(const std::string& path, const void* data, const ValueForm& form) = 0;
    virtual bool Load(const std::string& path, void* data, const ValueForm& form) = 0;
    virtual void ClearAll(const std::string& path) = 0;
    virtual void Delete(const std::string& path) = 0;
};

}  // namespace Olm_Core::LocalStorage
