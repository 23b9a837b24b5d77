/*
 * Keeps the preferences in memory, reads them from their file at the first access and writes them
 * back as a whole on Save or SaveBeside. Changes set isChanged, saving clears it, and a failed
 * write sets it again, so that the next save retries. Each state to be written gets a rising
 * number, by which Write tells old from new.
 */
#include "engine/data/Prefs.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Reflect.h"
#include "engine/log/Log.h"
#include "engine/tasks/Worker.h"

#include <mutex>

namespace engine {

namespace {

/// A key stands in one of the three: its type is part of what is kept.
struct Values {
    OrderedMap<std::string, int> Ints;
    OrderedMap<std::string, float> Floats;
    OrderedMap<std::string, std::string> Texts;
    REFLECT(Values, Ints, Floats, Texts)
};

std::optional<Values> loaded;
bool isChanged = false;
int onTheirWay = 0;  // states that are written beside the game

Files::Path PlaceOfFile() { return Files::DataFolder() / "preferences.json"; }

int NextState() {
    static int last = 0;
    return ++last;
}

/// The game and the worker both write the file, and an older state mustn't come last.
void Write(const Files::Path& file, const std::string& text, int state) {
    static std::mutex mutex;
    static int newest = 0;
    const std::lock_guard lock(mutex);
    // If the game writes state 5 while state 4 still waits on the worker, 4 comes later and is
    // dropped.
    if (state < newest) return;
    Files::Write(file, text);
    // Set only after the write: a state that failed mustn't keep out an older one that can still
    // be written.
    newest = state;
}

void PutAside(const Files::Path& file) {
    try {
        Files::Move(file, Files::DataFolder() / "preferences.damaged.json");
    } catch (const IoError& error) {
        Log::Error(error.what());
    }
}

Values Load() {
    Values values;
    const Files::Path file = PlaceOfFile();
    try {
        if (const std::optional<std::string> text = Files::Read(file)) Json::ReadInto(*text, values, Json::Mode::Save);
    } catch (const std::runtime_error& error) {
        Log::Error(file.string() + " can't be used and is put aside: " + error.what());
        PutAside(file);
    }
    return values;
}

Values& All() {
    if (!loaded) loaded = Load();
    return *loaded;
}

template <class T>
T Get(const OrderedMap<std::string, T>& values, std::string_view key, T otherwise) {
    // A key kept under another type isn't found here: GetFloat on a stored int gives the fallback.
    const auto found = values.find(key);
    return found == values.end() ? std::move(otherwise) : found->second;
}

template <class T>
void Store(OrderedMap<std::string, T>& values, std::string_view key, T value) {
    const auto found = values.find(key);
    if (found != values.end() && found->second == value) return;
    // Takes the key out of the other two maps as well. In its own map a changed key thereby moves
    // to the end.
    Prefs::Delete(key);
    values[key] = std::move(value);
    isChanged = true;
}

void TellFailure(const IoError& error) {
    isChanged = true;
    Log::Error(std::string("The preferences aren't saved. ") + error.what());
}

Task<> WriteBeside(std::string text) {
    ++onTheirWay;
    const Finally over([] { --onTheirWay; });
    try {
        // Path and number are settled before the worker runs, so the order doesn't depend on when
        // it gets to write.
        co_await Worker::Run(
            [file = PlaceOfFile(), text = std::move(text), state = NextState()] { Write(file, text, state); });
    } catch (const IoError& error) {
        TellFailure(error);
    }
}

}  // namespace

int Prefs::GetInt(std::string_view key, int otherwise) { return Get(All().Ints, key, otherwise); }
float Prefs::GetFloat(std::string_view key, float otherwise) { return Get(All().Floats, key, otherwise); }
std::string Prefs::GetText(std::string_view key, std::string_view otherwise) {
    return Get(All().Texts, key, std::string(otherwise));
}

void Prefs::Set(std::string_view key, int value) { Store(All().Ints, key, value); }
void Prefs::Set(std::string_view key, float value) { Store(All().Floats, key, value); }
void Prefs::Set(std::string_view key, std::string_view value) { Store(All().Texts, key, std::string(value)); }

bool Prefs::Has(std::string_view key) {
    return All().Ints.contains(key) || All().Floats.contains(key) || All().Texts.contains(key);
}

void Prefs::Delete(std::string_view key) {
    // Added up rather than joined with ||, so that all three erasures run.
    if (All().Ints.erase(key) + All().Floats.erase(key) + All().Texts.erase(key) > 0) isChanged = true;
}

void Prefs::DeleteAll() {
    All() = {};
    isChanged = true;
}

void Prefs::Save() {
    // A state on its way may not be on disk yet, so Save then writes even without changes; its
    // higher number makes the older state give way.
    if (!std::exchange(isChanged, false) && onTheirWay == 0) return;
    try {
        Write(PlaceOfFile(), Json::Write(All(), Json::Layout::Indented), NextState());
    } catch (const IoError& error) {
        TellFailure(error);
    }
}

void Prefs::SaveBeside() {
    // The text is made here, so the worker never touches the maps.
    if (std::exchange(isChanged, false)) WriteBeside(Json::Write(All(), Json::Layout::Indented)).Forget();
}

// Changes not yet saved are lost; the next access reads the file again.
void Prefs::Reload() {
    loaded.reset();
    isChanged = false;
}

}  // namespace engine
