#pragma once

namespace game {

class ExtraObjectsSaveHandler;

/// Beside a virtual camera above all others: the player's first visit opens with its picture, and flies over to the
/// hero as soon as she sees it.
class OpeningView final : public Component {
public:
    void Construct(ExtraObjectsSaveHandler& savedObjects, IMessagingService& messages);

    void OnEnable() override;

private:
    Task<> FlyToHeroAsync();

    std::string _saveKey = "OpeningView";
    float _flySeconds = 1.8f;
    Ref<ExtraObjectsSaveHandler> _savedObjects;
    Ref<IMessagingService> _messages;

    DECLARE_REFLECTION(OpeningView)
};

}  // namespace game
