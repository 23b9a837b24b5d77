#pragma once

namespace game {

class LootboxDatabase;
class LootboxDropWindow;
class LootboxWindow;
class LootboxWorldUI;
struct LootboxDropWindowShowMessage;
struct LootboxWindowOpenMessage;
struct LootboxWorldUIShowMessage;

/// Makes the windows of chests when they are asked for. It ends with its scene, and they with it.
class LootboxWindowsProvider final : public Component {
public:
    void Construct(Container& container, IMessagingService& messages, LootboxDatabase& database);
    void OnEnable() override;
    void OnDisable() override;
    REFLECT(LootboxWindowsProvider)

private:
    void ShowWorldUI(const LootboxWorldUIShowMessage& chest);
    void HideWorldUI();
    Task<> OpenWindow(LootboxWindowOpenMessage message);
    void CloseWindow();
    void ShowChances(const LootboxDropWindowShowMessage& chest);
    void HideChances();

    Container* _container = nullptr;
    IMessagingService* _messages = nullptr;
    LootboxDatabase* _database = nullptr;
    Subscriptions _asked;
    Ref<LootboxWorldUI> _worldUI;
    Ref<LootboxWindow> _window;
    Ref<LootboxDropWindow> _chances;
    Ptr<AssetLoad<LootboxWindow>> _nextWindow;
};

}  // namespace game
