/*
 * Carries out the debug panel's commands on slots, by calling the slot provider and the save
 * service. The commands differ in what becomes of the records that features hold in memory: some
 * leave them, some end the game, and some call the reload delegate.
 */
#include "game/save/SaveDebugOptions.h"

#include "engine/scene/Application.h"
#include "game/save/ISaveService.h"
#include "game/save/SaveSlots.h"

namespace game {

REGISTER_TYPE(SaveSlotDebugOptions);
PROPERTY(SaveSlotDebugOptions, ActiveSlot);
CALLABLE(SaveSlotDebugOptions, SwitchSlotOnly, SwitchAndRestart, SwitchToMainAndRestart, WipeAllSlotsAndRestart,
         FlushCurrentSlot, ClearCurrentSlot);
REGISTER_TYPE(SaveReloadDebugOptions);
CALLABLE(SaveReloadDebugOptions, SwitchSlotAndLoad, ReloadCurrentSlot);

// The pending slot starts as the active one, so a switch without editing it stays where it is.
SaveSlotDebugOptions::SaveSlotDebugOptions(ISlotProvider& slotProvider, ISaveService& saveService)
    : _slotProvider(slotProvider), _saveService(saveService), _pendingSlot(slotProvider.ActiveSlot()) {}

std::string SaveSlotDebugOptions::ActiveSlot() const { return _slotProvider.ActiveSlot(); }

// Features keep the records they have loaded; nothing here makes them load again.
void SaveSlotDebugOptions::SwitchSlotOnly() {
    _saveService.SwitchSlot(_pendingSlot);
    _saveService.ForceSave();
}

void SaveSlotDebugOptions::SwitchAndRestart() {
    _slotProvider.SetActiveSlot(_pendingSlot);
    _saveService.ForceSave();
    // Features load at the start, so ending the game is what makes them read anew.
    Application::Quit();
}

void SaveSlotDebugOptions::SwitchToMainAndRestart() {
    // Overwrites what was entered, so the panel's field agrees with the switch.
    _pendingSlot = SaveSlots::Main;
    SwitchAndRestart();
}

void SaveSlotDebugOptions::WipeAllSlotsAndRestart() {
    _slotProvider.SetActiveSlot(SaveSlots::Main);
    _saveService.WipeAll();
    Application::Quit();
}

void SaveSlotDebugOptions::FlushCurrentSlot() { _saveService.ForceSave(); }
void SaveSlotDebugOptions::ClearCurrentSlot() { _saveService.Clear(); }

SaveReloadDebugOptions::SaveReloadDebugOptions(ISaveService& saveService, Delegate<void()> reload)
    : _saveService(saveService), _reload(std::move(reload)), _pendingSlot(saveService.ActiveSlot()) {}

void SaveReloadDebugOptions::SwitchSlotAndLoad() {
    // The slot has to change before the reload, or the level would load from the old one.
    _saveService.SwitchSlot(_pendingSlot);
    _reload();
}

void SaveReloadDebugOptions::ReloadCurrentSlot() {
    _saveService.ReloadSlot();
    _reload();
}

}  // namespace game
