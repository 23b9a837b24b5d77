/*
 * Declares two pages of commands for trying out save slots. The first works on slots and ends the
 * game where a fresh start is needed, while the second loads the level again within the running
 * game.
 */
#pragma once

namespace game {

class ISlotProvider;

/// Pages of the debug panel.
class SaveSlotDebugOptions final : public Object {
public:
    SaveSlotDebugOptions(ISlotProvider& slotProvider, ISaveService& saveService);

    std::string ActiveSlot() const;
    void SwitchSlotOnly();
    void SwitchAndRestart();
    void SwitchToMainAndRestart();
    void WipeAllSlotsAndRestart();
    void FlushCurrentSlot();
    void ClearCurrentSlot();

private:
    ISlotProvider& _slotProvider;
    ISaveService& _saveService;
    // Only a choice: it takes effect when one of the switch commands runs.
    std::string _pendingSlot;

public:
    REFLECT(SaveSlotDebugOptions, _pendingSlot)
};

class SaveReloadDebugOptions final : public Object {
public:
    /// `reload` loads the current level anew.
    SaveReloadDebugOptions(ISaveService& saveService, Delegate<void()> reload);

    void SwitchSlotAndLoad();
    void ReloadCurrentSlot();

private:
    ISaveService& _saveService;
    Delegate<void()> _reload;
    std::string _pendingSlot;

public:
    REFLECT(SaveReloadDebugOptions, _pendingSlot)
};

}  // namespace game
