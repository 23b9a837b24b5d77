#pragma once

#include "game/home/repairs/RepairableProgression.h"

namespace game {

/// One resource of a repair's price: what she has or has paid of it, and a button that pays more, or looks for some.
class RequestWindowController final : public Component {
public:
    struct Services : Dependencies {
        Ref<IResourcesService> Resources;
        Ref<UIInformer> Informer;
        Ref<IMessagingService> Messages;
    };
    void Construct(Services services) { _services = std::move(services); }

    const Ptr<ResourceData>& Data() const { return _progression.Data; }
    const Ref<BaseButton>& Button() const { return _button; }
    bool IsCompleted() const { return _progression.IsCompleted(); }
    /// Of the resource, to pay with.
    bool HasAny() const;
    void Show(const RepairableProgression& progression);
    void SetButtonText(const Ptr<LocalizationTextSetter>& text);
    /// So many seconds after the panel.
    void PopUp(float delay);
    /// Some of what was paid has landed.
    void Jump();

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(RequestWindowController)

private:
    void Press();

    Services _services;
    RepairableProgression _progression;
    Tween _scale;
    Sequence _jump;

    Ref<Image> _icon;
    Ref<Label> _counter;
    Ref<BaseButton> _button;
    Ref<Image> _buttonImage;
    Ref<Label> _buttonText;
    Ref<SceneObject> _completed;  // in place of the button
    Color _payColor = Color::White;
    Color _searchColor = Color::White;
    Color _missingColor = Color::White;
    Color _enoughColor = Color::White;
};

}  // namespace game
