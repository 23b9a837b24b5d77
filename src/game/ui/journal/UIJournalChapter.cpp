/*
 * Drives one row of the journal: it draws the chapter's title, lines, rewards and look from the
 * journal's state, and turns taps into unfolding, folding or claiming. Initialize must come before
 * the rest, since it sets the chapter that the others read; Refresh may then be repeated whenever
 * the state changes. Movement is left to _openClosePreset, whose state decides whether a request
 * to open or close counts. The two events tell the owner of the list what happened here.
 */
#include "game/ui/journal/UIJournalChapter.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/localization/LocalizationService.h"
#include "game/lootbox/rewards/IPurchaseExploseVisualizationService.h"
#include "game/story/journal/IPlotJournalService.h"
#include "game/story/journal/PlotJournalOpenHandler.h"
#include "game/ui/journal/UIStageText.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

DEFINE_REFLECTION(UIJournalChapter, NoBase, _openClosePreset, _image, _closedColor, _activeColor, _completedColor,
                  _closedIcon, _activeIcon, _completedIcon, _arrow, _headliner, _headlinerPrefixColor,
                  _headlinerPrefixSeparator, _button, _lockShakeDuration, _lockShakeStrength, _lockShakeVibrato,
                  _stagePrefab, _tasksContent, _rewardParent, _rewardPrefab, _claimedEffect, _claimRewardButton,
                  _redDotIndicator, _openSound, _lockedSound)
REGISTER_TYPE(UIJournalChapter);

void UIJournalChapter::OnWake() {
    _button->Subscribe(Bind<&UIJournalChapter::Toggle>(this));
    _claimRewardButton->Subscribe(Bind<&UIJournalChapter::Claim>(this));
}
// The resizing tween writes through the preset, which lives inside this row, so it must not
// outlast it.
void UIJournalChapter::OnDestroy() { _openClosePreset.Kill(); }

void UIJournalChapter::Initialize(const ChapterData& chapter) {
    _chapter = &chapter;
    // Meant to run once for a row: a second call would append the lines again.
    for (const StageData& stage : chapter.ChapterStages) {
        const Ref<UIStageText> line = _container->Instantiate(*_stagePrefab, {.Parent = _tasksContent});
        line->Initialize(*_services.Journal->Journal(), stage);
        _stageTexts.push_back(line);
    }
    _services.Icons->CreatePrefabs({Ref<BaseUIRewardPrefab>(_rewardPrefab)},
                                   _services.Journal->RewardsOf(chapter.ChapterID), _rewardParent);
    // Captures the spacing of the groups that exist now, so lines and rewards are put in before.
    // Folding comes after it, because that shrinks the spacing to zero.
    _openClosePreset.Initialize();
    _openClosePreset.CloseImmediately();
    Refresh();
}

void UIJournalChapter::Refresh() {
    for (const Ref<UIStageText>& line : _stageTexts) line->Refresh();
    SetTitle();
    const PlotJournalOpenHandler& journal = *_services.Journal->Journal();
    const bool isCompleted = journal.IsChapterCompleted(*_chapter);
    // Completed is asked first and wins over active; what is neither looks closed.
    SetLook(isCompleted ? Look::Completed : journal.IsChapterActive(*_chapter) ? Look::Active : Look::Closed);
    const bool isDue = HasUnclaimedReward();
    isDue ? SetActiveWithAnimation(_claimRewardButton) : SetInactiveWithAnimation(_claimRewardButton);
    _redDotIndicator->SetActive(isDue);
    // A completed chapter shows either the button with the dot, while its reward waits, or this
    // mark once it is claimed.
    _claimedEffect->SetActive(isCompleted && !isDue);
}

void UIJournalChapter::SetLook(Look look) {
    _image->SetColor(look == Look::Closed ? _closedColor : look == Look::Active ? _activeColor : _completedColor);
    _closedIcon->SetActive(look == Look::Closed);
    _activeIcon->SetActive(look == Look::Active);
    _completedIcon->SetActive(look == Look::Completed);
    _arrow->SetActive(look != Look::Closed);
}

void UIJournalChapter::SetTitle() {
    const std::string title = Localization::Text(_chapter->Header);
    const size_t separator = title.find(_headlinerPrefixSeparator);
    if (separator == std::string::npos) return _headliner->SetText(title);
    // The separator belongs to the coloured part: with ":" the title "Chapter 1: Dawn" has it at
    // 9, so end is 10 and " Dawn" keeps the label's own colour.
    const size_t end = separator + _headlinerPrefixSeparator.size();
    _headliner->SetText("<color=#" + _headlinerPrefixColor.HexRgba() + ">" + title.substr(0, end) + "</color>" +
                        title.substr(end));
}

bool UIJournalChapter::HasUnclaimedReward() const {
    return _services.Journal->Journal()->HasUnclaimedReward(*_chapter);
}
bool UIJournalChapter::IsChapterInProcess() const { return _services.Journal->Journal()->IsChapterActive(*_chapter); }

void UIJournalChapter::Open() {
    if (_openClosePreset.IsOpen() || _openClosePreset.IsAnimationPlaying()) return;
    _openClosePreset.Open();
    // Raised after the preset has started, so that a listener already finds IsUnfolding true.
    OnUnfold.RaiseGuarded();
    if (_services.Sounds && _openSound) _services.Sounds->PlayUI(_openSound);
}
void UIJournalChapter::OpenByItself() {
    constexpr double SecondsToSeeIt = 1.5;
    Open();
    // Set even when Open did nothing, so a row that was open already is also held.
    _staysOpenUntil = Clock::Now(ClockKind::Unscaled) + SecondsToSeeIt;
}
void UIJournalChapter::Close() {
    if (_openClosePreset.IsOpen() && !_openClosePreset.IsAnimationPlaying()) _openClosePreset.Close();
}
void UIJournalChapter::FoldUp() { _openClosePreset.CloseImmediately(); }

void UIJournalChapter::Toggle() {
    if (_services.Journal->Journal()->IsChapterClosed(*_chapter)) return ShakeLock();
    if (!_openClosePreset.IsOpen()) return Open();
    // Opened by itself at 10.0, the row ignores a tap at 10.8 and folds on one at 11.5.
    if (Clock::Now(ClockKind::Unscaled) >= _staysOpenUntil) Close();
}

void UIJournalChapter::ShakeLock() {
    if (_lockShakeTween.IsPlaying()) return;
    _lockShakeTween = Tween::ShakePosition(Ref<Transform>(_closedIcon->Transform()), _lockShakeDuration,
                                           {_lockShakeStrength, 0, 0}, _lockShakeVibrato)
                          .SetUnscaled();
    if (_services.Sounds && _lockedSound) _services.Sounds->PlayUI(_lockedSound);
}

void UIJournalChapter::Claim() {
    // The button leaves with an animation, so a second tap may still arrive after the reward is
    // claimed.
    if (!HasUnclaimedReward()) return;
    const RewardList rewards = _services.Journal->ClaimReward(_chapter->ChapterID);
    if (_services.Sounds) _services.Sounds->PlayClaimReward();
    _services.Burst->Visualize(rewards, FlightPoint(_claimRewardButton->Owner().Transform()));
    Refresh();
    // Comes last, because the list then looks for the next chapter and must find this reward
    // already claimed.
    OnRewardClaimed.RaiseGuarded();
}

}  // namespace game
