/*
 * Keeps the journal's progress as two lists in one saved record, the written lines and the paid
 * chapters, and answers each question by searching them. Writing a line or claiming a reward a
 * second time changes and saves nothing. Whether a chapter is complete isn't stored but worked out
 * from its lines.
 */
#include "game/story/journal/PlotJournalSaveDataHandler.h"

namespace game {

void PlotJournalSaveDataHandler::CompleteStage(const std::string& stageId) {
    if (std::ranges::count(_record->Stages, stageId, &StageSaveData::StageID) > 0) return;
    _record->Stages.push_back({stageId, true});
    _record.Save();
}

bool PlotJournalSaveDataHandler::IsStageComplete(const std::string& stageId) const {
    return std::ranges::any_of(_record->Stages,
                               [&](const StageSaveData& each) { return each.IsCompleted && each.StageID == stageId; });
}

bool PlotJournalSaveDataHandler::IsChapterCompleted(const ChapterData& chapter) const {
    // Lines are saved by their id alone, so one that stands in two chapters counts for both.
    return std::ranges::all_of(chapter.ChapterStages,
                               [this](const StageData& stage) { return IsStageComplete(stage.StageID); });
}

void PlotJournalSaveDataHandler::ClaimReward(const std::string& chapterId) {
    if (IsRewardClaimed(chapterId)) return;
    _record->Rewards.push_back({chapterId, true});
    _record.Save();
}

bool PlotJournalSaveDataHandler::IsRewardClaimed(const std::string& chapterId) const {
    return std::ranges::any_of(_record->Rewards, [&](const ChapterSaveData& each) {
        return each.IsRewardClaimed && each.ChapterID == chapterId;
    });
}

}  // namespace game
