#pragma once

#include "game/save/ISaveService.h"

namespace game {

/// A feature's record of the player's progress. It is read at its first use, so nobody can forget to load it and then
/// write an empty one over what is stored.
///
///     struct PressSaveData : RootSaveData {
///         static constexpr std::string_view SaveKey = "PressData";
///         int Orders = 0;
///         REFLECT_DERIVED(PressSaveData, RootSaveData, Orders)
///     };
///     explicit PressService(ISaveService& saveService) : _record(saveService) {}
///     ...
///     ++_record->Orders;
///     _record.Save();
template <std::derived_from<RootSaveData> T>
class SavedRecord {
public:
    explicit SavedRecord(ISaveService& saveService) : _saveService(saveService) {}

    const T& operator*() const { return Get(); }
    T& operator*() { return Get(); }
    const T* operator->() const { return &Get(); }
    T* operator->() { return &Get(); }
    /// After each change.
    void Save() { _saveService.Save(T::SaveKey, Get()); }

private:
    T& Get() const {
        if (!_data) _data = _saveService.template Load<T>(T::SaveKey);
        return *_data;
    }

    ISaveService& _saveService;
    mutable std::optional<T> _data;
};

}  // namespace game
