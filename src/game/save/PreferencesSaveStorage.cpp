/*
 * Stores each text as a preference named after the active slot and the key, so every call follows
 * the slot that is active at that moment. The names written are remembered as well, because Clear
 * works from that list.
 */
#include "game/save/PreferencesSaveStorage.h"

#include "engine/data/Prefs.h"
#include "game/save/SaveSlots.h"

namespace game {

std::string PreferencesSaveStorage::Prefixed(std::string_view key) const {
    return _slotProvider.ActiveSlot().append("/").append(key);
}

void PreferencesSaveStorage::Write(std::string_view key, SaveText text) {
    const std::string prefixed = Prefixed(key);
    // Makes the text at once, on the caller's thread, instead of keeping the function for the
    // flush.
    Prefs::Set(prefixed, text());
    _writtenKeys.insert(prefixed);
}
std::optional<std::string> PreferencesSaveStorage::Read(std::string_view key) {
    return HasKey(key) ? std::optional(Prefs::GetText(Prefixed(key))) : std::nullopt;
}
bool PreferencesSaveStorage::HasKey(std::string_view key) { return Prefs::Has(Prefixed(key)); }
void PreferencesSaveStorage::Delete(std::string_view key) {
    Prefs::Delete(Prefixed(key));
    _writtenKeys.erase(Prefixed(key));
}

void PreferencesSaveStorage::Clear() {
    // The slash in the prefix matters: clearing slot "a" leaves "ab/x" alone.
    std::erase_if(_writtenKeys, [slot = Prefixed("")](const std::string& key) {
        if (!key.starts_with(slot)) return false;
        Prefs::Delete(key);
        return true;
    });
}
void PreferencesSaveStorage::ClearAll() {
    Prefs::DeleteAll();
    _writtenKeys.clear();
}

bool PreferencesSaveStorage::Flush() {
    Prefs::Save();
    return true;
}
Task<> PreferencesSaveStorage::FlushAsync() {
    // Nothing is awaited, so there is no flush in progress to report.
    Flush();
    co_return;
}

}  // namespace game
