#pragma once

namespace game {

class GetPowerSource;
struct GetPowerPanelRequestedMessage;

/// The ways to more power. Over the raid map she is taken there once that has closed itself.
class GetPowerPanelView final : public Component {
public:
    void Construct(IMessagingService& messages) { _messages = &messages; }

    void OnWake() override;

private:
    void Show(const GetPowerPanelRequestedMessage& request);
    /// False if it isn't shown.
    bool Hide();
    void Dismiss();
    void Select(GetPowerSource& source);
    void Navigate();

    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    std::vector<Ref<GetPowerSource>> _sources;

    IMessagingService* _messages = nullptr;
    Subscriptions _subscriptions;
    Ref<GetPowerSource> _selected;  // until she is taken there
    bool _isShown = false;
    bool _isOverlay = false;

public:
    DECLARE_REFLECTION(GetPowerPanelView)
};

}  // namespace game
