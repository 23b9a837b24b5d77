#pragma once

#include <filesystem>

namespace game {

class PromoScreen;

/// What the window says of another game. What is missing leaves its place out.
struct PromoWindowContent {
    std::string Title;
    std::string Description;
    int Reward = 0;  // gems
    std::optional<std::filesystem::path> Clip;
    std::optional<std::filesystem::path> Logo;
    std::optional<std::filesystem::path> Icon;
    float CloseButtonDelay = 0;
    bool CanTalk = false;
    bool HoldsGame = true;  // which then waits, silent
};

/// The window without a clip: lower, and so far above the middle that the hero can be seen.
struct PromoWindowForm {
    float Height = 0;
    float Raised = 0;
    REFLECT(PromoWindowForm, Height, Raised)
};

/// Shows the player another game. The cross stays whatever she presses, and ends it at once.
class CrossPromoUI final : public Component {
public:
    /// One at a time.
    static bool IsAnyOpen() { return _open != nullptr; }
    void Show(const PromoWindowContent& content);
    void Hide();
    /// The gems are hers: the window shows it, and goes.
    void CelebrateReward() { Celebrate().Forget(); }

    Event<> OnDownload;
    Event<> OnTalk;

    void OnDestroy() override { _silence = nullptr; }
    DECLARE_REFLECTION(CrossPromoUI)

private:
    Task<> RevealCloseButton(float delay);
    Task<> Celebrate();

    Ref<SceneObject> _background;
    Ref<SceneObject> _window;
    Ref<Label> _title;
    Ref<Label> _description;
    Ref<SceneObject> _reward;
    Ref<Label> _rewardText;
    std::string _rewardTextFormat = "+{0}";
    PromoWindowForm _withoutClip;
    Ref<PromoScreen> _clip;
    Ref<PromoScreen> _logo;
    Ref<PromoScreen> _icon;
    Ref<BaseButton> _playNow;
    Ref<BaseButton> _talk;
    Ref<BaseButton> _close;

    inline static Ref<CrossPromoUI> _open;
    Ptr<Object> _silence;
    Subscriptions _display;
};

}  // namespace game
