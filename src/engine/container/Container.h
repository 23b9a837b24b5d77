#pragma once

#include "engine/container/Injection.h"
#include "engine/objects/Instantiate.h"

namespace engine {

class Component;
class SceneObject;

/// A service that is made without being asked for, and called once after the container's objects were enabled.
class IInitializable {
public:
    virtual ~IInitializable() = default;
    virtual void Initialize() = 0;
};

/// Called once for each object that the container created, latest first, when the container goes.
class IDisposable {
public:
    virtual ~IDisposable() = default;
    virtual void Dispose() = 0;
};

/// Binds what one feature offers. Lives as long as its container.
class Installer : public Object {
public:
    virtual void Install(Container& container) = 0;
};

struct InjectionError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

namespace detail {

struct Binding {
    struct Contract {
        ContractKey Key;
        std::string_view Name;
        void* (*Cast)(Object&);  // null for values: the holder knows its place
    };
    std::vector<Contract> Contracts;
    std::string Id;
    std::function<Ptr<Object>(Container&)> Create;
    std::function<void(Object&)> OnCreated;
    Ref<Object> Instance;  // not owned: components, assets, and what the container owns otherwise
    void* Value = nullptr;
    bool IsSingle = false;
    bool IsEager = false;
    bool IsInitializable = false;
    bool IsInCreation = false;
};

template <class Contract, class Implementation>
void* CastTo(Object& object) {
    return static_cast<Contract*>(dynamic_cast<Implementation*>(&object));
}

template <class T>
struct ValueHolder final : Object {
    explicit ValueHolder(T value) : Value(std::move(value)) {}
    T Value;
};

template <class Method>
struct ParameterOf;
template <class C, class T>
struct ParameterOf<void (C::*)(T&) const> {
    using Type = T;
};

Ref<Object> InstantiateTemplate(Container& container, const Object& component);
Ptr<Object> LoadAsset(std::string_view key);

}  // namespace detail

/// `Bind<ITimerService>().To<TimerService>().Single()`: what follows refines the binding that was just made.
template <class... Contracts>
class BindingBuilder {
public:
    explicit BindingBuilder(detail::Binding& binding) : _binding(binding) {}

    /// Made at first use; without Single a new one for each who asks.
    template <class T>
    BindingBuilder& To() {
        SetContracts<T>();
        _binding.Create = [](Container& container) -> Ptr<Object> { return detail::CreateInjected<T>(container); };
        _binding.IsInitializable = std::is_base_of_v<IInitializable, T>;
        _binding.IsEager = _binding.IsInitializable;
        return *this;
    }
    BindingBuilder& ToSelf() { return To<Contracts...>(); }

    /// A component, an asset or a service that somebody else owns.
    template <class T>
        requires std::is_base_of_v<Object, T>
    BindingBuilder& Instance(T& instance) {
        SetContracts<T>();
        _binding.Instance = Ref<Object>(&instance);
        _binding.IsSingle = true;
        _binding.IsInitializable = dynamic_cast<IInitializable*>(&instance) != nullptr;
        return *this;
    }
    /// A value is copied.
    template <class T>
        requires(!std::is_base_of_v<Object, T>)
    BindingBuilder& Instance(T value) {
        const auto holder = New<detail::ValueHolder<T>>(std::move(value));
        for (const detail::ContractRequest& request : {detail::RequestFor<Contracts>()...}) {
            _binding.Contracts.push_back({request.Key, request.Name, nullptr});
        }
        _binding.Value = &holder->Value;
        _binding.Create = [holder](Container&) -> Ptr<Object> { return holder; };
        _binding.IsSingle = true;
        return *this;
    }

    template <class T>
    BindingBuilder& Asset(std::string_view key) {
        SetContracts<T>();
        _binding.Create = [key = std::string(key)](Container&) {
            Ptr<Object> asset = detail::LoadAsset(key);
            if (!dynamic_cast<T*>(asset.Get())) throw InjectionError("There is no fitting asset " + key);
            return asset;
        };
        _binding.IsSingle = true;
        return *this;
    }

    /// A component of a new injected copy of a template.
    template <class T>
    BindingBuilder& FromTemplate(const T& component) {
        SetContracts<T>();
        _binding.Create = [source = Ref<const T>(&component)](Container& container) {
            const Ref<Object> copy = detail::InstantiateTemplate(container, *source);
            if (!copy) throw InjectionError("The template has no component to bind");
            return Ptr<Object>(*copy);
        };
        _binding.IsSingle = true;
        return *this;
    }

    BindingBuilder& Single() {
        _binding.IsSingle = true;
        return *this;
    }
    /// Created after all installers have run, in the order of binding.
    BindingBuilder& Eager() {
        _binding.IsEager = true;
        _binding.IsSingle = true;
        return *this;
    }
    BindingBuilder& Id(std::string id) {
        _binding.Id = std::move(id);
        return *this;
    }
    /// `.OnCreated([](VideoService& video) { ... })`
    template <class Function>
    BindingBuilder& OnCreated(Function call) {
        _binding.OnCreated = [call = std::move(call)](Object& object) {
            call(dynamic_cast<typename detail::ParameterOf<decltype(&Function::operator())>::Type&>(object));
        };
        return *this;
    }
    /// Values that only this service's constructor gets.
    template <class... Values>
    BindingBuilder& Arguments(Values... values) {
        _binding.Create = [create = _binding.Create, values...](auto& container) {
            auto& own = container.AddNested();
            (own.template Bind<Values>().Instance(values), ...);
            return create(own);
        };
        return *this;
    }

private:
    template <class T>
    void SetContracts() {
        (_binding.Contracts.push_back(
             {KeyOfContract<Contracts>(), detail::NameOfContract<Contracts>(), &detail::CastTo<Contracts, T>}),
         ...);
    }

    detail::Binding& _binding;
};

/// Gives services what they need by type. One project container lives for the whole run, one child container for each
/// scene. What isn't found here is looked up in the parent; a scene's binding hides the project's for that scene only.
class Container final : public Object {
public:
    explicit Container(Ref<Container> parent = {});
    ~Container() override;

    template <class... Contracts>
    BindingBuilder<Contracts...> Bind() {
        return BindingBuilder<Contracts...>(AddBinding());
    }
    /// Runs at this place; its constructor is injected.
    template <class T>
    T& Install() {
        const Ptr<T> installer = detail::CreateInjected<T>(*this);
        RunInstaller(installer);
        return *installer;
    }

    /// Throws InjectionError with the type and the chain of who asked.
    template <class T>
    T& Resolve() {
        return detail::Argument<T&>::Get(*this);
    }
    template <class T>
    Ref<T> TryResolve() {
        return detail::Argument<Optional<T>>::Get(*this);
    }
    /// The same for an installer that lives elsewhere. If it fails, what it has bound until then stays.
    template <class T>
    void Run(T& installer) {
        const size_t before = _bindings.size();
        try {
            installer.Install(*this);
        } catch (...) {
            DropUnfinished(before);
            throw;
        }
    }
    /// For services outside any binding. The caller owns it.
    template <class T>
    Ptr<T> Create() {
        return detail::CreateInjected<T>(*this);
    }

    /// Calls Construct of all components in the tree that weren't injected yet. One that can't be served is disabled,
    /// with an error line.
    void Inject(SceneObject& tree);
    /// Copies a template and injects the copy before it wakes. Copies of the project container without a parent survive
    /// scene changes.
    template <class T>
    Ref<T> Instantiate(const T& source, Placement placement = {});

    /// Lives as long as this one; for what a single service alone may see.
    Container& AddNested();

    void CreateEager();
    void Initialize();
    void Dispose();

    /// The project's start ends with the first service that can't be initialised; a scene goes on without it.
    bool FailsOnError = false;

private:
    friend detail::Resolved detail::ResolveOrThrow(Container&, const detail::ContractRequest&);
    friend detail::Resolved detail::TryResolve(Container&, const detail::ContractRequest&);
    friend std::vector<detail::Resolved> detail::ResolveAll(Container&, const detail::ContractRequest&);

    detail::Binding& AddBinding();
    void DropUnfinished(size_t first);
    void RunInstaller(Ptr<Installer> installer);
    void InitializeOne(IInitializable& service, const Ref<Object>& object);
    std::vector<detail::Binding*> Find(const detail::ContractRequest& request);
    detail::Resolved Provide(detail::Binding& binding, const detail::ContractRequest& request);
    Ptr<Object> Make(detail::Binding& binding, std::string_view name);

    Ref<Container> _parent;
    std::vector<std::unique_ptr<detail::Binding>> _bindings;
    std::vector<Ptr<Installer>> _installers;
    std::vector<Ptr<Object>> _created;  // in the order of creation
    size_t _indexed = 0;
    std::unordered_multimap<ContractKey, detail::Binding*> _byContract;
    bool _isDisposed = false;
};

template <class T>
Ref<T> Container::Instantiate(const T& source, Placement placement) {
    return Cast<T>(detail::CopyTree(source, placement, this));
}

/// For code that no container created.
Container& ProjectContainer();

}  // namespace engine
