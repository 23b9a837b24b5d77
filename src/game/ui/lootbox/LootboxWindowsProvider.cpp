/*
 * Turns messages about chests into windows. While enabled it listens for requests, makes the
 * window through the container under its own object, and keeps one field for each kind of window.
 * A new window first sends away the one before it. The windows don't close themselves: their
 * buttons publish messages that come back here, and the handlers then call Hide or Close.
 */
#include "game/ui/lootbox/LootboxWindowsProvider.h"

#include "game/core/SceneMessages.h"
#include "game/lootbox/LootboxDatabase.h"
#include "game/lootbox/LootboxMessages.h"
#include "game/lootbox/world/Lootbox.h"
#include "game/messaging/IMessagingService.h"
#include "game/ui/lootbox/LootboxDropWindow.h"
#include "game/ui/lootbox/LootboxWindow.h"
#include "game/ui/lootbox/LootboxWorldUI.h"

namespace game {

REGISTER_TYPE(LootboxWindowsProvider);

namespace {

constexpr std::string_view WindowKey = "UI/Lootbox/Window";

}  // namespace

void LootboxWindowsProvider::Construct(Container& container, IMessagingService& messages, LootboxDatabase& database) {
    _container = &container;
    _messages = &messages;
    _database = &database;
}

void LootboxWindowsProvider::OnEnable() {
    using Self = LootboxWindowsProvider;
    _asked.Hear<LootboxWorldUIShowMessage>(*_messages, Bind<&Self::ShowWorldUI>(this));
    _asked.Hear<LootboxWorldUIHideMessage>(*_messages, Bind<&Self::HideWorldUI>(this));
    // OpenWindow is a coroutine that nobody waits for, so it is wrapped to let its task run on
    // alone.
    _asked.Hear<LootboxWindowOpenMessage>(
        *_messages, Bind(this, [this](const LootboxWindowOpenMessage& message) { OpenWindow(message).Forget(); }));
    _asked.Hear<LootboxWindowClosedMessage>(*_messages, Bind<&Self::CloseWindow>(this));
    // Whoever waits for its end must not wait for ever.
    _asked.Hear<SceneUnloadingMessage>(*_messages, Bind(this, [this] {
        // Published rather than closed directly: it reaches CloseWindow through the subscription
        // above and also whoever else listens.
        if (_window) _messages->Publish(LootboxWindowClosedMessage());
    }));
    _asked.Hear<LootboxDropWindowShowMessage>(*_messages, Bind<&Self::ShowChances>(this));
    _asked.Hear<LootboxDropWindowHideMessage>(*_messages, Bind<&Self::HideChances>(this));
}
// Drops all that OnEnable subscribed, so that enabling again doesn't handle a message twice.
void LootboxWindowsProvider::OnDisable() { _asked.Clear(); }

void LootboxWindowsProvider::ShowWorldUI(const LootboxWorldUIShowMessage& chest) {
    // Comes before the lookup, so a chest without data still takes the old panel away and leaves
    // none.
    HideWorldUI();
    const Ptr<LootboxData> data = _database->GetLootboxData(chest.LootboxType);
    if (!data) return;
    _worldUI = _container->Instantiate(*Assets::Load<LootboxWorldUI>("UI/Lootbox/WorldUI"), {.Parent = &Owner()});
    _worldUI->Show(*data, chest);
    // Only a head start: OpenWindow loads by the same key and doesn't wait for this handle.
    _nextWindow = Assets::LoadAsync<LootboxWindow>(WindowKey);  // she is about to see it
}
void LootboxWindowsProvider::HideWorldUI() {
    // The field is emptied first, since Hide goes on for a while and a new panel may take the
    // place meanwhile.
    if (const Ref<LootboxWorldUI> shown = std::exchange(_worldUI, {})) shown->Hide().Forget();
}

Task<> LootboxWindowsProvider::OpenWindow(LootboxWindowOpenMessage message) {
    constexpr float Glance = 0.15f;  // at what bursts out of the chest
    if (message.IsInWorld) co_await Seconds(Lootbox::SecondsToOpen + Glance);
    // Checked after the wait, because another window may have opened during it.
    if (_window) _window->Close();
    _window = _container->Instantiate(*Assets::Load<LootboxWindow>(WindowKey), {.Parent = &Owner()});
    _window->Show(message);
}
void LootboxWindowsProvider::CloseWindow() {
    // Emptied before Close, which publishes a message of its own: a handler that leads back here
    // finds nothing left to close.
    if (const Ref<LootboxWindow> shown = std::exchange(_window, {})) shown->Close();
}

void LootboxWindowsProvider::ShowChances(const LootboxDropWindowShowMessage& chest) {
    HideChances();
    const auto window = Assets::Load<LootboxDropWindow>("UI/Lootbox/Chances");
    _chances = _container->Instantiate(*window, {.Parent = &Owner()});
    _chances->Show(chest);
}
void LootboxWindowsProvider::HideChances() {
    if (const Ref<LootboxDropWindow> shown = std::exchange(_chances, {})) shown->Close();
}

}  // namespace game
