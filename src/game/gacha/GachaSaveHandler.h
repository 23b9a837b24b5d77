/*
 * Holds the saved record of calls for units and the handler that is the way to it. Simple reads
 * are answered here straight from the record, and the flags share one private Set. The interface
 * covers what tasks and the free first call need; banner and session counts are reached through
 * the class itself.
 */
#pragma once

#include "game/gacha/IGachaSaveHandler.h"
#include "game/save/SavedRecord.h"
#include "game/save/StringIntEntry.h"

namespace game {

// One offer and its count; an offer without an entry counts as 0.
struct GachaBannerEntry {
    int Id = 0;
    int ApplyCount = 0;
    REFLECT(GachaBannerEntry, Id, ApplyCount)
};

struct GachaSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GachaData";
    // The flags read the other way round from their names: each is false until the thing has
    // happened once, then stays true.
    bool IsFirstUnitGet = false;
    bool IsFirstPrimeRoll = false;
    bool IsFirstSimpleRaidCageOpen = false;
    // Rises with each AddOpenBox, whichever box it was.
    int AllBoxOpenCount = 0;
    std::vector<GachaBannerEntry> GachaBanners;
    std::vector<StringIntEntry> BoxOpenCount;
    std::vector<StringIntEntry> BoxOpenSessionCount;  // ten at once are one
    // An entry may hold 0, which differs from having none: that means no baseline was set.
    std::vector<StringIntEntry> ShardTaskBaseline;
    GachaSaveData() { Version = 3; }
    REFLECT_DERIVED(GachaSaveData, RootSaveData, IsFirstUnitGet, IsFirstPrimeRoll, IsFirstSimpleRaidCageOpen,
                    AllBoxOpenCount, GachaBanners, BoxOpenCount, BoxOpenSessionCount, ShardTaskBaseline)
};

class GachaSaveHandler final : public Object, public IGachaSaveHandler {
public:
    explicit GachaSaveHandler(ISaveService& saves) : _saves(saves), _record(saves) {}

    bool IsFirstUnitGet() const override { return _record->IsFirstUnitGet; }
    void SaveFirstUnitGet() override { Set(&GachaSaveData::IsFirstUnitGet); }
    bool IsFirstPrimeRollComplete() const { return _record->IsFirstPrimeRoll; }
    void SaveAsFirstPrimeRoll() { Set(&GachaSaveData::IsFirstPrimeRoll); }
    /// The first cage in a raid is free.
    bool IsFirstSimpleRaidCageOpen() const { return _record->IsFirstSimpleRaidCageOpen; }
    void SetFirstSimpleRaidCageOpen() { Set(&GachaSaveData::IsFirstSimpleRaidCageOpen); }

    /// Calls that were made under an offer since it last gave what it promises.
    int GetBannerApplyCount(int banner) const;
    void SetBannerApplyCount(int banner, int count);

    int GetBoxOpenCount(std::string_view boxId) const override;
    int GetAllBoxOpenCount() const { return _record->AllBoxOpenCount; }
    const std::vector<StringIntEntry>& GetAllBoxOpenSessionCounts() const { return _record->BoxOpenSessionCount; }
    // Counts one call. Pass false for the second and later calls of a batch, so that it stays one
    // session.
    void AddOpenBox(const std::string& boxId, bool countAsSession);

    // Empty if no baseline was set or it has been cleared, never 0 in its place.
    std::optional<int> TryGetShardTaskBaseline(std::string_view taskId) const override;
    void SetShardTaskBaseline(const std::string& taskId, int baseline) override;
    void ClearShardTaskBaseline(std::string_view taskId) override;

private:
    // Takes the flag as a pointer to member, so the three public setters share one rule for
    // saving.
    void Set(bool GachaSaveData::* flag);
    void SaveSoon();

    ISaveService& _saves;
    SavedRecord<GachaSaveData> _record;
};

}  // namespace game
