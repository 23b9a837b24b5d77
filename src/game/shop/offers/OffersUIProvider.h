#pragma once

#include "game/shop/OfferType.h"
#include "game/story/dialogues/IDialogueService.h"

namespace game {

class OfferWindow;
class PauseService;

/// The windows of all offers, over everything else that she may look at. They lie on each other, the newest on top.
/// While one is in sight the game stands still, and nobody speaks. On the project object, where it binds itself.
///
/// A window is made when it is shown, and goes when it closes: whatever it was to do later is forgotten with it.
class OffersUIProvider final : public InstallerComponent {
public:
    void Install(Container& container) override;
    void Construct(PauseService& pauseService, Container& project, Optional<SoundHandler> sounds) {
        _pauseService = &pauseService;
        _project = &project;
        _sounds = sounds;
    }
    void OnWake() override;
    void OnDestroy() override { _talk.Release(); }

    /// False for an offer without a window. One that is open already stays where it is.
    bool ShowProposition(OfferType offer, Callback onBought);
    void Close(OfferWindow& window);
    bool IsAnyShown() const { return _isAnyShown; }

    /// All that are open now wait out of sight, or come back as they were.
    void PutAside();
    void BringBack();
    /// But for those that were put aside.
    void CloseAllWindows();

private:
    struct Opened {
        OfferType Offer = OfferType::NoAds;
        Ref<OfferWindow> Window;
        Callback OnBought;
        bool IsAside = false;
    };
    /// None in sight: none.
    Ref<OfferWindow> Top() const;
    void CloseLastOpenedWindow();
    void End(const Opened& opened);
    Task<> Remove(Ref<OfferWindow> window);
    /// Shows what lies on top, and lets the game go on without any.
    void Refresh();

    Ref<SceneObject> _canvas;
    Ref<SceneObject> _background;
    Ref<SceneObject> _windows;
    Ref<BaseButton> _backgroundCloseButton;
    Ptr<AudioClip> _openSound;
    Ptr<AudioClip> _closeSound;

    std::vector<Opened> _opened;  // the newest is the last
    bool _isAnyShown = false;
    TalkPause _talk{"an offer"};
    PauseService* _pauseService = nullptr;
    Container* _project = nullptr;
    Ref<SoundHandler> _sounds;
    DECLARE_REFLECTION(OffersUIProvider)
};

}  // namespace game
