/*
 * Shows the journal as a list of chapter rows and leads the player to the one that matters. Show
 * folds up the rows it has, adds the missing ones, then scrolls to the row that PriorityChapter
 * picks and unfolds it. From then on the rows report through their events: an unfolding one is
 * kept in view, and a claimed one makes way for the next. Hide can come while this work still
 * waits, so _isShown is checked again once the rows are ready.
 */
#include "game/ui/journal/JournalUI.h"

#include "engine/audio/AudioClip.h"
#include "engine/interface/scrolling/ScrollView.h"
#include "game/audio/SoundHandler.h"
#include "game/messaging/IMessagingService.h"
#include "game/publisher/PublisherSdk.h"
#include "game/story/PlotJournalMessages.h"
#include "game/story/journal/IPlotJournalService.h"
#include "game/story/journal/PlotJournalOpenHandler.h"
#include "game/ui/journal/UIJournalChapter.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/widgets/RectHelper.h"

namespace game {

DEFINE_REFLECTION(JournalUI, NoBase, _chapterPrefab, _layout, _content, _closeButton, _scrollRect, _scrollSpeed,
                  _scrollEase, _scrollingAnimationDelay, _autoScrollChapterIndexThreshold, _openSound)
REGISTER_TYPE(JournalUI);

void JournalUI::Construct(Container& container, IPlotJournalService& journal, IMessagingService& messages,
                          Optional<SoundHandler> sounds) {
    _container = &container;
    _journal = &journal;
    _messages = &messages;
    _sounds = std::move(sounds);
}

void JournalUI::OnWake() { _closeButton->Subscribe(Bind<&JournalUI::Hide>(this)); }

void JournalUI::Show() {
    if (std::exchange(_isShown, true)) return;
    _sessionStartTime = Clock::Now(ClockKind::Unscaled);
    SetActiveWithAnimation(_content);
    if (_sounds && _openSound) _sounds->PlayUI(_openSound);
    ShowPriorityChapterAsync().Forget();
}

void JournalUI::Hide() {
    if (!std::exchange(_isShown, false)) return;
    PublisherSdk::SendEvent("journal_session", Format("{0:F1}s", Clock::Now(ClockKind::Unscaled) - _sessionStartTime));
    _scrollAnimation.Kill();
    SetInactiveWithAnimation(_content);
    _messages->Publish(PlotJournalClosedMessage{});
}

Task<> JournalUI::FillAsync() {
    // Each row keeps a pointer to its entry in this vector, so the entries must not move while the
    // rows live.
    const std::vector<ChapterData>& chapters = _journal->Journal()->Data().Chapters;
    // The count of rows is also the index of the next one, so a later opening adds only what is
    // missing, and two runs that overlap don't make a row twice.
    while (_chapters.size() < chapters.size()) {
        const Ref<UIJournalChapter> chapter = _container->Instantiate(*_chapterPrefab, {.Parent = _layout->Owner()});
        chapter->Initialize(chapters[_chapters.size()]);
        chapter->OnUnfold.Add(Bind(this, [this, chapter] { KeepInSightAsync(chapter).Forget(); }));
        chapter->OnRewardClaimed.Add(Bind(this, [this, chapter] { HandleClaim(chapter); }));
        _chapters.push_back(chapter);
        co_await NextFrame();
    }
}

Task<> JournalUI::KeepInSightAsync(Ref<UIJournalChapter> unfolding) {
    for (bool isGrowing = true; isGrowing;) {
        // Read before the wait, so that one more pass follows the end of the movement and the
        // final height is brought into view too.
        isGrowing = unfolding->IsUnfolding();
        co_await NextFrame();
        const Rect sight = _scrollRect->Viewport()->LocalRect();
        const Rect chapter = RectOf(*unfolding)->BoundsIn(*_scrollRect->Viewport());
        // Moves up by what sticks out below, but no further than the top edge allows. With a sight
        // of 0 to 1000, a row from -120 to 300 gives min(120, 700) = 120, and one from -400 to 800
        // gives min(400, 200) = 200.
        const float step = std::min(sight.Min.Y - chapter.Min.Y, sight.Max().Y - chapter.Max().Y);
        if (step > 0) _layout->SetAnchoredPosition(_layout->AnchoredPosition() + Vector2{0, step});
    }
}

Ref<UIJournalChapter> JournalUI::PriorityChapter() const {
    // The order of the tests counts before the order of the rows: a reward in the fifth chapter
    // wins over an active second one.
    for (const auto& isWanted : {&UIJournalChapter::HasUnclaimedReward, &UIJournalChapter::IsChapterInProcess}) {
        const auto found = std::ranges::find_if(
            _chapters, [&](const Ref<UIJournalChapter>& each) { return (each.Get()->*isWanted)(); });
        if (found != _chapters.end()) return *found;
    }
    return {};
}

Task<> JournalUI::ShowPriorityChapterAsync() {
    for (const Ref<UIJournalChapter>& chapter : _chapters) {
        chapter->Refresh();
        chapter->FoldUp();
    }
    const Task<> filled = FillAsync();
    co_await Seconds(_scrollingAnimationDelay, ClockKind::Unscaled);
    co_await filled;
    const Ref<UIJournalChapter> chapter = PriorityChapter();
    if (!chapter || !_isShown) co_return;
    const auto index = std::ranges::find(_chapters, chapter) - _chapters.begin();
    if (index > _autoScrollChapterIndexThreshold) {
        const float y = RectHelper::GetSnappingAnchoredPositionToCenter(*_scrollRect, *RectOf(*chapter),
                                                                        VerticalPivot::MiddleCenter)
                            .Y;
        const float now = _layout->AnchoredPosition().Y;
        _scrollAnimation =
            Tween::Value(now, y, std::abs(y - now) / _scrollSpeed,
                         Bind(_layout.Get(),
                              [this](float at) { _layout->SetAnchoredPosition({_layout->AnchoredPosition().X, at}); }))
                .SetEase(_scrollEase)
                .SetUnscaled();
        // Hide kills this tween; when the wait yields false, the chapter stays folded.
        if (!co_await _scrollAnimation.Quiet()) co_return;
    }
    chapter->OpenByItself();
}

void JournalUI::HandleClaim(const Ref<UIJournalChapter>& claimed) {
    claimed->Close();
    const Ref<UIJournalChapter> next = PriorityChapter();
    // The claimed row can come back as the one in process; it was just told to close and isn't
    // opened again.
    if (next && next != claimed) next->OpenByItself();
}

}  // namespace game
