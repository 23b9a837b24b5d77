/*
 * Keeps the story journal in step with the quests. The constructor marks the stages whose quests
 * are done and waits for the others, which come in through Write; that saves the stage and tells
 * the listeners what was completed and what opens next. Whether a chapter or stage is open isn't
 * stored but derived from the completed stages and the order of the lists.
 */
#include "game/story/journal/PlotJournalOpenHandler.h"

#include "game/tasks/ITaskProvider.h"

namespace game {

PlotJournalOpenHandler::PlotJournalOpenHandler(PlotJournalRemoteData journal, ISaveService& saves, ITaskProvider& tasks)
    : _journal(std::move(journal)), _saves(saves) {
    std::set<std::string_view> awaited;
    for (const ChapterData& chapter : _journal.Chapters) {
        for (const StageData& stage : chapter.ChapterStages) {
            if (tasks.IsTaskCompleted(stage.TaskOpenID)) {
                // Catches up without raising events.
                _saves.CompleteStage(stage.StageID);
            } else if (awaited.insert(stage.TaskOpenID).second) {  // a second line of the same quest comes next time
                // The action keeps a reference to the stage, and the set above holds views of its
                // id, so the chapters must not be changed or moved after this.
                tasks.AddOnTaskCompleteAction(stage.TaskOpenID, Bind(this, [this, &stage] { Write(stage); }), true);
            }
        }
    }
}

const ChapterData* PlotJournalOpenHandler::GetChapterByID(std::string_view chapterId) const {
    const auto chapter = std::ranges::find(_journal.Chapters, chapterId, &ChapterData::ChapterID);
    return chapter == _journal.Chapters.end() ? nullptr : &*chapter;
}

const ChapterData* PlotJournalOpenHandler::GetChapterByStage(std::string_view stageId) const {
    const auto chapter = std::ranges::find_if(_journal.Chapters, [stageId](const ChapterData& each) {
        return std::ranges::count(each.ChapterStages, stageId, &StageData::StageID) > 0;
    });
    return chapter == _journal.Chapters.end() ? nullptr : &*chapter;
}

const ChapterData* PlotJournalOpenHandler::Neighbour(const ChapterData& chapter, int step) const {
    // The index comes from the address, so the chapter must be an element of the journal itself,
    // not a copy. Of three chapters, the last has index 2, and a step of 1 gives 3, hence null.
    const ptrdiff_t index = &chapter - _journal.Chapters.data() + step;
    return index >= 0 && index < std::ssize(_journal.Chapters) ? &_journal.Chapters[static_cast<size_t>(index)]
                                                               : nullptr;
}

bool PlotJournalOpenHandler::IsChapterActive(const ChapterData& chapter) const {
    const ChapterData* before = Neighbour(chapter, -1);
    return !IsChapterCompleted(chapter) && (!before || IsChapterCompleted(*before));
}

bool PlotJournalOpenHandler::IsStageOpen(const StageData& stage) const {
    const ChapterData* chapter = GetChapterByStage(stage.StageID);
    if (!chapter) return false;
    if (IsChapterCompleted(*chapter)) return true;
    const auto place = std::ranges::find(chapter->ChapterStages, stage.StageID, &StageData::StageID);
    // Only the stage right before counts. With stages 1 and 3 done in an active chapter, both 2
    // and 4 are open. The test for the first stage must come first, as it has none before it.
    return IsChapterActive(*chapter) && (place == chapter->ChapterStages.begin() || IsStageCompleted(*(place - 1)));
}

bool PlotJournalOpenHandler::HasUnclaimedReward() const {
    return std::ranges::any_of(_journal.Chapters,
                               [this](const ChapterData& chapter) { return HasUnclaimedReward(chapter); });
}

void PlotJournalOpenHandler::Write(const StageData& stage) {
    // Not null, since the stage is one of the journal's own.
    const ChapterData& chapter = *GetChapterByStage(stage.StageID);
    // Taken before the stage is saved: only the stage that turns this from false to true completes
    // the chapter, so the chapter events aren't raised again for a later one.
    const bool wasCompleted = IsChapterCompleted(chapter);
    _saves.CompleteStage(stage.StageID);
    OnJournalStageOpened.RaiseGuarded(stage);
    if (wasCompleted || !IsChapterCompleted(chapter)) return TellOpenStages(chapter);
    OnJournalChapterCompleted.RaiseGuarded(chapter);
    const ChapterData* next = Neighbour(chapter, 1);
    if (!next) return;
    OnJournalChapterOpened.RaiseGuarded(*next);
    TellOpenStages(*next);
}

// Can raise the event for several stages, as quests may be done out of order, or for none if the
// chapter isn't active yet.
void PlotJournalOpenHandler::TellOpenStages(const ChapterData& chapter) {
    for (const StageData& stage : chapter.ChapterStages) {
        if (IsStageOpen(stage) && !IsStageCompleted(stage)) OnJournalNextStageInProgress.RaiseGuarded(stage);
    }
}

}  // namespace game
