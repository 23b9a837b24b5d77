/*
 * Declares the form in which the journal's progress is saved and the handler that reads and
 * extends it. Lines and rewards are kept apart, as a chapter can be complete long before its
 * reward is claimed.
 */
#pragma once

#include "game/save/SavedRecord.h"
#include "game/story/journal/PlotJournalRemoteData.h"

namespace game {

struct StageSaveData {
    std::string StageID;
    bool IsCompleted = false;
    REFLECT(StageSaveData, StageID, IsCompleted)
};
struct ChapterSaveData {
    std::string ChapterID;
    bool IsRewardClaimed = false;
    REFLECT(ChapterSaveData, ChapterID, IsRewardClaimed)
};
struct PlotJournalSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "PlotJournal";

    // Gets an entry when a line is written; an id without one counts as not complete.
    std::vector<StageSaveData> Stages;
    // One entry per chapter, not per reward: it stands for the gems and all resources together.
    std::vector<ChapterSaveData> Rewards;
    REFLECT_DERIVED(PlotJournalSaveData, RootSaveData, Stages, Rewards)
};

/// What is written already, and what was paid.
class PlotJournalSaveDataHandler {
public:
    explicit PlotJournalSaveDataHandler(ISaveService& saves) : _record(saves) {}

    void CompleteStage(const std::string& stageId);
    bool IsStageComplete(const std::string& stageId) const;
    /// One without stages is.
    bool IsChapterCompleted(const ChapterData& chapter) const;
    void ClaimReward(const std::string& chapterId);
    bool IsRewardClaimed(const std::string& chapterId) const;

private:
    SavedRecord<PlotJournalSaveData> _record;
};

}  // namespace game
