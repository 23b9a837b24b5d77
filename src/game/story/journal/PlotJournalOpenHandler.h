#pragma once

#include "game/story/journal/PlotJournalSaveDataHandler.h"

namespace game {

/// The rules by which quests fill the journal. A chapter is complete once all its lines are written. The one after a
/// complete chapter is active, and all others are closed; in an active one those lines are open that she writes next.
class PlotJournalOpenHandler final : public Object {
public:
    PlotJournalOpenHandler(PlotJournalRemoteData journal, ISaveService& saves, ITaskProvider& tasks);

    const PlotJournalRemoteData& Data() const { return _journal; }
    /// Null for one that isn't in the journal. Of two with the same id the first.
    const ChapterData* GetChapterByID(std::string_view chapterId) const;
    const ChapterData* GetChapterByStage(std::string_view stageId) const;

    bool IsStageCompleted(const StageData& stage) const { return _saves.IsStageComplete(stage.StageID); }
    bool IsStageOpen(const StageData& stage) const;
    bool IsChapterCompleted(const ChapterData& chapter) const { return _saves.IsChapterCompleted(chapter); }
    bool IsChapterActive(const ChapterData& chapter) const;
    bool IsChapterClosed(const ChapterData& chapter) const {
        return !IsChapterCompleted(chapter) && !IsChapterActive(chapter);
    }
    bool HasUnclaimedReward(const ChapterData& chapter) const {
        return IsChapterCompleted(chapter) && !_saves.IsRewardClaimed(chapter.ChapterID);
    }
    bool HasUnclaimedReward() const;
    void MarkRewardClaimed(const std::string& chapterId) { _saves.ClaimReward(chapterId); }

    // In this order, inside the end of the quest.

    Event<const StageData&> OnJournalStageOpened;
    Event<const ChapterData&> OnJournalChapterCompleted;
    Event<const ChapterData&> OnJournalChapterOpened;  // the one after it
    Event<const StageData&> OnJournalNextStageInProgress;

private:
    void Write(const StageData& stage);
    void TellOpenStages(const ChapterData& chapter);
    const ChapterData* Neighbour(const ChapterData& chapter, int step) const;

    const PlotJournalRemoteData _journal;
    PlotJournalSaveDataHandler _saves;
};

}  // namespace game
