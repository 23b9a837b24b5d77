/*
 * Keeps a saved set of numeric ids behind an interface: Contains asks, while AddID and Reset
 * change the set and write it to the save.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct ObserversSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "ObserversData";

    // AddID looks before it adds, so an id doesn't enter twice through it.
    std::vector<uint32_t> IDs;
    REFLECT_DERIVED(ObserversSaveData, RootSaveData, IDs)
};

/// What the player was shown once, and won't be shown again.
class IObserversSaveHandler {
public:
    virtual ~IObserversSaveHandler() = default;
    virtual bool Contains(uint32_t id) const = 0;
    virtual void AddID(uint32_t id) = 0;
    virtual void Reset() = 0;
};

class ObserversSaveHandler final : public Object, public IObserversSaveHandler {
public:
    // Written into the record with each save.
    static constexpr int CurrentVersion = 1;

    explicit ObserversSaveHandler(ISaveService& saveService) : _data(saveService) {}

    bool Contains(uint32_t id) const override;
    void AddID(uint32_t id) override;
    void Reset() override;

private:
    // Stamps the version first, so changes go through here and not straight to the record.
    void Save();

    SavedRecord<ObserversSaveData> _data;
};

}  // namespace game
