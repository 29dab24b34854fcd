#include "platform/services/Container.h"

#include <algorithm>

#include <fmt/format.h>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/description/Registry.h"
#include "platform/objects/World.h"
#include "platform/services/Installer.h"

namespace platform {

// A requester at work: what it finds, it finds for its present member.
class Container::Asking : public Services {
public:
    Asking(Container& container, const std::type_info& requester) : request{&requester, {}, &container} {}

    Found Find(const Contract& contract) override {
        if (request.member.empty() || isParameter) request.member = SimpleName(TypeName(*contract.type));
        const Found found = request.container->Find(contract, request);
        if (!found.object) missing = contract.type;
        return found;
    }
    std::vector<Found> FindAll(const Contract& contract) override {
        return request.container->FindAll(contract, request);
    }

    Request request;
    bool isParameter = true;  // has no name of its own; its type's stands for it
    const std::type_info* missing = nullptr;
};

Container::Container(std::string name, Container* parent) : name(std::move(name)), parent(parent) {}

Container::~Container() { Close(); }

std::unique_ptr<Services> Container::AskFor(const std::type_info& requester) {
    return std::make_unique<Asking>(*this, requester);
}

void Container::AddRegistered(const Type& type, const std::type_info& contract) {
    if (type.IsAbstract()) throw ArgumentError(type.name + " is abstract and cannot be bound.");
    answers.clear();
    Binding& binding = *bindings.emplace_back(std::make_unique<Binding>());
    binding.type = type.info;
    binding.throwAs = type.throwAs;
    binding.contracts = {&contract};
    binding.make = [this, &type](const Request&) -> Services::Found {
        const std::shared_ptr<void> object = type.make();
        Inject(object.get(), type);
        return {object, object.get(), object};
    };
}

static void* Cast(Binding& binding, const Contract& contract, void* object) {
    if (*contract.type == *binding.type) return object;
    for (const auto& [type, offset] : binding.offsets)
        if (*type == *contract.type) return static_cast<std::byte*>(object) + offset;
    void* const part = contract.cast(binding.throwAs, object);
    if (part)
        binding.offsets.emplace_back(contract.type,
                                     static_cast<std::byte*>(part) - static_cast<std::byte*>(object));
    return part;
}

std::vector<Binding*>& Container::AnswersFor(const Contract& contract) {
    const auto [entry, isNew] = answers.try_emplace(*contract.type);
    if (!isNew) return entry->second;
    for (const auto& binding : bindings) {
        const bool isNamed =
            std::ranges::any_of(binding->contracts, [&](auto* type) { return *type == *contract.type; });
        // Any address will do to ask whether the type has such an interface.
        const bool isInterface = !isNamed && binding->answersForInterfaces && contract.isInterface &&
                                 contract.cast(binding->throwAs, binding.get());
        if (isNamed || isInterface) entry->second.push_back(binding.get());
    }
    return entry->second;
}

Services::Found Container::Find(const Contract& contract, const Request& request) {
    Binding* usual = nullptr;
    for (Binding* const answer : AnswersFor(contract)) {
        const auto& condition = answer->condition;
        if (condition && request.requester && condition(request)) return Take(*answer, contract, request);
        if (condition) continue;
        if (usual)
            throw StateError(fmt::format("{} has several answers for {}: {} and {}.", name,
                                         TypeName(*contract.type), TypeName(*usual->type),
                                         TypeName(*answer->type)));
        usual = answer;
    }
    if (usual) return Take(*usual, contract, request);
    Container* const above = Parent();
    return above ? above->Find(contract, request) : Services::Found();
}

Services::Found Container::Get(const Contract& contract, const Request& request) {
    Services::Found found = Find(contract, request);
    if (!found.object) throw ArgumentError(fmt::format("{} knows no {}.", name, TypeName(*contract.type)));
    return found;
}

std::vector<Services::Found> Container::FindAll(const Contract& contract, const Request& request) {
    std::vector<Services::Found> all;
    if (Container* const above = Parent()) all = above->FindAll(contract, request);
    for (Binding* const answer : std::vector(AnswersFor(contract))) {
        const auto& condition = answer->condition;
        if (!condition || (request.requester && condition(request)))
            all.push_back(Take(*answer, contract, request));
    }
    return all;
}

Services::Found Container::Take(Binding& binding, const Contract& contract, const Request& request) {
    Services::Found found = Make(binding, request);
    if (found.object) found.object = Cast(binding, contract, found.object);
    return found;
}

Services::Found Container::Make(Binding& binding, const Request& request) {
    if (binding.life != Binding::Life::Each && binding.single.object) return binding.single;
    if (!binding.make)
        throw StateError(fmt::format("{} is bound, but not how it is made.", TypeName(*binding.type)));

    static std::vector<const Binding*> underWay;
    if (binding.isBeingMade) {
        std::string chain;
        for (const Binding* step : underWay) chain += TypeName(*step->type) + " → ";
        throw StateError(
            fmt::format("These need each other to be made: {}{}", chain, TypeName(*binding.type)));
    }
    binding.isBeingMade = true;
    underWay.push_back(&binding);
    const std::shared_ptr<void> done(nullptr, [&](void*) {
        binding.isBeingMade = false;
        underWay.pop_back();
    });

    const Services::Found found = binding.make(request);
    if (found.object && found.memory && known.insert(found.object).second) made.push_back({found, &binding});
    if (binding.life != Binding::Life::Each) binding.single = found;
    return found;
}

void Container::Inject(Component& component) {
    if (auto* installer = dynamic_cast<Installer*>(&component); installer && installer->IsInstalled()) return;
    if (const Type* const type = component.Kind().FindType()) Inject(dynamic_cast<void*>(&component), *type);
}

void Container::InjectBelow(SceneObject& object) {
    for (const Ref<Component>& component : object.FindAllBelow<Component>(Inactive::Included))
        Inject(*component);
}

void Container::InjectObject(void* object, const std::type_info& info) {
    if (const Type* const type = Registry::Find(info)) Inject(object, *type);
}

void Container::Inject(void* object, const Type& type) {
    Asking services(*this, *type.info);
    std::vector<std::string> missing;

    services.isParameter = false;
    for (const Member& member : type.members) {
        if (member.injection == Member::Injection::None) continue;
        services.request.member = member.name;
        member.Change(object, [&](void* value) {
            if (!member.form->inject(value, services) && member.injection == Member::Injection::Required)
                missing.push_back(fmt::format(
                    "{} for {}", TypeName(services.missing ? *services.missing : *member.form->type),
                    member.name));
        });
    }

    services.isParameter = true;
    for (auto method = type.methods.rbegin(); method != type.methods.rend(); ++method) {
        if (!method->isInjection) continue;
        std::vector<std::shared_ptr<void>> values;
        std::vector<void*> arguments;
        const size_t missingBefore = missing.size();
        for (const ValueForm* parameter : method->parameters) {
            values.push_back(parameter->make());
            arguments.push_back(values.back().get());
            if (!parameter->inject(arguments.back(), services))
                missing.push_back(fmt::format(
                    "{} for {}", TypeName(services.missing ? *services.missing : *parameter->type),
                    method->name));
        }
        if (missing.size() == missingBefore) method->Call(object, arguments);
    }
    if (!missing.empty())
        throw ArgumentError(
            fmt::format("{} needs what {} does not know: {}", type.name, name, fmt::join(missing, ", ")));
}

Ref<SceneObject> Container::Copy(const SceneObject& original, Placing placing) {
    placing.injector = this;
    return The<World>().Copy(original, placing);
}

void Container::Finish() {
    for (const auto& inject : std::exchange(queued, {})) {
        try {
            inject();
        } catch (...) {
            Log::CurrentException(name);
        }
    }

    for (size_t i = 0; i < bindings.size(); ++i) {
        Binding& binding = *bindings[i];
        if (binding.life != Binding::Life::Eager) continue;
        try {
            Make(binding, {.container = this});
        } catch (...) {
            Log::CurrentException(fmt::format("{}: {}", name, TypeName(*binding.type)));
        }
    }

    for (size_t i = 0; i < bindings.size(); ++i) {
        Binding& binding = *bindings[i];
        if (!ContractOf<Initialisable>().cast(binding.throwAs, &binding)) continue;
        try {
            const Services::Found found = Make(binding, {.container = this});
            if (!found.object) continue;
            static_cast<Initialisable*>(Cast(binding, ContractOf<Initialisable>(), found.object))
                ->Initialise();
        } catch (...) {
            Log::CurrentException(fmt::format("{}: {}", name, TypeName(*binding.type)));
        }
    }
}

template <class T>
static T* As(const Binding& binding, void* object) {
    return static_cast<T*>(ContractOf<T>().cast(binding.throwAs, object));
}

void Container::End(const Made& service) {
    try {
        if (auto* const disposable = As<Disposable>(*service.binding, service.object.object))
            disposable->Dispose();
    } catch (...) {
        Log::CurrentException(name);
    }
    if (auto* const component = As<Component>(*service.binding, service.object.object)) {
        // Its destroy step still finds the services that it was given.
        const auto home = std::ranges::find_if(madeObjects, [&](const Ref<SceneObject>& object) {
            return object && component->Object().IsBelow(*object);
        });
        if (home != madeObjects.end()) The<World>().DestroyAtOnce(**home);
    } else if (auto* const living = As<Living>(*service.binding, service.object.object)) {
        living->EndLife();
    }
}

void Container::Close() {
    if (isClosed) return;
    isClosed = true;
    while (!made.empty()) {
        const Made last = std::move(made.back());
        made.pop_back();
        if (last.binding->isOwned && !last.object.life.expired()) End(last);
        last.binding->single = {};  // its memory goes before that of the services it uses
    }
    for (const Ref<SceneObject>& object : std::exchange(madeObjects, {}))
        if (object) object->Destroy();
    bindings.clear();
    answers.clear();
    EndLife();
}

}  // namespace platform
