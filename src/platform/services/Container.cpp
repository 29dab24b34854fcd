/*
 * Answers requests for services, and makes, shares and ends the objects behind them. A request
 * goes from Find through AnswersFor, which picks the bindings for a type, to Take and Make, which
 * reuse or create the object; Hold then wraps a new one so that its end is noticed. Creating an
 * object usually leads back to Find through an Asking, which collects what was made for that
 * requester alone. Bindings come first, then Finish starts the services, and Close ends them in
 * reverse order of making. The lists `bindings`, `answers` and `made` are shared by all these
 * steps.
 */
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
    Asking(Container& container, const std::type_info& requester, Belongings& belongings)
        : request{&requester, {}, &container}, belongings(&belongings) {}

    Found Find(const Contract& contract) override {
        // Conditions look at the member's name, so a parameter goes by its type's simple name,
        // renewed at each request.
        if (request.member.empty() || isParameter) request.member = SimpleName(TypeName(*contract.type));
        const Found found = request.container->Find(contract, request);
        if (!found.object) missing = contract.type;
        // The requester now holds the only lasting reference; without this the new service would
        // end as soon as the caller drops the result.
        if (found.isForOne) belongings->push_back(found.memory);
        return found;
    }
    std::vector<Found> FindAll(const Contract& contract) override {
        const std::vector<Found> all = request.container->FindAll(contract, request);
        for (const Found& found : all)
            if (found.isForOne) belongings->push_back(found.memory);
        return all;
    }

    Request request;
    Belongings* belongings;
    bool isParameter = true;  // has no name of its own; its type's stands for it
    const std::type_info* missing = nullptr;
};

Container::Container(std::string name, Container* parent) : name(std::move(name)), parent(parent) {}

Container::~Container() { Close(); }

// The header's Construct works through this, as Asking is complete only here. The result points to
// `belongings`, which must outlive it.
std::unique_ptr<Services> Container::AskFor(const std::type_info& requester, Belongings& belongings) {
    return std::make_unique<Asking>(*this, requester, belongings);
}

Services::Found Container::Keep(Services::Found found) {
    if (found.isForOne) kept.push_back(found.memory);
    return found;
}

// The maker refers to `type` itself, not to a copy, so the type must outlive the binding.
void Container::AddRegistered(const Type& type, const std::type_info& contract, Binding::Life life) {
    if (type.IsAbstract()) throw ArgumentError(type.name + " is abstract and cannot be bound.");
    // Lists worked out earlier lack the new binding.
    answers.clear();
    Binding& binding = *bindings.emplace_back(std::make_unique<Binding>());
    binding.type = type.info;
    binding.contracts = {&contract};
    binding.life = life;
    binding.make = [this, &type](const Request&) -> Services::Found {
        const auto belongings = std::make_shared<Belongings>();
        std::shared_ptr<void> object = type.make();
        Inject(object.get(), type, *belongings);
        // This owner lets the object go before its belongings, so a destructor can still use the
        // services that were injected.
        const std::shared_ptr<void> whole(object.get(), [object, belongings](void*) mutable {
            object = nullptr;
            belongings->clear();
        });
        const Living* const living = type.As<Living>(object.get());
        return {whole, object.get(), living ? living->Life() : whole};
    };
}

// Turns the address of the bound object into that of the contract's part. If a base lies 8 bytes
// in, an object at 0x1000 gives 0x1008; the 8 is noted, and the next request adds it without a
// search. This holds because each binding has one fixed type.
static void* Cast(Binding& binding, const Contract& contract, void* object) {
    if (*contract.type == *binding.type) return object;
    for (const auto& [type, offset] : binding.offsets)
        if (*type == *contract.type) return static_cast<std::byte*>(object) + offset;
    void* const part = Upcast(object, *binding.type, *contract.type);
    if (part)
        binding.offsets.emplace_back(contract.type,
                                     static_cast<std::byte*>(part) - static_cast<std::byte*>(object));
    return part;
}

// Worked out once for each contract, in binding order; an empty list is remembered as well.
// Conditions are left to the callers, since they depend on the request. The reference is good only
// until the next binding clears `answers`.
std::vector<Binding*>& Container::AnswersFor(const Contract& contract) {
    const auto [entry, isNew] = answers.try_emplace(*contract.type);
    if (!isNew) return entry->second;
    for (const auto& binding : bindings) {
        const bool isNamed =
            std::ranges::any_of(binding->contracts, [&](auto* type) { return *type == *contract.type; });
        const bool isInterface = !isNamed && binding->answersForInterfaces && contract.isInterface &&
                                 HasBase(*binding->type, *contract.type);
        if (isNamed || isInterface) entry->second.push_back(binding.get());
    }
    return entry->second;
}

// The first binding whose condition fits wins at once, even over an unconditional one before it.
// Two unconditional ones are an error, unless a fitting one comes before the second. The parent is
// asked only when nothing here answers, and with the same request, so conditions still see the
// container that was asked first.
Services::Found Container::Find(const Contract& contract, const Request& request) {
    Binding* usual = nullptr;
    for (Binding* const answer : AnswersFor(contract)) {
        const auto& condition = answer->condition;
        // Without a requester, bindings with a condition are passed over.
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

// The parent's answers come first. Unlike in Find, several answers are welcome, and fitting
// conditional ones stand beside the others.
std::vector<Services::Found> Container::FindAll(const Contract& contract, const Request& request) {
    std::vector<Services::Found> all;
    if (Container* const above = Parent()) all = above->FindAll(contract, request);
    // Goes through a copy, because a maker that binds something clears `answers` and the list with
    // it.
    for (Binding* const answer : std::vector(AnswersFor(contract))) {
        const auto& condition = answer->condition;
        if (!condition || (request.requester && condition(request)))
            all.push_back(Take(*answer, contract, request));
    }
    return all;
}

// Only the returned copy is cast; `single` keeps the address of the whole object, from which every
// offset counts.
Services::Found Container::Take(Binding& binding, const Contract& contract, const Request& request) {
    Services::Found found = Make(binding, request);
    if (found.object) found.object = Cast(binding, contract, found.object);
    return found;
}

Services::Found Container::Make(Binding& binding, const Request& request) {
    if (binding.life != Binding::Life::Each && binding.single.object) return binding.single;
    if (!binding.make)
        throw StateError(fmt::format("{} is bound, but not how it is made.", TypeName(*binding.type)));

    // One list for all containers, so a circle through parent and child is told in full. If A
    // needs B and B needs A, the list holds A and B, and the message ends in "A → B → A".
    static std::vector<const Binding*> underWay;
    if (binding.isBeingMade) {
        std::string chain;
        for (const Binding* step : underWay) chain += TypeName(*step->type) + " → ";
        throw StateError(
            fmt::format("These need each other to be made: {}{}", chain, TypeName(*binding.type)));
    }
    binding.isBeingMade = true;
    underWay.push_back(&binding);
    // A shared pointer calls its deleter even for null, so this also runs when the maker throws,
    // and the binding can be tried again.
    const std::shared_ptr<void> done(nullptr, [&](void*) {
        binding.isBeingMade = false;
        underWay.pop_back();
    });

    Services::Found found = Hold(binding, binding.make(request));
    // Stored only after success; a maker that threw or gave no object is asked again next time.
    if (binding.life != Binding::Life::Each) return binding.single = found;
    found.isForOne = found.memory != nullptr;
    return found;
}

// Wraps the memory in a Made, so that the last holder to let go sets off End while the object
// itself is still there. `made` has only weak pointers and keeps nothing alive.
Services::Found Container::Hold(Binding& binding, Services::Found found) {
    if (!found.object || !found.memory) return found;
    // What is not owned counts as ended from the start, so End passes over it.
    const std::shared_ptr<Made> service(new Made{this, &binding, found, !binding.isOwned});
    // Expired entries are swept out only when the vector would have to grow.
    if (made.size() == made.capacity()) std::erase_if(made, [](const auto& old) { return old.expired(); });
    made.push_back(service);
    found.memory = std::shared_ptr<void>(service, found.object);
    return found;
}

void Container::Inject(Component& component) {
    if (auto* installer = dynamic_cast<Installer*>(&component); installer && installer->IsInstalled()) return;
    const Type* const type = component.Kind().FindType();
    if (!type) return;
    Belongings belongings;
    // Hands over the belongings even if injection throws, since some fields may be set by then. On
    // a repeat, the old ones stay until the new ones are in place.
    const std::shared_ptr<void> done(nullptr, [&](void*) { component.belongings = std::move(belongings); });
    Inject(dynamic_cast<void*>(&component), *type, belongings);
}

void Container::InjectBelow(SceneObject& object) {
    for (const Ref<Component>& component : object.FindAllBelow<Component>(Inactive::Included))
        Inject(*component);
}

void Container::InjectObject(void* object, const std::type_info& info, Belongings& belongings) {
    if (const Type* const type = Registry::Find(info)) Inject(object, *type, belongings);
}

// Fills the members first, then calls the injection methods, so these can use the members. What is
// missing is gathered and thrown at the end, when everything that was found is already set.
void Container::Inject(void* object, const Type& type, Belongings& belongings) {
    Asking services(*this, *type.info, belongings);
    std::vector<std::string> missing;

    services.isParameter = false;
    for (const Member& member : type.members) {
        if (member.injection == Injection::None) continue;
        services.request.member = member.name;
        member.Change(object, [&](void* value) {
            if (!member.form->inject(value, services) && member.injection == Injection::Required)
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
            // Owns the parameter until the call is over, as `arguments` has only bare pointers.
            values.push_back(parameter->make());
            arguments.push_back(values.back().get());
            if (!parameter->inject(arguments.back(), services) && parameter->injection != Injection::Optional)
                missing.push_back(fmt::format(
                    "{} for {}", TypeName(services.missing ? *services.missing : *parameter->type),
                    method->name));
        }
        // Only this method's own gaps hold it back: with one member missing before and none added,
        // 1 equals 1 and it is called.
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
    // The queue is emptied first, so an object that queues another does not disturb this loop; the
    // new one waits for the next Finish.
    for (const auto& inject : std::exchange(queued, {})) {
        try {
            inject();
        } catch (...) {
            Log::CurrentException(name);
        }
    }

    // Counts by index, as making a service may bind more and move the vector's contents. The
    // bindings themselves stay where they are, and later ones are still reached.
    for (size_t i = 0; i < bindings.size(); ++i) {
        Binding& binding = *bindings[i];
        if (binding.life != Binding::Life::Eager) continue;
        try {
            Make(binding, {.container = this});
        } catch (...) {
            Log::CurrentException(fmt::format("{}: {}", name, TypeName(*binding.type)));
        }
    }

    // Goes by the bound type, in binding order. A single service that nobody has asked for yet is
    // made here.
    for (size_t i = 0; i < bindings.size(); ++i) {
        Binding& binding = *bindings[i];
        if (!HasBase(*binding.type, typeid(Initialisable))) continue;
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
    return static_cast<T*>(Upcast(object, *binding.type, typeid(T)));
}

// Reached from Close and from ~Made, whichever comes first; the flag lets it act once. An
// exception from Dispose is logged, so the object's life is still ended below.
void Container::End(Made& service) {
    if (std::exchange(service.isEnded, true) || service.object.life.expired()) return;
    void* const object = service.object.object;
    try {
        if (auto* const disposable = As<Disposable>(*service.binding, object)) disposable->Dispose();
    } catch (...) {
        Log::CurrentException(name);
    }
    if (auto* const component = As<Component>(*service.binding, object)) {
        // Its destroy step still finds the services that it was given.
        const auto home = std::ranges::find_if(madeObjects, [&](const Ref<SceneObject>& made) {
            return made && component->Object().IsBelow(*made);
        });
        if (home != madeObjects.end()) The<World>().DestroyAtOnce(**home);
    } else if (auto* const living = As<Living>(*service.binding, object)) {
        living->EndLife();
    }
}

void Container::Close() {
    if (isClosed) return;
    isClosed = true;
    // Hold adds a service only after its maker has returned, so what it needed stands before it:
    // if A needs B, the list is B, A, and A ends first. Asking for emptiness each time also
    // catches services made while others end.
    while (!made.empty()) {
        const std::shared_ptr<Made> last = made.back().lock();
        made.pop_back();
        if (!last) continue;
        End(*last);
        last->binding->single = {};  // its memory goes before that of the services it uses
    }
    kept.clear();
    // Destroys what is left, such as objects whose component was never handed out.
    for (const Ref<SceneObject>& object : std::exchange(madeObjects, {}))
        if (object) object->Destroy();
    // Bindings go after the services, whose Made entries point to them. A service still held
    // elsewhere is marked as ended by now, so its ~Made no longer touches this container.
    bindings.clear();
    answers.clear();
    EndLife();
}

}  // namespace platform
