#pragma once

#include <functional>
#include <memory>
#include <string>
#include <tuple>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "platform/base/Text.h"
#include "platform/objects/World.h"
#include "platform/runtime/Runtime.h"
#include "platform/services/Construction.h"

namespace platform {

class Container;

// A service that wants to know when everything is bound.
class Initialisable {
public:
    virtual ~Initialisable() = default;
    virtual void Initialise() = 0;
};

// A service that has something to give back when its container ends.
class Disposable {
public:
    virtual ~Disposable() = default;
    virtual void Dispose() = 0;
};

// Who asks, and for which of his members; both unknown when code resolves by itself.
struct Request {
    const std::type_info* requester = nullptr;
    std::string member;
    Container* container = nullptr;

    std::string RequesterName() const { return requester ? TypeName(*requester) : std::string(); }
};

// One entry of a container: what it answers for, and how its object comes to be.
struct Binding {
    enum class Life { Single, Eager, Each };

    const std::type_info* type = nullptr;
    std::vector<const std::type_info*> contracts;
    bool answersForInterfaces = false;
    Life life = Life::Single;
    std::function<Services::Found(const Request&)> make;
    std::function<bool(const Request&)> condition;
    Arguments arguments;
    bool isOwned = true;  // told to dispose at the end

    Services::Found single;
    bool isBeingMade = false;

    // How far into the object each contract lies that was asked for.
    std::vector<std::pair<const std::type_info*, ptrdiff_t>> offsets;
};

// Says how a bound type is made. Without another word there is one, made on first use.
template <class T>
class Binder {
public:
    Binder(Container& container, Binding& binding) : container(&container), binding(&binding) {}

    Binder& Eager() { return Set(Binding::Life::Eager); }
    Binder& Each() { return Set(Binding::Life::Each); }  // a new one for each injection

    // Arguments for the constructor, found by their types.
    template <class... A>
    Binder& With(A... arguments) {
        (binding->arguments.Add(std::move(arguments)), ...);
        return *this;
    }

    // Found only by requesters that fit.
    Binder& When(std::function<bool(const Request&)> condition) {
        binding->condition = std::move(condition);
        return *this;
    }
    template <class Requester>
    Binder& WhenInjectedInto() {
        return When([](const Request& request) {
            return request.requester && *request.requester == typeid(Requester);
        });
    }

    // A ready instance; it is not this container's to dispose of.
    Binder& Instance(Ref<T> instance);
    Binder& Instance(std::shared_ptr<T> instance);

    // Asked at each resolution, for a shared pointer or a `Ref`.
    template <std::invocable<const Request&> Function>
    Binder& From(Function function);

    // A new component on a new object that stays across scenes, or the component of a template's copy.
    Binder& OnNewObject(std::string name);
    Binder& OnCopyOf(const SceneObject& original, SceneObject* parent = nullptr);

private:
    Binder& Set(Binding::Life life) {
        binding->life = life;
        return *this;
    }
    Container* container;
    Binding* binding;
};

// Services by their types. A child asks its parent for what it does not know. A binding answers for exactly
// the types that it names: a derived one never answers for its base.
class Container : public Injector {
public:
    explicit Container(std::string name, Container* parent = nullptr);
    ~Container() override;

    const std::string& Name() const { return name; }
    Container* Parent() const { return parent.Get(); }

    // As itself, or as the contracts named.
    template <class T, class... Contracts>
    Binder<T> Bind() {
        Binding& binding = Add<T>();
        if constexpr (sizeof...(Contracts) == 0)
            binding.contracts = {&typeid(T)};
        else
            binding.contracts = {&typeid(Contracts)...};
        return {*this, binding};
    }
    template <class T>
    Binder<T> BindInterfaces() {
        Binding& binding = Add<T>();
        binding.answersForInterfaces = true;
        return {*this, binding};
    }
    template <class T>
    Binder<T> BindInterfacesAndSelf() {
        Binder<T> binder = BindInterfaces<T>();
        bindings.back()->contracts = {&typeid(T)};
        return binder;
    }

    // A type from the registry: one for whoever asks for T, or as itself, a new one for each injection.
    template <class T>
    void BindRegistered(const Type& type) {
        AddRegistered(type, typeid(T), Binding::Life::Single);
    }
    void BindRegistered(const Type& type) { AddRegistered(type, *type.info, Binding::Life::Each); }

    // What is made anew for such a request stays to the container's end, as nobody is known to need it.
    template <class T>
    Ref<T> Resolve() {
        return Services::AsRef<T>(Keep(Get(ContractOf<T>(), {.container = this})));
    }
    template <class T>
    Ref<T> Find() {
        return Services::AsRef<T>(Keep(Find(ContractOf<T>(), {.container = this})));
    }

    // A new T of the caller's own, with some arguments given and the others from here.
    template <class T, class... A>
    std::shared_ptr<T> Create(A... given) {
        Arguments arguments;
        (arguments.Add(std::move(given)), ...);
        return Construct<T>(arguments);
    }

    // Fills the injected members and calls the injection methods; may be repeated. All that is missing is
    // told at once.
    void Inject(Component& component) override;
    void InjectBelow(SceneObject& object);
    template <class T>
    void Inject(T& object) {
        if constexpr (std::is_polymorphic_v<T>)
            InjectObject(dynamic_cast<void*>(&object), typeid(object), kept);
        else
            InjectObject(&object, typeid(T), kept);
    }

    // A copy that gets its services here, before it wakes.
    Ref<SceneObject> Copy(const SceneObject& original, Placing placing = {});
    template <class T>
        requires std::derived_from<T, Component>
    Ref<T> Copy(const T& original, const Placing& placing = {}) {
        return Copy(original.Object(), placing)->template Find<T>();
    }

    // Once all installers have run, before any eager service is made.
    template <class T>
    void QueueForInjection(std::shared_ptr<T> object) {
        queued.push_back([this, object = std::move(object)] { Inject(*object); });
    }

    // All is bound: queued objects, eager services, start-up initialisers, in this order.
    void Finish();

    // Disposes of the services, the last made first, and of the objects made for them.
    void Close();

private:
    template <class T>
    friend class Binder;
    class Asking;

    template <class T>
    Binding& Add() {
        answers.clear();
        Binding& binding = *bindings.emplace_back(std::make_unique<Binding>());
        binding.type = &typeid(T);
        if constexpr (!std::is_abstract_v<T> && !std::is_base_of_v<Component, T>)
            binding.make = [this, &binding](const Request&) {
                return FoundOf(Construct<T>(binding.arguments));
            };
        return binding;
    }
    void AddRegistered(const Type& type, const std::type_info& contract, Binding::Life life);

    // What was made for one object alone, and goes with it.
    using Belongings = std::vector<std::shared_ptr<void>>;

    template <class T>
    std::shared_ptr<T> Construct(const Arguments& arguments) {
        const auto belongings = std::make_shared<Belongings>();
        const std::unique_ptr<Services> services = AskFor(typeid(T), *belongings);
        std::shared_ptr<T> made(platform::Construct<T>(*services, arguments).release(),
                                [belongings](T* object) {
                                    delete object;
                                    belongings->clear();
                                });
        InjectObject(made.get(), typeid(T), *belongings);
        return made;
    }
    template <class T>
    static Services::Found FoundOf(std::shared_ptr<T> held) {
        const Ref<T> ref(held);
        return {held, held.get(), ref.Life()};
    }
    template <class T>
    static Services::Found FoundOf(const Ref<T>& ref) {
        return {nullptr, ref.Get(), ref.Life()};
    }

    std::unique_ptr<Services> AskFor(const std::type_info& requester, Belongings& belongings);
    void InjectObject(void* object, const std::type_info& type, Belongings& belongings);
    void Inject(void* object, const Type& type, Belongings& belongings);
    Services::Found Keep(Services::Found found);

    std::vector<Binding*>& AnswersFor(const Contract& contract);

    Services::Found Find(const Contract& contract, const Request& request);
    Services::Found Get(const Contract& contract, const Request& request);
    std::vector<Services::Found> FindAll(const Contract& contract, const Request& request);
    Services::Found Take(Binding& binding, const Contract& contract, const Request& request);
    Services::Found Make(Binding& binding, const Request& request);

    std::string name;
    Ref<Container> parent;
    std::vector<std::unique_ptr<Binding>> bindings;
    std::unordered_map<std::type_index, std::vector<Binding*>> answers;

    // Holds what was made here, and ends it when nobody needs it any more, or with the container.
    struct Made {
        Container* container;
        Binding* binding;
        Services::Found object;
        bool isEnded;
        ~Made() {
            if (!isEnded) container->End(*this);
        }
    };
    Services::Found Hold(Binding& binding, Services::Found found);
    void End(Made& service);

    std::vector<std::weak_ptr<Made>> made;
    Belongings kept;  // of those who have no place for them
    std::vector<Ref<SceneObject>> madeObjects;
    std::vector<std::function<void()>> queued;
    bool isClosed = false;
};

template <class T>
Binder<T>& Binder<T>::Instance(Ref<T> instance) {
    binding->isOwned = false;
    binding->make = [instance](const Request&) -> Services::Found {
        return {nullptr, instance.Get(), instance.Life()};
    };
    if constexpr (std::is_base_of_v<Living, T>)
        if (instance)
            binding->make = [instance,
                             memory = instance->shared_from_this()](const Request&) -> Services::Found {
                return {memory, instance.Get(), instance.Life()};
            };
    return *this;
}

template <class T>
Binder<T>& Binder<T>::Instance(std::shared_ptr<T> instance) {
    binding->isOwned = false;
    binding->make = [instance](const Request&) { return Container::FoundOf(instance); };
    return *this;
}

template <class T>
template <std::invocable<const Request&> Function>
Binder<T>& Binder<T>::From(Function function) {
    binding->isOwned = false;
    binding->make = [function](const Request& request) {
        using Given = std::invoke_result_t<Function, const Request&>;
        if constexpr (std::is_convertible_v<Given, std::shared_ptr<T>>)
            return Container::FoundOf(std::shared_ptr<T>(function(request)));
        else
            return Container::FoundOf(Ref<T>(function(request)));
    };
    return Set(Binding::Life::Each);
}

template <class T>
Binder<T>& Binder<T>::OnNewObject(std::string name) {
    binding->make = [owner = container, name](const Request&) -> Services::Found {
        World& world = The<World>();
        const Ref<SceneObject> object = world.Make(name, {.scene = &world.KeptObjects(), .injector = owner});
        owner->madeObjects.push_back(object);
        const Ref<T> component = object->AddComponent<T>();
        return {component->shared_from_this(), component.Get(), component.Life()};
    };
    return *this;
}

template <class T>
Binder<T>& Binder<T>::OnCopyOf(const SceneObject& original, SceneObject* parent) {
    const auto kept = std::static_pointer_cast<const SceneObject>(original.shared_from_this());
    binding->make = [owner = container, kept,
                     parent = Ref<SceneObject>(parent)](const Request&) -> Services::Found {
        const Ref<SceneObject> object =
            owner->Copy(*kept, {.parent = parent.Get(), .scene = &The<World>().KeptObjects()});
        owner->madeObjects.push_back(object);
        const Ref<T> component = object->FindBelow<T>(Inactive::Included);
        return {component->shared_from_this(), component.Get(), component.Life()};
    };
    return *this;
}

}  // namespace platform
