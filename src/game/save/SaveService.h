/*
 * Declares the service between the features' records and the storage, with the record it keeps
 * about itself. Saves leave copies and a dirty mark behind; the timer and the two flags decide
 * when these go to disk.
 */
#pragma once

#include "engine/device/ApplicationInfo.h"
#include "game/save/ISaveService.h"

namespace game {

class ISaveSerializer;
class ISaveStorage;
class ISlotProvider;
class SaveSlotDebugOptions;

/// The service's own record.
struct SaveMetaData : RootSaveData {
    static constexpr std::string_view SaveKey = "meta";
    static constexpr int CurrentVersion = 2;

    // Gets the same time as SavedAtUtc at each flush.
    std::string LastSavedAtUtc;
    std::string AppVersion;
    std::string DeviceId;
    std::string PlayerId;  // kept as it is
    REFLECT_DERIVED(SaveMetaData, RootSaveData, LastSavedAtUtc, AppVersion, DeviceId, PlayerId)
};

// Keeps references to its collaborators, so they have to outlive it, and the serializer also has
// to outlive the texts still waiting in the storage.
class SaveService final : public Object, public ISaveService, public IDisposable {
public:
    static constexpr float AutoSaveCooldownSeconds = 10;  // of game time

    SaveService(ISaveSerializer& serializer, ISaveStorage& storage, ISlotProvider& slotProvider,
                ICheatService& cheatService, IMessagingService& messagingService, Device& device,
                ApplicationInfo application);
    ~SaveService() override;

    void Initialize() override;
    void Dispose() override;
    bool HasKey(std::string_view key) override;
    void Delete(std::string_view key) override;
    void Clear() override;
    void WipeAll() override;
    std::string ActiveSlot() const override;
    void SwitchSlot(std::string_view slotId) override;
    void ReloadSlot() override;
    bool ForceSave() override;
    void SaveSoon() override;

private:
    void SaveRecord(std::string_view key, RootSaveData& root, const ValueType& type, const void* record) override;
    void LoadRecord(std::string_view key, const ValueType& type, void* record) override;
    void Write(std::string_view key, const ValueType& type, const void* record);
    void UpdateMeta();
    void OnTick(const TickData& tick);
    Task<> FlushIfDirtyAsync();
    Task<> SaveAtEndOfFrame();

    ISaveSerializer& _serializer;
    ISaveStorage& _storage;
    ISlotProvider& _slotProvider;
    ICheatService& _cheatService;
    IMessagingService& _messagingService;
    Device& _device;
    ApplicationInfo _application;
    Ptr<SaveSlotDebugOptions> _debugOptions;
    // The latest copy for each key, shared with the functions that the storage holds. Emptied
    // before a background flush, so that later saves can't change a record while it is being read
    // there.
    std::unordered_map<std::string, std::shared_ptr<AnyValue>> _copies;
    float _autoSaveTimer = 0;
    // Set by saves and by flushes that failed or were refused, but not by Delete or Clear.
    bool _hasDirtyData = false;
    // However many ask for a save within a frame, one task waits for its end.
    bool _isSavingSoon = false;
};

/// On the project object.
class SaveServiceInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(SaveServiceInstaller)
};

}  // namespace game
