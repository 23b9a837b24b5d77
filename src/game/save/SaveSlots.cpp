/*
 * Keeps the locks of save slots in one small JSON file beside the saves. Nothing is cached: each
 * question reads the file, and each change reads it, alters the list and stores it whole. Names
 * that aren't valid count as unlocked and are never entered.
 */
#include "game/save/SaveSlots.h"

#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

namespace game {

namespace {

struct SlotMetadataEntry {
    std::string SlotName;
    bool IsLocked = false;
    REFLECT(SlotMetadataEntry, SlotName, IsLocked)
};

struct SlotMetadataManifest {
    std::vector<SlotMetadataEntry> Slots;
    REFLECT(SlotMetadataManifest, Slots)
};

Files::Path ManifestFile() { return SaveFolder() / "slots-manifest.json"; }

/// A missing or damaged file locks nothing.
SlotMetadataManifest LoadManifest() {
    try {
        return Json::Read<SlotMetadataManifest>(Files::Read(ManifestFile()).value_or(""), Json::Mode::Save);
    } catch (const DataError&) {
        return {};
    }
}

void SaveManifest(const SlotMetadataManifest& manifest) {
    // The file exists only while some slot is locked. Lock "a" and "b", then unlock "a": both
    // entries stay, "a" as unlocked. Unlock "b" as well and the file is deleted.
    if (std::ranges::any_of(manifest.Slots, &SlotMetadataEntry::IsLocked)) {
        Files::Write(ManifestFile(), Json::Write(manifest, Json::Layout::Indented));
    } else {
        Files::Delete(ManifestFile());
    }
}

}  // namespace

std::filesystem::path SaveFolder() { return Files::DataFolder() / "saves"; }

bool SaveSlots::IsValidName(std::string_view slot) { return Files::IsValidName(slot); }

bool SlotMetadataRepository::IsLocked(std::string_view slotName) const {
    if (!SaveSlots::IsValidName(slotName)) return false;
    const SlotMetadataManifest manifest = LoadManifest();
    const auto slot = std::ranges::find(manifest.Slots, slotName, &SlotMetadataEntry::SlotName);
    return slot != manifest.Slots.end() && slot->IsLocked;
}

void SlotMetadataRepository::SetLocked(std::string_view slotName, bool isLocked) {
    if (!SaveSlots::IsValidName(slotName)) return;
    SlotMetadataManifest manifest = LoadManifest();
    const auto slot = std::ranges::find(manifest.Slots, slotName, &SlotMetadataEntry::SlotName);
    // An unknown slot gets an entry even when it is being unlocked; SaveManifest then decides
    // whether there is anything to keep.
    if (slot == manifest.Slots.end()) {
        manifest.Slots.push_back({std::string(slotName), isLocked});
    } else {
        slot->IsLocked = isLocked;
    }
    SaveManifest(manifest);
}

void SlotMetadataRepository::CopyLockedState(std::string_view sourceSlotName, std::string_view destinationSlotName) {
    // Without this check an invalid source would read as unlocked and take the lock off the
    // destination. SetLocked checks the destination's name itself.
    if (SaveSlots::IsValidName(sourceSlotName)) SetLocked(destinationSlotName, IsLocked(sourceSlotName));
}

// Forgets the slot's lock only and leaves its saves alone. If that was the last lock, the file
// goes with it.
void SlotMetadataRepository::RemoveSlot(std::string_view slotName) {
    if (!SaveSlots::IsValidName(slotName)) return;
    SlotMetadataManifest manifest = LoadManifest();
    std::erase_if(manifest.Slots, [&](const SlotMetadataEntry& entry) { return entry.SlotName == slotName; });
    SaveManifest(manifest);
}

}  // namespace game
