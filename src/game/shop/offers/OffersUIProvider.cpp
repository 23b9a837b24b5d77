#include "game/shop/offers/OffersUIProvider.h"

#include "engine/audio/AudioClip.h"
#include "engine/interface/pointer/EventSystem.h"
#include "game/audio/SoundHandler.h"
#include "game/core/PauseService.h"
#include "game/shop/offers/OfferWindow.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(OffersUIProvider, NoBase, _canvas, _background, _windows, _backgroundCloseButton, _openSound,
                  _closeSound)
REGISTER_TYPE(OffersUIProvider);

namespace {
constexpr double SecondsToGo = 0.4;  // longer than any window takes

/// It was meant for what she saw before: for the window that has just gone, or for what she can't pay for. An offer
/// comes half a second after that press: too late for the EventSystem to know the next one for a second tap.
void CatchSecondTap() {
    if (const Ref<EventSystem> events = EventSystem::Current()) events->Rest(0.35);
}
}  // namespace

void OffersUIProvider::Install(Container& container) { container.Bind<OffersUIProvider>().Instance(*this); }

void OffersUIProvider::OnWake() {
    _backgroundCloseButton->Subscribe(Bind<&OffersUIProvider::CloseLastOpenedWindow>(this));
}

bool OffersUIProvider::ShowProposition(OfferType offer, Callback onBought) {
    const auto isIt = [&](const Opened& opened) { return opened.Offer == offer && !opened.Window->IsBought(); };
    if (const auto open = std::ranges::find_if(_opened, isIt); open != _opened.end()) {
        if (onBought) open->OnBought = std::move(onBought);
        return true;
    }
    const std::string key = Format("UI/Offers/Windows/{0}", offer);
    const Ptr<SceneObject> content = Assets::Exists(key) ? Assets::Load<SceneObject>(key) : nullptr;
    if (!content) return false;
    const Ref<SceneObject> made = _project->Instantiate(*content, {.Parent = _windows});
    _opened.push_back({offer, made->Get<OfferWindow>(), std::move(onBought)});
    Refresh();
    CatchSecondTap();
    return true;
}

void OffersUIProvider::Close(OfferWindow& window) {
    const auto isIt = [&](const Opened& opened) { return opened.Window == &window; };
    const auto found = std::ranges::find_if(_opened, isIt);
    if (found == _opened.end()) return;
    const Opened closed = *found;
    _opened.erase(found);
    if (window.IsBought()) CatchSecondTap();
    Refresh();
    End(closed);
}

Ref<OfferWindow> OffersUIProvider::Top() const {
    const auto isShown = [](const Opened& opened) { return !opened.IsAside; };
    const auto top = std::find_if(_opened.rbegin(), _opened.rend(), isShown);
    return top == _opened.rend() ? nullptr : top->Window;
}

void OffersUIProvider::CloseLastOpenedWindow() {
    if (const Ref<OfferWindow> top = Top()) Close(*top);
}

void OffersUIProvider::CloseAllWindows() {
    std::vector<Opened> closed;
    for (const Opened& opened : _opened) {
        if (!opened.IsAside) closed.push_back(opened);
    }
    std::erase_if(_opened, [](const Opened& opened) { return !opened.IsAside; });
    Refresh();
    for (const Opened& opened : closed) End(opened);
}

/// What she wanted is done now, if she has paid for what was missing.
void OffersUIProvider::End(const Opened& opened) {
    SetInactiveWithAnimation(opened.Window);
    Remove(opened.Window).Forget();
    if (opened.Window->IsBought() && opened.OnBought) CallGuarded(opened.OnBought);
}

/// Whoever closed it while her video began still gets what she watches that for.
Task<> OffersUIProvider::Remove(Ref<OfferWindow> window) {
    co_await Seconds(SecondsToGo, ClockKind::Unscaled);
    co_await Until([window] { return !window || !window->IsWatching(); });
    if (window) Destroy(window->Owner());
}

void OffersUIProvider::PutAside() {
    for (Opened& opened : _opened) opened.IsAside = true;
    Refresh();
}
void OffersUIProvider::BringBack() {
    for (Opened& opened : _opened) opened.IsAside = false;
    Refresh();
}

void OffersUIProvider::Refresh() {
    const Ref<OfferWindow> top = Top();
    if (top) _canvas->SetActive(true);
    for (const Opened& opened : std::vector(_opened)) {
        const bool isTop = opened.Window == top;
        if (opened.Window->Owner().IsActiveSelf() == isTop) continue;
        isTop ? SetActiveWithAnimation(opened.Window) : opened.Window->Owner().SetActive(false);
    }
    const bool isAnyShown = static_cast<bool>(Top());  // one that finds nothing to sell closes while it is shown
    if (std::exchange(_isAnyShown, isAnyShown) == isAnyShown) return;
    if (_sounds) _sounds->PlayUI(isAnyShown ? _openSound : _closeSound);
    _canvas->Get<CanvasGroup>()->SetBlocksRaycasts(isAnyShown);
    if (isAnyShown) {
        _pauseService->Pause(PauseID::Offers);
        _talk.Take();
        SetActiveWithAnimation(_background);
        return;
    }
    _pauseService->Unpause(PauseID::Offers);
    _talk.Release();
    SetInactiveWithAnimation(_background);
    After(SecondsToGo,
          Bind(this,
               [this] {
                   if (!_isAnyShown) _canvas->SetActive(false);
               }),
          ClockKind::Unscaled);
}

}  // namespace game
