#pragma once

#include "game/core/MonoUpdater.h"

// How a thing of the world or a panel is built: a model with its data and events, views that show it, and a controller
// that joins them. Controller and views are components; the model is part of the controller's content.
//
//   class PressController : public BaseController<PressModel, PressView> {
//       void OnControllerEnable() override {  // the views are at work already
//           subscriptions.Add(model.OnClaimed, Bind<&PressController::Claim>(this));
//       }
//       REFLECT_DERIVED(PressController, ControllerBase)  // brings the fields "Model" and "Views"
//   };
//
// Nobody lists the views or takes handlers off again: the controller finds its views, and `subscriptions` of both end
// when it is switched off.

namespace game {

/// Data and plain events of one entity.
class BaseModel : public Object {
    REFLECT(BaseModel)
};

/// A view of a model. Its controller gives it the model once, and switches it on and off.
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
    void Subscribe() { OnSubscribeEvents(); }
    void Unsubscribe() {
        subscriptions.Clear();
        OnUnsubscribeEvents();
    }

    /// The model is there: read it once.
    virtual void OnInitializing() {}
    /// The controller is switched on: follow the model with `subscriptions`.
    virtual void OnSubscribeEvents() {}
    /// The controller is switched off. What `subscriptions` followed has ended already.
    virtual void OnUnsubscribeEvents() {}
    /// With every change of the view's own activity, whether or not the model is there yet.
    virtual void OnInitedEnable() {}
    virtual void OnInitedDisable() {}

    void OnEnable() final { OnInitedEnable(); }
    void OnDisable() final { OnInitedDisable(); }

protected:
    Ref<T> Model;
    Subscriptions subscriptions;

private:
    bool _isItInited = false;
};

/// Its views are all TViews on its object and below, except for those below another controller of this kind. "Views"
/// names those that lie elsewhere, and those that come before the others.
template <class TModel, class TView>
class BaseController : public MonoUpdater {
public:
    // Nobody reaches the model any more while its fields go.
    ~BaseController() override { EndLife(model); }

    /// Views are ready before the component is enabled for the first time.
    void ForceInit() {
        Initializing();
        EnableViewsSubscribes();
    }

    virtual void Activate() { Owner().SetActive(true); }
    virtual void Deactivate() { Owner().SetActive(false); }

    /// For views that are made later: it goes to work like the others.
    void AddView(const Ref<TView>& view) {
        _views.push_back(view);
        if (_isItInited) view->Init(model);
        if (_isSubscribed) view->Subscribe();
    }
    void ClearNullViews() {
        std::erase_if(_views, [](const Ref<TView>& view) { return !view; });
    }
    /// The first one of this kind; it must be there.
    template <class T>
    Ref<T> GetView() const {
        for (const Ref<TView>& view : _views) {
            if (const Ref<T> found = Cast<T>(view)) return found;
        }
        throw std::runtime_error(Owner().Name() + " has no " + NameOfType(typeid(T)));
    }

    void OnWake() final { OnControllerAwake(); }
    void OnStart() final { OnControllerStart(); }
    void OnEnable() final {
        MonoUpdater::OnEnable();
        ForceInit();
        OnControllerEnable();
    }
    void OnDisable() final {
        MonoUpdater::OnDisable();
        subscriptions.Clear();
        OnControllerDisable();
        _isSubscribed = false;
        for (const Ref<TView>& view : Views()) {
            if (view) view->Unsubscribe();
        }
    }
    void OnDestroy() final { OnControllerDestroy(); }

protected:
    virtual void OnControllerAwake() {}
    virtual void OnControllerStart() {}
    /// The views are initialised and subscribed: follow model and others with `subscriptions`.
    virtual void OnControllerEnable() {}
    /// What `subscriptions` followed has ended already, the views haven't.
    virtual void OnControllerDisable() {}
    virtual void OnControllerDestroy() {}
    /// Once, when every view has its model.
    virtual void OnInit() {}

    /// A copy, since views may be added and removed by whoever is called.
    std::vector<Ref<TView>> Views() const { return _views; }

    TModel model;
    Subscriptions subscriptions;

private:
    void Initializing() {
        if (_isItInited) return;
        FindViews(Owner());
        for (const Ref<TView>& view : Views()) {
            if (view) view->Init(model);
        }
        OnInit();
        _isItInited = true;
    }
    void FindViews(SceneObject& object) {
        for (const Ref<TView>& view : object.GetAll<TView>()) {
            if (std::ranges::find(_views, view) == _views.end()) _views.push_back(view);
        }
        object.ForEachChild([this](SceneObject& child) {
            if (!child.Get<BaseController>()) FindViews(child);
        });
    }
    void EnableViewsSubscribes() {
        if (_isSubscribed) return;
        _isSubscribed = true;
        for (const Ref<TView>& view : Views()) {
            if (view) view->Subscribe();
        }
    }

    std::vector<Ref<TView>> _views;
    bool _isItInited = false;
    bool _isSubscribed = false;

public:
    using ControllerBase = BaseController;
    REFLECT(BaseController, AS(model, "Model"), _views)
};

}  // namespace game
