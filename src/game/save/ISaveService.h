#pragma once

#include "game/save/RootSaveData.h"

namespace game {

/// Keeps the player's progress: one record under one key for each feature, which loads it at the start, holds it in
/// memory and hands it back after every change.
///
/// Saving is cheap enough for every single hit: it copies the record. The disk sees it within 10 seconds of game time,
/// at once while the game stands still, or when the player looks away, quits or a feature forces it. What was written
/// survives crashes and power cuts.
class ISaveService {
public:
    virtual ~ISaveService() = default;

    /// Begins the autosave; loading and saving work before it.
    virtual void Initialize() = 0;

    /// Stamps the record with the time.
    template <std::derived_from<RootSaveData> T>
    void Save(std::string_view key, T& data) {
        SaveRecord(key, data, ValueTypeOf<T>(), &data);
    }
    /// A new record if there is none, or none that can be read.
    template <std::derived_from<RootSaveData> T>
    T Load(std::string_view key) {
        static_assert(std::is_same_v<typename T::DescribedType, T>, "The record needs a REFLECT_DERIVED of its own");
        static const bool isWhole = IsWhole(ValueTypeOf<T>());
        static_cast<void>(isWhole);  // asked once
        T data;
        LoadRecord(key, ValueTypeOf<T>(), &data);
        return data;
    }
    virtual bool HasKey(std::string_view key) = 0;
    /// These two reach the disk with the next flush, but don't ask for one.
    virtual void Delete(std::string_view key) = 0;
    virtual void Clear() = 0;
    /// All slots with their backups, at once.
    virtual void WipeAll() = 0;

    virtual std::string ActiveSlot() const = 0;
    virtual void SwitchSlot(std::string_view slotId) = 0;
    /// Forgets what hasn't reached the disk yet.
    virtual void ReloadSlot() = 0;

    /// When it returns true, everything saved is on the disk. False if the disk refused: that is logged, nothing is
    /// lost from memory, and the autosave tries again. False also in a locked slot, which keeps nothing.
    virtual bool ForceSave() = 0;
    /// Begins to write at the end of the frame, with all that belongs to the same deed, and doesn't hold it up: for
    /// steps of the player that mustn't wait for the autosave.
    virtual void SaveSoon() = 0;

protected:
    virtual void SaveRecord(std::string_view key, RootSaveData& root, const ValueType& type, const void* record) = 0;
    virtual void LoadRecord(std::string_view key, const ValueType& type, void* record) = 0;

private:
    /// False, with an error for each record in it whose REFLECT leaves members out: they would be lost with each
    /// restart.
    static bool IsWhole(const ValueType& stored);
};

}  // namespace game
