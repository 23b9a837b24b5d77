#pragma once

// The smaller family of model, view and controller: only the controller is a component, and it creates its views in
// code.

namespace game::mvc {

class Model : public Object {
public:
    Event<> OnUpdate;
    Event<> OnFixedUpdate;
    Event<> OnLateUpdate;
};

class IView {
public:
    virtual ~IView() = default;
    virtual void Initialize() = 0;
    virtual void Subscribe() = 0;
    virtual void Unsubscribe() = 0;
};

template <class T>
class View : public Object, public IView {
public:
    explicit View(Ptr<T> model) : Model(std::move(model)) {}

    void Initialize() override { OnInitialized(); }
    void Subscribe() override { OnSubscribeEvents(); }
    void Unsubscribe() override { OnUnsubscribeEvents(); }

protected:
    virtual void OnInitialized() {}
    virtual void OnSubscribeEvents() = 0;
    virtual void OnUnsubscribeEvents() = 0;

    Ptr<T> Model;
};

/// Its views stay subscribed until it is destroyed, also while it is switched off.
template <class T>
class Controller : public Component {
public:
    void OnWake() override {
        views.clear();
        ModelInitialize();
        ViewsInitialize();
    }
    void OnUpdate() override {
        if (model) model->OnUpdate();
    }
    void OnFixedStep() override {
        if (model) model->OnFixedUpdate();
    }
    void OnLateUpdate() override {
        if (model) model->OnLateUpdate();
    }
    void OnDestroy() override {
        for (const Ptr<IView>& view : views) view->Unsubscribe();
    }

    void Activate() { Owner().SetActive(true); }
    void Deactivate() { Owner().SetActive(false); }

protected:
    /// Makes or fetches the model.
    virtual void ModelInitialize() = 0;
    /// Makes the views and hands each to InitializeView.
    virtual void ViewsInitialize() = 0;

    void InitializeView(Ptr<IView> view) {
        views.push_back(view);
        view->Initialize();
        view->Subscribe();
    }

    std::vector<Ptr<IView>> views;
    Ptr<T> model;
};

}  // namespace game::mvc
