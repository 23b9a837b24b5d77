/*
 * Copies the settings between the preferences and a JSON file by walking the record's reflected
 * fields. Save goes from the preferences to the file; Restore goes the other way, and only when
 * the preferences have no device id but the file does. The preferences are what counts, the file
 * is their copy.
 */
#include "game/publisher/PublisherSavedSettings.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/tasks/Worker.h"

namespace game {

namespace {

Files::Path PlaceOfFile() { return Files::DataFolder() / "PellmarkSettings.json"; }

// offlineTime becomes "pellmark_offlineTime", the key that PublisherOfflineManager uses. Renaming
// a member cuts it off from such keys and from what is already stored.
std::string KeyOf(const Field& field) { return "pellmark_" + std::string(field.Name); }

void ToPreferences(const PublisherSavedSettings& settings) {
    PublisherSavedSettings::Describe().ForEachField(&settings, [](const Field& field, const void* value) {
        const std::string key = KeyOf(field);
        switch (field.Type->Kind) {
            case ValueKind::Text:
                return Prefs::Set(key, *static_cast<const std::string*>(value));
            case ValueKind::Float:
                return Prefs::Set(key, *static_cast<const float*>(value));
            case ValueKind::Bool:
                return Prefs::Set(key, *static_cast<const bool*>(value) ? 1 : 0);
            // Whatever is left is taken for an int, so a member of another type needs a case of
            // its own here and in FromPreferences.
            default:
                return Prefs::Set(key, *static_cast<const int*>(value));
        }
    });
}

PublisherSavedSettings FromPreferences() {
    PublisherSavedSettings settings;
    PublisherSavedSettings::Describe().ForEachField(&settings, [](const Field& field, void* value) {
        const std::string key = KeyOf(field);
        switch (field.Type->Kind) {
            case ValueKind::Text:
                return void(*static_cast<std::string*>(value) = Prefs::GetText(key));
            case ValueKind::Float:
                return void(*static_cast<float*>(value) = Prefs::GetFloat(key));
            case ValueKind::Bool:
                return void(*static_cast<bool*>(value) = Prefs::GetInt(key) == 1);
            default:
                return void(*static_cast<int*>(value) = Prefs::GetInt(key));
        }
    });
    return settings;
}

Task<> Write(std::string text) {
    try {
        co_await Worker::Run([file = PlaceOfFile(), text = std::move(text)] { Files::Write(file, text); });
    } catch (const std::exception& error) {
        Log::Error(std::string("Setting save exception: ") + error.what());
    }
}

}  // namespace

void PublisherSavedSettings::Restore() {
    try {
        const std::optional<std::string> text = Files::Read(PlaceOfFile());
        if (!text) return;
        const auto settings = Json::Read<PublisherSavedSettings>(*text, Json::Mode::Save);
        // The device id marks a known install. Restore must therefore run before anything stores a
        // new one, or the file is ignored.
        if (!Prefs::Has("pellmark_deviceId") && !settings.deviceId.empty()) ToPreferences(settings);
    } catch (const std::exception& error) {
        Log::Error(std::string("Error loading settings from JSON: ") + error.what());
    }
}

void PublisherSavedSettings::Save() {
    Prefs::SaveBeside();
    // The preferences are read here, before the worker starts, so the file shows them as they are
    // at this call.
    Write(Json::Write(FromPreferences())).Forget();
}

}  // namespace game
