/*
 * Joins the roadmap's buttons, its road and its two windows with the level system. Events open and
 * close the screen. Pressing a card that was reset switches the perk at once, while for other
 * cards a window asks first and runs the same switch through its callback. Both a switch and a
 * reset end in ReInitialize(), which redraws the road and decides whether a reset can be offered.
 */
#include "game/ui/level/roadmap/LevelsRoadmapController.h"

#include "game/audio/AudioData.h"
#include "game/audio/SoundHandler.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/progression/Perk.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherTuning.h"
#include "game/ui/UIEvents.h"
#include "game/ui/level/roadmap/LevelsRoad.h"
#include "game/ui/level/roadmap/PerkCard.h"
#include "game/ui/level/roadmap/SkillsWindow.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(LevelsRoadmapController, NoBase, _content, _road, _exitButton, _resetButton, _scrollUpButton,
                  _scrollDownButton, _switchSkillsWindow, _resetSkillsWindow, _switchedLevel, _levelText, _switchedPerk,
                  _switchAudio, _resetAudio)
REGISTER_TYPE(LevelsRoadmapController);

namespace {

// Asked at each use, so that the checks follow the configuration of the moment.
const RemoteGameConfigVariant& Remote() { return PublisherTuning::remoteConfig.Current(); }

}  // namespace

void LevelsRoadmapController::OnWake() {
    using Self = LevelsRoadmapController;
    _subscriptions.Hear<UIEvents::LevelsRoadmap::OnEnterClick>(Bind<&Self::Open>(this));
    _subscriptions.Hear<UIEvents::LevelsRoadmap::OnExitClick>(Bind<&Self::Close>(this));
    // Goes through the event rather than straight to Close(), so that other listeners learn of it
    // as well.
    _exitButton->Subscribe(Bind([] { EventHolder<UIEvents::LevelsRoadmap::OnExitClick>::CallEvent({}); }));
    _resetButton->Subscribe(Bind<&Self::AskForReset>(this));
    // Both buttons lead to the same place; they differ only in which one ShowScrollButtons() lets
    // be seen.
    _scrollUpButton->Subscribe(Bind<&LevelsRoad::ShowFocus>(_road.Get()));
    _scrollDownButton->Subscribe(Bind<&LevelsRoad::ShowFocus>(_road.Get()));
    _road->OnMove.Add(Bind<&Self::ShowScrollButtons>(this));
    _road->OnPress.Add(Bind<&Self::HandlePress>(this));
}

void LevelsRoadmapController::Open() {
    _services.Screens->SetDefaultFullscreenState(this);
    SetActiveWithAnimation(_content);
    _road->ShowFocus();
    ReInitialize();
}

void LevelsRoadmapController::Close() {
    // The windows hold callbacks for a choice made on this screen and should not outlast it.
    _switchSkillsWindow->Close();
    _resetSkillsWindow->Close();
    SetInactiveWithAnimation(_content);
    _services.Screens->Close(UIType::DefaultFullscreen, this);
}

void LevelsRoadmapController::ReInitialize() {
    constexpr int MinEnableLevel = 3;
    _road->Refresh();
    // Offered from level 3 on, and not while a reset perk still waits for its choice.
    _resetButton->Owner().SetActive(_services.Levels->CurrentLevel() >= MinEnableLevel &&
                                    !_services.Levels->IsAnyPerkReseted());
}

// Runs with each move of the road. Within the distance that counts as in sight the result is 0,
// and both buttons are hidden.
void LevelsRoadmapController::ShowScrollButtons() {
    const int distance = _road->FocusDistance();
    _scrollUpButton->Owner().SetActive(distance > 0);
    _scrollDownButton->Owner().SetActive(distance < 0);
}

// ---- Changes

void LevelsRoadmapController::HandlePress(const VirtualCharacterLevel& pressed, const PerkCard& card) {
    const VirtualCharacterLevel level = pressed;  // the row is about to change
    const Ptr<Perk> perk = card.ShownPerk();
    card.Mode() == PerkCardMode::Reseted ? SwitchPerk(level, perk) : AskForSwitch(level, perk);
}

// The effect looks for the card by level and shown perk, so the road has to be refreshed first; a
// later refresh would also fill the row again beneath the running effect.
void LevelsRoadmapController::SwitchPerk(const VirtualCharacterLevel& level, const Ptr<Perk>& perk) {
    _services.Levels->SwitchSkills(level, perk);
    ReInitialize();
    _road->PlayChooseEffect(level.Level, perk);
    if (_services.Sounds) _services.Sounds->PlayUI(_switchAudio);
}

void LevelsRoadmapController::AskForSwitch(const VirtualCharacterLevel& level, const Ptr<Perk>& perk) {
    // The level and the perk are captured by value, since the window asks and changes only later,
    // when the row may show something else.
    _switchSkillsWindow->Open(
        {.Gems = Remote().GemsPerLevelSwitch,
         .SpendPlace = "switch_skill",
         .AdsPlacement = "rew_switch_skill",
         .IsPossible = Bind(this,
                            [this, level, perk] {
                                // Looked up when asked and not when opened: nothing can be
                                // switched if the level has no saved perk, or if this one is
                                // already the saved one.
                                const std::optional<LevelPerkEntry> saved = _services.Levels->PerkBy(level.Level);
                                return Remote().IsPerkSystemAvailable && saved && saved->PerkID != perk->ID();
                            }),
         .Change = Bind(this, [this, level, perk] { SwitchPerk(level, perk); })});
    _switchedPerk->Initialize(perk, PerkCardMode::Selected);
    // The number has to be added before SetupText() writes the text to the label.
    _levelText->SetMoreToLocalizationTextFormat(std::to_string(level.Level));
    _levelText->SetupText(_switchedLevel);
}

void LevelsRoadmapController::AskForReset() {
    _resetButton->Owner().SetActive(false);
    const bool isEachFree = !PublisherLink::TakesVideos();  // then all of them are, too
    // Each perk costs half a switch: 5 perks at 30 gems make 75. Multiplying before halving means
    // that whole numbers are rounded only once, so 3 perks at 5 cost 7 and not 6.
    _resetSkillsWindow->Open(
        {.Gems = _services.Levels->AllNoneResetedPerksCount() * Remote().GemsPerLevelSwitch / 2,
         .SpendPlace = "reset_skills",
         .AdsPlacement = isEachFree ? "rew_switch_skill" : "",
         .IsPossible =
             Bind(this, [this] { return Remote().IsPerkSystemAvailable && !_services.Levels->IsAnyPerkReseted(); }),
         .Change = Bind(this, [this] {
             _services.Levels->ResetSkills();
             // Has to follow the reset, because the button, the rows and the focus of the road all
             // depend on which perks are reset.
             ReInitialize();
             if (_services.Sounds) _services.Sounds->PlayUI(_resetAudio);
         })});
}

}  // namespace game
