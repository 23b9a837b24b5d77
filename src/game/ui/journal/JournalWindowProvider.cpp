/*
 * Answers PlotJournalOpenedMessage by showing the journal's window. The first request waits until
 * the asset is loaded and puts the window below this component; later ones reuse it through
 * _window.
 */
#include "game/messaging/IMessagingService.h"
#include "game/story/PlotJournalMessages.h"
#include "game/ui/journal/JournalUI.h"

namespace game {

/// Reads the journal's window when she opens it for the first time, and keeps it.
class JournalWindowProvider final : public Component {
public:
    void Construct(Container& container, IMessagingService& messages) {
        _container = &container;
        _messages = &messages;
    }
    void OnEnable() override {
        // Heard only between OnEnable and OnDisable, so a message published while this is disabled
        // opens nothing.
        _asked.Hear<PlotJournalOpenedMessage>(*_messages, Bind(this, [this] { Show().Forget(); }));
    }
    void OnDisable() override { _asked.Clear(); }
    REFLECT(JournalWindowProvider)

private:
    Task<> Show() {
        if (!_window) {
            constexpr std::string_view Key = "UI/Journal/Window";
            // The handle stays in scope until the window has been made from the asset.
            const auto load = Assets::LoadAsync<JournalUI>(Key);
            co_await load->End();
            _window = _container->Instantiate(*Assets::Load<JournalUI>(Key), {.Parent = &Owner()});
        }
        _window->Show();
    }

    Container* _container = nullptr;
    IMessagingService* _messages = nullptr;
    Subscriptions _asked;
    Ref<JournalUI> _window;
};
REGISTER_TYPE(JournalWindowProvider);

}  // namespace game
