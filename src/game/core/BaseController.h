#pragma once

#include "engine/data/TypeRegistry.h"
#include "engine/objects/SceneObject.h"
#include "game/core/MonoUpdater.h"

#include <stdexcept>
#include <vector>

// How a thing of the world or a panel is built: a model with its data and events, views that show it, and a controller
// that joins them. Controller and views are components; the model is part of the controller's content.
//
//   class CraftController : public BaseController<CraftModel, CraftView> {
//       void OnControllerEnable() override {
//           BaseController::OnControllerEnable();          // views are initialised and subscribed
//           model.OnClaimed.Add(Bind<&CraftController::Claim>(this));
//       }
//       REFLECT_DERIVED(CraftController, ControllerBase)   // brings the fields "Model" and "Views"
//   };

namespace game {

/// Data and plain events of one entity.
class BaseModel : public Object {
    REFLECT(BaseModel)
};

/// A view of a model. Its controller gives it the model once, and attaches and detaches its handlers.
template <class T>
class Initiable : public Component {
public:
    /// The first model stays.
    void Init(T& model) {
        if (_isItInited) return;
        Model = Ref<T>(&model);
        OnInitializing();
        _isItInited = true;
    }
    bool IsItInited() const { return _isItInited; }

    /// The model is there: read it once.
    virtual void OnInitializing() {}
    virtual void OnSubscribeEvents() {}
    virtual void OnUnsubscribeEvents() {}
    /// With every change of activity, whether or not the model is there yet.
    virtual void OnInitedEnable() {}
    virtual void OnInitedDisable() {}

    void OnEnable() final { OnInitedEnable(); }
    void OnDisable() final { OnInitedDisable(); }

protected:
    Ref<T> Model;

private:
    bool _isItInited = false;
};

template <class TModel, class TView>
class BaseController : public MonoUpdater {
public:
    /// Views are ready before the component is enabled for the first time.
    void ForceInit() {
        Initializing();
        EnableViewsSubscribes();
    }

    virtual void Activate() { Owner().SetActive(true); }
    virtual void Deactivate() { Owner().SetActive(false); }

    void AddView(const Ref<TView>& view) { _views.push_back(view); }
    void ClearNullViews() {
        std::erase_if(_views, [](const Ref<TView>& view) { return !view; });
    }
    /// The first one of this kind; it must be there.
    template <class T>
    Ref<T> GetView() const {
        for (const Ref<TView>& view : _views) {
            if (const Ref<T> found = Cast<T>(view)) return found;
        }
        throw std::runtime_error(NameOfType(typeid(T)) + " is not set");
    }

    void OnWake() final { OnControllerAwake(); }
    void OnStart() final { OnControllerStart(); }
    void OnEnable() final {
        MonoUpdater::OnEnable();
        OnControllerEnable();
    }
    void OnDisable() final {
        MonoUpdater::OnDisable();
        OnControllerDisable();
        if (!_isItInited) return;
        for (const Ref<TView>& view : Views()) {
            if (view) view->OnUnsubscribeEvents();
        }
    }
    void OnDestroy() final { OnControllerDestroy(); }

protected:
    virtual void OnControllerAwake() {}
    virtual void OnControllerStart() {}
    /// Derived classes call the base first, then attach their own handlers.
    virtual void OnControllerEnable() { ForceInit(); }
    virtual void OnControllerDisable() { _isSubscribed = false; }
    virtual void OnControllerDestroy() {}
    /// Once, when every view has its model.
    virtual void OnInit() {}

    /// A copy, since views may be added and removed by whoever is called.
    std::vector<Ref<TView>> Views() const { return _views; }

    TModel model;

private:
    void Initializing() {
        if (_isItInited) return;
        for (const Ref<TView>& view : Views()) {
            if (view) view->Init(model);
        }
        OnInit();
        _isItInited = true;
    }
    void EnableViewsSubscribes() {
        if (_isSubscribed) return;
        _isSubscribed = true;
        for (const Ref<TView>& view : Views()) {
            if (view) view->OnSubscribeEvents();
        }
    }

    std::vector<Ref<TView>> _views;
    bool _isItInited = false;
    bool _isSubscribed = false;

public:
    using ControllerBase = BaseController;
    REFLECT(BaseController, AS(model, "Model"), AS(_views, "Views"))
};

}  // namespace game
