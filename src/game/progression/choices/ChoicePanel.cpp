/*
 * Puts the options of a choice on screen as cards and takes the player from picking one to
 * confirming it. Show listens to the scenario, spawns the cards and tells whether there is
 * anything to choose. A press goes from the card to the scenario and comes back through
 * HandleSelected, which notes the id, marks the cards and brings up a confirm button. ConfirmAsync
 * then asks the scenario to confirm, and the scenario's OnClosed leads to Close. Which button
 * appears depends on the selected id and on whether the scenario's next payment is bypassed.
 */
#include "game/progression/choices/ChoicePanel.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/progression/choices/ChoiceCard.h"
#include "game/progression/choices/ChoiceScenario.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(ChoicePanel, NoBase, _cardHolder, _commonConfirmButton, _premiumConfirmButton, _cardStaggerDelay,
                  _openSound, _selectSound, _confirmSound)
REGISTER_TYPE(ChoicePanel);

void ChoicePanel::Construct(Container& container, Optional<SoundHandler> soundHandler) {
    _container = &container;
    _soundHandler = soundHandler;
}

// False means that no card can be chosen. The panel is already active by then and PanelShown isn't
// raised, so the caller has to deal with the open panel.
bool ChoicePanel::Show(Ref<IChoiceScenario> scenario) {
    _scenario = std::move(scenario);
    _subscriptions.Add(_scenario->OnClosed, Bind<&ChoicePanel::Close>(this));
    _subscriptions.Add(_scenario->OnOptionSelected, Bind<&ChoicePanel::HandleSelected>(this));
    _subscriptions.Add(_scenario->OnSelectionConfirmed,
                       Bind(this, [this](const std::string& id) { SelectionConfirmed.RaiseGuarded(id); }));
    // Both buttons confirm in the same way and differ only in when they are shown. They stay
    // hidden until something is selected.
    for (const Ref<BaseButton>& button : {_commonConfirmButton, _premiumConfirmButton}) {
        button->Subscribe(Bind(this, [this] { ConfirmAsync().Forget(); }));
        button->Owner().SetActive(false);
    }
    SetActiveWithAnimation(Ref<SceneObject>(&Owner()));
    if (_soundHandler) _soundHandler->PlayUI(_openSound);
    OnPanelShown();
    SpawnCards();
    const std::vector<std::string> ids = SelectableOptionIds();
    if (ids.empty()) return false;
    if (ids.size() == 1) SelectOnceShown(ids.front());
    PanelShown.RaiseGuarded();
    return true;
}

/// Where there is no choice she needn't press the card first.
void ChoicePanel::SelectOnceShown(const std::string& optionId) {
    constexpr float UntilShown = 0.4f;
    DelayedCall(UntilShown, Bind([this, optionId] {
                    // She may have pressed the card herself during the delay; then her selection
                    // stands and isn't made a second time.
                    if (_selectedId.empty()) _scenario->SelectOption(optionId);
                }))
        .SetUnscaled()
        .SetLink(*this);
}

void ChoicePanel::SpawnCards() {
    const ChoiceScenarioAsset& asset = _scenario->Asset();
    for (size_t i = 0; i < asset.Options.size(); ++i) {
        const ChoiceOptionAsset& option = asset.Options[i];
        if (!option.Card) {
            Log::Error(asset.Key() + ": an option has no card", *this);
            // Skipped options still count in i, so ids and indices keep matching the asset: if
            // option 0 has no card, the first card spawned has index 1.
            continue;
        }
        const Ref<ChoiceCard> card = _container->Instantiate(*option.Card, {.Parent = _cardHolder});
        card->Bind({_scenario, asset.OptionId(i), static_cast<int>(i)});
        _cards.push_back({asset.OptionId(i), card, option.RequiresAd()});
        // Unavailable cards stay in _cards, which is why the methods below ask IsAvailable again.
        // Bind has to run first, as it sets the answer.
        if (!card->IsAvailable()) continue;
        const Ref<SceneObject> object(&card->Owner());
        object->SetActive(false);
        // Cards appear one after another by their place in the asset: with a delay of 0.1 the
        // third comes after 0.2 s. An unavailable card before it leaves its gap in time.
        DelayedCall(_cardStaggerDelay * static_cast<float>(i), Bind([object] { SetActiveWithAnimation(object); }))
            .SetUnscaled()
            .SetLink(*card);
    }
}

void ChoicePanel::HandleSelected(const std::string& optionId) {
    _selectedId = optionId;
    if (_soundHandler) _soundHandler->PlayUI(_selectSound);
    // Raised before the confirm buttons are chosen, because a listener may call GiveNextForFree,
    // and ShowConfirmButtons must already see that.
    OptionSelected.RaiseGuarded(optionId);
    ShowConfirmButtons();
    for (const SpawnedCard& each : _cards) {
        // Each available card is told, not just the new one, so that the card selected before
        // shrinks back.
        if (each.Card->IsAvailable()) each.Card->SetSelected(each.OptionId == optionId);
    }
    UpdatePreview(optionId);
}

void ChoicePanel::ShowConfirmButtons() {
    const bool isPremium = IsPaidByVideo();
    const auto show = [](const Ref<BaseButton>& button, bool isShown) {
        isShown ? SetActiveWithAnimation(button) : button->Owner().SetActive(false);
    };
    show(_commonConfirmButton, !_selectedId.empty() && !isPremium);
    show(_premiumConfirmButton, isPremium);
}

Task<> ChoicePanel::ConfirmAsync() {
    // A second press while the first is still being worked on is dropped.
    if (_isConfirmInProgress) co_return;
    _isConfirmInProgress = true;
    // Hidden for as long as the scenario works, which may take a while when a video has to be
    // watched.
    for (const Ref<BaseButton>& button : {_commonConfirmButton, _premiumConfirmButton}) {
        button->Owner().SetActive(false);
    }
    bool isDone = false;
    try {
        isDone = co_await _scenario->ConfirmSelectionAsync();
    } catch (const Canceled&) {
        // Leaves without touching the panel's fields or buttons again.
        throw;
    } catch (const std::exception& exception) {
        // Logged and then treated like a refusal: isDone is still false, so the buttons come back
        // and she can try once more.
        Log::Exception(exception);
    }
    _isConfirmInProgress = false;
    if (!isDone) ShowConfirmButtons();
}

void ChoicePanel::Close() {
    if (_soundHandler) _soundHandler->PlayUI(_confirmSound);
    Destroy(Ref<Object>(&Owner()));
}

// ---- For whoever leads the player

Ref<ChoiceCard> ChoicePanel::CardOf(const std::string& optionId) const {
    // An id without a spawned card gives an empty reference, which callers have to expect.
    const auto found = std::ranges::find(_cards, optionId, &SpawnedCard::OptionId);
    return found == _cards.end() ? Ref<ChoiceCard>() : found->Card;
}

std::string ChoicePanel::FirstPremiumOptionId() const {
    // Goes through the cards in the order of the asset, so the earliest available one that needs a
    // video wins.
    for (const SpawnedCard& each : _cards) {
        if (each.IsPremium && each.Card && each.Card->IsAvailable()) return each.OptionId;
    }
    return {};
}
std::vector<std::string> ChoicePanel::SelectableOptionIds() const {
    std::vector<std::string> ids;
    for (const SpawnedCard& each : _cards) {
        if (each.Card && each.Card->IsAvailable()) ids.push_back(each.OptionId);
    }
    return ids;
}

bool ChoicePanel::IsPremium(const std::string& optionId) const {
    const auto found = std::ranges::find(_cards, optionId, &SpawnedCard::OptionId);
    // An unknown id counts as not premium.
    return found != _cards.end() && found->IsPremium;
}
// A bypassed payment makes even a premium option show the common button, since no video will be
// asked for.
bool ChoicePanel::IsPaidByVideo() const { return !_scenario->IsNextPaymentBypassed() && IsPremium(_selectedId); }
Ref<BaseButton> ChoicePanel::ConfirmButton() const {
    return IsPaidByVideo() ? _premiumConfirmButton : _commonConfirmButton;
}
void ChoicePanel::GiveNextForFree() { _scenario->SetPaymentBypassOnce(true); }

}  // namespace game
