#pragma once

#include "game/save/ISaveStorage.h"

namespace game {

/// What was saved and deleted since the disk was written the last time.
struct PendingSaves {
    std::unordered_map<std::string, SaveText> Texts;  // an empty one: the key was deleted
    bool IsSlotCleared = false;                       // before any of the texts was written

    bool IsEmpty() const { return Texts.empty() && !IsSlotCleared; }
    /// Null if the key stands as it does on the disk; an empty text if it holds nothing any more.
    const SaveText* Find(std::string_view key) const {
        static const SaveText nothing;
        const auto found = Texts.find(std::string(key));
        if (found != Texts.end()) return &found->second;
        return IsSlotCleared ? &nothing : nullptr;
    }
    /// Takes back what couldn't be written, except where something newer came.
    void PutBack(PendingSaves&& older) {
        if (IsSlotCleared) return;
        IsSlotCleared = older.IsSlotCleared;
        Texts.merge(older.Texts);
    }
};

}  // namespace game
