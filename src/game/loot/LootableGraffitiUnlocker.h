#pragma once

namespace game {

/// On the message bus: a picture that the crew once painted has come to light.
struct GraffitiFoundMessage {
    Ptr<Sprite> Picture;
};

/// Beside a thing that breaks: hides a picture.
class LootableGraffitiUnlocker final : public Component {
public:
    void Construct(IMessagingService& messagingService) { _messagingService = &messagingService; }

    void FillUnset() override;
    void OnEnable() override;
    void OnDisable() override { _breaking.Clear(); }
    DECLARE_REFLECTION(LootableGraffitiUnlocker)

private:
    Ref<LootableController> _lootable;
    Ptr<Sprite> _picture;
    IMessagingService* _messagingService = nullptr;
    Subscriptions _breaking;
};

}  // namespace game
