/*
 * Copies the features' records and gives the storage functions that make texts from the copies
 * later. A save marks the data dirty; the tick, the end of a frame or ForceSave turns that mark
 * into a flush, after refreshing the service's own record. A failed flush sets the mark again.
 * Loading runs from the storage's text through the serializer into a record that already holds its
 * defaults.
 */
#include "game/save/SaveService.h"

#include "engine/data/AnyValue.h"
#include "engine/device/Device.h"
#include "game/core/ICheatService.h"
#include "game/core/Ticks.h"
#include "game/messaging/IMessagingService.h"
#include "game/save/ISaveSerializer.h"
#include "game/save/ISaveStorage.h"
#include "game/save/SaveDebugOptions.h"
#include "game/save/SaveMessages.h"
#include "game/save/SaveSlots.h"

namespace game {

// Follows element types and fields downwards, since records may sit inside lists or other records.
// The &= doesn't stop at a false result, so further incomplete records are reported in the same
// call.
bool ISaveService::IsWhole(const ValueType& stored) {
    if (stored.Element) return IsWhole(*stored.Element());
    if (!stored.Fields || stored.Custom) return true;
    const TypeDescription& record = stored.Fields();
    bool isWhole = record.Unnamed == 0;
    if (!isWhole) {
        Log::Error(Format("{0} has members that its REFLECT doesn't name: {1} of them won't be saved", record.Name,
                          record.Unnamed));
    }
    for (const Field& field : record.Fields) isWhole &= IsWhole(*field.Type);
    return isWhole;
}

SaveService::SaveService(ISaveSerializer& serializer, ISaveStorage& storage, ISlotProvider& slotProvider,
                         ICheatService& cheatService, IMessagingService& messagingService, Device& device,
                         ApplicationInfo application)
    : _serializer(serializer),
      _storage(storage),
      _slotProvider(slotProvider),
      _cheatService(cheatService),
      _messagingService(messagingService),
      _device(device),
      _application(std::move(application)) {}
SaveService::~SaveService() = default;

void SaveService::Initialize() {
    _debugOptions = New<SaveSlotDebugOptions>(_slotProvider, *this);
    _cheatService.RegisterDebugObject(_debugOptions);
    _messagingService.Subscribe<TickData>(Bind<&SaveService::OnTick>(this), SubscriptionType::Permanent);
}

void SaveService::Dispose() { _messagingService.Unsubscribe<TickData>(Bind<&SaveService::OnTick>(this)); }

void SaveService::SaveRecord(std::string_view key, RootSaveData& root, const ValueType& type, const void* record) {
    // Stamped before the copy is made, or the stored record would carry the previous time.
    root.SavedAtUtc = DateTime::UtcNow().ToText();
    Write(key, type, record);
    _hasDirtyData = true;
    // In windows the game stands still, and with it the autosave: what is paid there would wait until she has left.
    if (Clock::TimeScale() == 0) SaveSoon();
}

/// Copies the record: making its text takes several times as long, and is left to whoever needs the text. The copy goes
/// over the last one if it can, which allocates next to nothing.
void SaveService::Write(std::string_view key, const ValueType& type, const void* record) {
    // The storage's function shares this copy, so a later write also changes the text still to be
    // made. Three saves under a new key allocate one AnyValue and copy into it three times.
    std::shared_ptr<AnyValue>& copy = _copies[std::string(key)];
    if (!copy || copy->Type() != &type) copy = std::make_shared<AnyValue>(type);
    type.Copy(copy->Data(), record);
    _storage.Write(key,
                   [copy, &serializer = _serializer] { return serializer.Serialize(*copy->Type(), copy->Data()); });
}

void SaveService::LoadRecord(std::string_view key, const ValueType& type, void* record) {
    const std::optional<std::string> text = _storage.Read(key);
    // Without a text the record stays as its constructor made it.
    if (!text) return;
    try {
        _serializer.Deserialize(*text, type, record);
    } catch (const std::exception& error) {
        Log::Error("[SaveService] Failed to deserialize \"" + std::string(key) + "\" (" +
                   std::string(type.Fields().Name) + "): " + error.what() + ". Returning defaults.");
    }
}

bool SaveService::HasKey(std::string_view key) { return _storage.HasKey(key); }
void SaveService::Delete(std::string_view key) { _storage.Delete(key); }
void SaveService::Clear() { _storage.Clear(); }
void SaveService::WipeAll() { _storage.ClearAll(); }
std::string SaveService::ActiveSlot() const { return _slotProvider.ActiveSlot(); }
void SaveService::SwitchSlot(std::string_view slotId) { _slotProvider.SetActiveSlot(slotId); }
void SaveService::ReloadSlot() { _storage.InvalidateReadCache(); }

void SaveService::OnTick(const TickData& tick) {
    _autoSaveTimer += tick.Delta;
    // Time counts on during a flush, so an autosave that falls due meanwhile starts with the first
    // tick after it.
    if (_autoSaveTimer < AutoSaveCooldownSeconds || _storage.IsFlushing()) return;
    FlushIfDirtyAsync().Forget();
    // Keeps the overshoot: from 10.25 the timer goes on at 0.25.
    _autoSaveTimer -= AutoSaveCooldownSeconds;
}

/// Stays dirty while another flush writes: that one took its share before.
Task<> SaveService::FlushIfDirtyAsync() {
    if (!_hasDirtyData || _storage.IsFlushing()) co_return;
    // Cleared before the await, so that a save arriving during the writing marks the data dirty
    // again.
    _hasDirtyData = false;
    try {
        UpdateMeta();
        // Comes after UpdateMeta, which adds a copy too. The storage's functions keep the old
        // copies alive, and the next Write makes a new one.
        _copies.clear();  // from now on another thread reads them
        co_await _storage.FlushAsync();
    } catch (const std::exception& error) {
        _hasDirtyData = true;
        Log::Error(std::string("[SaveService] Async flush failed: ") + error.what());
        _messagingService.Publish(AutosaveFailedMessage{});
    }
}

bool SaveService::ForceSave() {
    // While a flush runs, a cleared mark doesn't mean that the data has arrived: that flush can
    // still fail.
    if (!_hasDirtyData && !_storage.IsFlushing()) return true;
    bool isWritten = false;
    try {
        UpdateMeta();
        isWritten = _storage.Flush();
    } catch (const std::exception& error) {
        _hasDirtyData = true;
        Log::Error(std::string("[SaveService] Forced save failed: ") + error.what());
        return false;
    }
    _hasDirtyData = !isWritten;
    _autoSaveTimer = 0;
    return isWritten;
}

void SaveService::SaveSoon() {
    if (!std::exchange(_isSavingSoon, true)) SaveAtEndOfFrame().Forget();
}

Task<> SaveService::SaveAtEndOfFrame() {
    co_await At(FramePoint::End);
    _isSavingSoon = false;
    // FlushIfDirtyAsync returns at once in this case; the full timer makes the autosave due
    // instead.
    if (_storage.IsFlushing()) _autoSaveTimer = AutoSaveCooldownSeconds;  // once that is over
    co_await FlushIfDirtyAsync();
}

void SaveService::UpdateMeta() {
    // Loaded first to keep PlayerId, which isn't set here. It is stored with Write because Save
    // would mark the data dirty again, and each flush would bring about another.
    auto meta = Load<SaveMetaData>(SaveMetaData::SaveKey);
    meta.Version = SaveMetaData::CurrentVersion;
    meta.SavedAtUtc = meta.LastSavedAtUtc = DateTime::UtcNow().ToText();
    meta.AppVersion = _application.Version;
    meta.DeviceId = _device.Id();
    Write(SaveMetaData::SaveKey, ValueTypeOf<SaveMetaData>(), &meta);
}

}  // namespace game
