#pragma once

// The story as Juno writes it down: `content/Configs/PlotJournalConfig.json`, unless the publisher has another one. All
// texts are shown as they stand, or are codes of texts in the table.

namespace game {

struct JournalRemoteResourceCapacity {
    int ResourceID = 0;
    int ResourceCount = 0;
    REFLECT(JournalRemoteResourceCapacity, ResourceID, ResourceCount)
};

struct PlotJournalReward {
    int GemsReward = 0;
    std::vector<JournalRemoteResourceCapacity> ResourcesReward;
    REFLECT(PlotJournalReward, GemsReward, ResourcesReward)
};

struct StageData {
    std::string StageID;     // stands in saves
    std::string TaskOpenID;  // the quest after which she writes it
    std::string Description;
    REFLECT(StageData, StageID, TaskOpenID, Description)
};

struct ChapterData {
    std::string ChapterID;  // stands in saves
    std::string Header;     // up to the first colon in another colour
    std::vector<StageData> ChapterStages;
    PlotJournalReward Reward;
    REFLECT(ChapterData, ChapterID, Header, ChapterStages, Reward)
};

struct PlotJournalRemoteData {
    bool IsActive = false;         // else there is no journal
    std::string ActivationTaskID;  // empty: it is there from the beginning
    std::string ActiveStageText;   // in the place of the line that comes next
    std::vector<ChapterData> Chapters;
    REFLECT(PlotJournalRemoteData, IsActive, ActivationTaskID, ActiveStageText, Chapters)
};

class PlotJournalConfig final : public Asset {
public:
    PlotJournalRemoteData Journal;
    REFLECT(PlotJournalConfig, Journal)
};

}  // namespace game
