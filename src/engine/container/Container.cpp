/*
 * Makes services on demand and hands them out by contract and id, asking the parent where a
 * container has no binding. Find looks up the bindings, Provide takes the present instance or lets
 * Make run the factory, and the result is cast to the contract that was asked for. Created objects
 * are owned in the order of creation, which Dispose walks backwards. CreateEager has to run before
 * Initialize, which only sees instances that exist by then.
 */
#include "engine/container/Container.h"

#include "engine/assets/Assets.h"
#include "engine/data/TypeRegistry.h"
#include "engine/log/Log.h"
#include "engine/objects/SceneObject.h"

namespace engine {

namespace {

/// Who is being made because of whom, for the texts of errors.
std::vector<std::string>& Chain() {
    // Shared by all containers, so the chain stays whole when a request passes from a child to its
    // parent.
    static std::vector<std::string> chain;
    return chain;
}

std::string ChainText() {
    std::string text;
    for (const std::string& name : Chain()) text += (text.empty() ? "" : " > ") + name;
    return text;
}

struct ChainEntry {
    explicit ChainEntry(std::string name) { Chain().push_back(std::move(name)); }
    // Runs on exceptions too, so a failed creation leaves no name behind.
    ~ChainEntry() { Chain().pop_back(); }
};

std::string Describe(const detail::ContractRequest& request) {
    return std::string(request.Name) + (request.Id.empty() ? "" : " \"" + std::string(request.Id) + "\"");
}

}  // namespace

Container::Container(Ref<Container> parent) : _parent(std::move(parent)) {}
Container::~Container() { Dispose(); }

detail::Binding& Container::AddBinding() {
    // Each binding has its own allocation: builders and the index keep its address while the
    // vector grows.
    _bindings.push_back(std::make_unique<detail::Binding>());
    return *_bindings.back();
}

void Container::RunInstaller(Ptr<Installer> installer) {
    // Stored before it runs, so it stays alive for what it has bound even if Install throws
    // halfway.
    _installers.push_back(installer);
    Run(*installer);
}

/// A binding whose second half was never reached would hide all that follow.
void Container::DropUnfinished(size_t first) {
    const auto isUnfinished = [](const auto& binding) { return binding->Contracts.empty(); };
    const auto begin = _bindings.begin() + static_cast<ptrdiff_t>(first);
    // Only bindings from first on are looked at; an older one may still be in the middle of being
    // written. The index never passes an unfinished binding, so _indexed stays right after the
    // removal.
    _bindings.erase(std::remove_if(begin, _bindings.end(), isUnfinished), _bindings.end());
}

Container& Container::AddNested() {
    const auto nested = New<Container>(Ref<Container>(this));
    // With Arguments, this container is entered before the service it feeds, so on the way back
    // the service is disposed first.
    _created.push_back(nested);
    return *nested;
}

std::vector<detail::Binding*> Container::Find(const detail::ContractRequest& request) {
    for (; _indexed < _bindings.size(); ++_indexed) {
        detail::Binding* binding = _bindings[_indexed].get();
        if (binding->Contracts.empty()) break;  // still being written: nobody can ask for it yet
        for (const auto& contract : binding->Contracts) _byContract.emplace(contract.Key, binding);
    }
    std::vector<detail::Binding*> found;
    const auto [begin, end] = _byContract.equal_range(request.Key);
    for (auto entry = begin; entry != end; ++entry) {
        // The id is not part of the index, so one that is set after indexing still counts.
        if (entry->second->Id == request.Id) found.push_back(entry->second);
    }
    return found;
}

Ptr<Object> Container::Make(detail::Binding& binding, std::string_view name) {
    // The flag is still up from an outer call. If A needs B and B needs A, the chain is "A > B"
    // and the text ends in "A > B > A".
    if (binding.IsInCreation) {
        throw InjectionError("Services need each other in a circle: " + ChainText() + " > " + std::string(name));
    }
    const ChainEntry entry{std::string(name)};
    binding.IsInCreation = true;
    const detail::Binding* self = &binding;
    struct Reset {
        // Clears the flag on failure as well, so that a later request can try again instead of
        // reporting a circle.
        ~Reset() { const_cast<detail::Binding*>(Of)->IsInCreation = false; }
        const detail::Binding* Of;
    } reset{self};
    Ptr<Object> object = binding.Create(*this);
    // Entered before OnCreated runs: if that throws, Dispose still reaches the object. The search
    // keeps an object from being listed and disposed twice.
    if (std::ranges::find(_created, object) == _created.end()) _created.push_back(object);
    if (binding.OnCreated) binding.OnCreated(*object);
    return object;
}

detail::Resolved Container::Provide(detail::Binding& binding, const detail::ContractRequest& request) {
    Ref<Object> object = binding.Instance;
    // A reference whose object is gone still counts as set. Such a service is not made anew; the
    // test further down throws instead.
    if (!object.IsSet()) {
        if (!binding.Create) throw InjectionError(Describe(request) + " is bound to nothing");
        object = Make(binding, request.Name);
        // The instance is a reference without ownership; _created keeps the object alive. Without
        // IsSingle it stays unset, and the next request makes another object.
        if (binding.IsSingle) binding.Instance = object;
    }
    if (!object) throw InjectionError(Describe(request) + " is bound to an object that is gone");
    for (const auto& contract : binding.Contracts) {
        if (contract.Key != request.Key) continue;
        // Each contract has its own cast, because a base class may lie at another address within
        // the object. Values have none and return the place inside their holder.
        return {contract.Cast ? contract.Cast(*object) : binding.Value, LifeOf(*object)};
    }
    return {};
}

detail::Resolved detail::TryResolve(Container& container, const ContractRequest& request) {
    // Whoever asks for a container gets the one that serves the request, so inside a nested
    // container that is the nested one.
    if (request.Key == KeyOfContract<Container>()) return {&container, LifeOf(container)};
    for (Container* level = &container; level; level = level->_parent.Get()) {
        const std::vector<Binding*> found = level->Find(request);
        if (found.size() > 1) {
            throw InjectionError(Describe(request) + " is bound " + std::to_string(found.size()) +
                                 " times in one container: the one who asks can't know which is meant");
        }
        // The level that holds the binding also makes the object, so a parent's service gets its
        // own needs from the parent and never from the child that asked.
        if (!found.empty()) return level->Provide(*found.front(), request);
    }
    return {};
}

detail::Resolved detail::ResolveOrThrow(Container& container, const ContractRequest& request) {
    const Resolved found = TryResolve(container, request);
    if (found.Target) return found;
    // Read here, while the entries of those who asked are still on the chain; unwinding removes
    // them.
    const std::string chain = ChainText();
    throw InjectionError(Describe(request) + " isn't bound" + (chain.empty() ? "" : "; asked for by " + chain));
}

std::vector<detail::Resolved> detail::ResolveAll(Container& container, const ContractRequest& request) {
    for (Container* level = &container; level; level = level->_parent.Get()) {
        std::vector<Resolved> resolved;
        level->Find(request);  // brings the index up to date
        for (const auto& binding : level->_bindings) {
            // Ids are ignored here. The nearest level with any match answers alone; matches of its
            // parents are not added.
            const bool fits =
                std::ranges::any_of(binding->Contracts, [&](const auto& c) { return c.Key == request.Key; });
            if (fits) resolved.push_back(level->Provide(*binding, request));
        }
        if (!resolved.empty()) return resolved;
    }
    return {};
}

void Container::Inject(SceneObject& tree) {
    std::vector<Ref<Component>> components;
    tree.CollectBelow(components, Inactive::Include);
    for (const Ref<Component>& component : components) {
        // The list was collected beforehand, and injecting one component may destroy another.
        if (!component || component->_isInjected) continue;
        // Set before the call, so a nested Inject skips this component and a failed one isn't
        // tried again.
        component->_isInjected = true;
        if (!component->_type->Inject) continue;
        const ChainEntry entry(std::string(TypeName(*component)) + " on " + component->Owner().Name());
        try {
            component->_type->Inject(*this, *component);
        } catch (...) {
            detail::LogCurrentException(component);
            component->SetEnabled(false);
            component->_lacksServices = true;
        }
    }
}

void Container::CreateEager() {
    // Counts by index because a constructor may add bindings; those are reached too.
    for (size_t i = 0; i < _bindings.size(); ++i) {
        detail::Binding& binding = *_bindings[i];
        if (!binding.IsEager || binding.Instance.IsSet()) continue;
        const auto& contract = binding.Contracts.front();
        // Goes past Find, so several eager bindings of one contract are all made and none is
        // ambiguous.
        Provide(binding, {contract.Key, contract.Name, binding.Id});
    }
}

void Container::Initialize() {
    std::vector<Ref<Object>> done;
    for (size_t i = 0; i < _bindings.size(); ++i) {
        const detail::Binding& binding = *_bindings[i];
        const Ref<Object> object = binding.Instance;
        // An object bound more than once is initialised at its first binding only.
        if (!binding.IsInitializable || !object || std::ranges::find(done, object) != done.end()) continue;
        done.push_back(object);
        if (auto* initializable = dynamic_cast<IInitializable*>(object.Get())) {
            const ChainEntry entry{std::string(binding.Contracts.front().Name)};
            InitializeOne(*initializable, object);
        }
    }
}

void Container::InitializeOne(IInitializable& service, const Ref<Object>& object) {
    // Here the exception leaves Initialize, and the services after this one are not initialised.
    if (FailsOnError) return service.Initialize();
    try {
        service.Initialize();
    } catch (...) {
        detail::LogCurrentException(object);
    }
}

void Container::Dispose() {
    // Marked first, so the destructor after an explicit call, or a call from within a service's
    // Dispose, does nothing.
    if (std::exchange(_isDisposed, true)) return;
    for (size_t i = _created.size(); i > 0; --i) {
        const Ptr<Object> object = _created[i - 1];
        // A nested container disposes what it created before the older objects of this one follow.
        if (auto* nested = dynamic_cast<Container*>(object.Get())) nested->Dispose();
        if (auto* disposable = dynamic_cast<IDisposable*>(object.Get()); disposable && Ref<Object>(object)) {
            try {
                disposable->Dispose();
            } catch (...) {
                detail::LogCurrentException(object);
            }
        }
    }
    // Bindings hold what their factories captured; services die latest first, like they were disposed.
    while (!_created.empty()) _created.pop_back();
    // The index points into the bindings and goes before them; the installers go last, as
    // factories may have captured them.
    _byContract.clear();
    _bindings.clear();
    _installers.clear();
}

Ref<Object> detail::InstantiateTemplate(Container& container, const Object& component) {
    return CopyTree(component, {}, &container);
}

// Loaded as a plain Object; the factory in Asset checks the type and throws if it doesn't fit.
Ptr<Object> detail::LoadAsset(std::string_view key) { return Assets::Load<Object>(key); }

}  // namespace engine
