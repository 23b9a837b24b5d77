#pragma once

// Scene objects out of templates. A template is named by one of its components, and the copy's comes back. Copies stand
// at the top level, where their template stands, and are active if it is.

namespace game {

namespace detail {

/// For factories that make single ones.
struct ManyObjects {
    template <class T>
    std::vector<Ref<T>> GetObjects(this const auto& factory, const T& source, int count) {
        std::vector<Ref<T>> copies;
        for (int i = 0; i < count; ++i) copies.push_back(factory.GetObject(source));
        return copies;
    }
};

}  // namespace detail

/// Copies without services.
class FabricaMethod : public detail::ManyObjects {
public:
    template <class T>
    Ref<T> GetObject(const T& source) const {
        return Instantiate(source);
    }
};

/// Copies that have the services of this component's scene before they wake. Others get it injected.
class InjectFabricaMethod final : public InstallerComponent, public detail::ManyObjects {
public:
    void Install(Container& container) override;

    template <class T>
    Ref<T> GetObject(const T& source) const {
        return _container->Instantiate(source);
    }

    REFLECT(InjectFabricaMethod)

private:
    Ref<Container> _container;
};

}  // namespace game
