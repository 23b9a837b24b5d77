#pragma once

#include "game/rendering/PulseAnimator.h"

namespace game {

/// One resource that is needed for something: its icon, and what she has of what it takes. While that isn't enough, a
/// tap says so and points to where more can be found.
class DefaultResourceCounter final : public Component {
public:
    void Construct(Ref<UIInformer> informer, Ref<IMessagingService> messages) {
        _informer = std::move(informer);
        _messages = std::move(messages);
    }

    void Activate();
    void Deactivate();
    void SetResource(const Ptr<ResourceData>& resource);
    void SetCount(int count);
    /// "7/13"
    void SetStock(int has, int needed);
    void SetCompleted(bool isCompleted);

    void OnWake() override;

    DECLARE_REFLECTION(DefaultResourceCounter)

private:
    void Explain();

    Ref<Image> _icon;
    Ref<Label> _text;
    Ref<BaseButton> _button;
    PulseAnimPreset _clickPreset;
    Color _uncompletedColor = Color::White;
    Color _completedColor{0.22f, 0.94f, 0.49f, 1};
    std::vector<Ref<SceneObject>> _enabledOnProgress;
    std::vector<Ref<SceneObject>> _enabledOnComplete;
    PulseAnimator _pulser;
    Ref<UIInformer> _informer;
    Ref<IMessagingService> _messages;
    Ptr<ResourceData> _resource;
    bool _isCompleted = false;
};

}  // namespace game
