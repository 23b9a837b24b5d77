#pragma once

#include <filesystem>

namespace game {

class PromoFiles;
class PromoScreen;

/// Our own page for an advert, where there is no web view: the clip or picture that the address names, with the buttons
/// and messages that the publisher's pages have. Nothing from outside runs in it.
class PromoPage final : public Component {
public:
    void Open(const PromoFiles& files, std::string_view address);

    Event<> OnStarted;
    Event<> OnFailed;
    Event<const std::string&> OnMessage;

    void OnWake() override;
    DECLARE_REFLECTION(PromoPage)

private:
    void ShowEndCard();

    Ref<PromoScreen> _screen;
    Ref<BaseButton> _store;
    Ref<BaseButton> _privacy;
    Ref<BaseButton> _exit;
    std::string _storeMessage;
    std::optional<std::filesystem::path> _endCard;  // a picture for the clip's end
};

}  // namespace game
