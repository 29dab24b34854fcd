#pragma once

#include <memory>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "platform/base/Ref.h"

namespace platform {

// What somebody asks a container for.
struct Contract {
    const std::type_info* type;
    bool isInterface;
};

// Interfaces are abstract classes without a description; a class that answers for its interfaces answers for
// these.
template <class T>
constexpr bool isInterface =
    std::is_abstract_v<T> && !requires { boost_public_member_descriptor_fn(static_cast<T**>(nullptr)); };

template <class T>
const Contract& ContractOf() {
    using Plain = std::remove_const_t<T>;  // who only looks asks for the same thing
    static constexpr Contract contract = {&typeid(Plain), isInterface<Plain>};
    return contract;
}

// The asking side of a container.
class Services {
public:
    struct Found {
        std::shared_ptr<void> memory;
        void* object = nullptr;  // as the contract's type
        std::weak_ptr<const void> life;
        bool isForOne = false;  // made for this requester alone, and not kept by the container
    };

    virtual ~Services() = default;
    virtual Found Find(const Contract& contract) = 0;  // without an object when there is none
    virtual std::vector<Found> FindAll(const Contract& contract) = 0;

    template <class T>
    static Ref<T> AsRef(const Found& found) {
        return Ref<T>(static_cast<T*>(found.object), found.life);
    }
    template <class T>
    static std::shared_ptr<T> AsShared(const Found& found) {
        return std::shared_ptr<T>(found.memory, static_cast<T*>(found.object));
    }
};

}  // namespace platform
