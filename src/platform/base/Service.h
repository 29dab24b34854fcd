#pragma once

#include "platform/base/Ref.h"

namespace platform {

// A service that its owner needs. As a described field it is filled before the owner wakes; a method that has
// one among its parameters is an injection method, called at the same time.
template <class T>
class Service : public Ref<T> {
public:
    using Ref<T>::Ref;
    Service(Ref<T> service) : Ref<T>(std::move(service)) {}
};

// One that its owner can do without: it reads as none where nobody provides it.
template <class T>
class OptionalService : public Ref<T> {
public:
    using Ref<T>::Ref;
    OptionalService(Ref<T> service) : Ref<T>(std::move(service)) {}
};

}  // namespace platform
