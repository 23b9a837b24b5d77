/*
 * Bodies of the shared helpers: waiting for several routines, measuring and cutting marked-up
 * text, unloading unused assets, and checking ids. The clean-up is the one part that keeps state
 * between calls, a flag shared by all hosts.
 */
#include "game/core/Extensions.h"

#include "engine/data/Ids.h"
#include "engine/math/Text.h"

namespace game {

REGISTER_TYPE(AutoDestroy);
REGISTER_TYPE(Spliter);

namespace {

Routine WaitForEach(std::vector<RoutineHandle> running) {
    for (const RoutineHandle& handle : running) co_await handle;
}

}  // namespace

Routine WaitAll(Ref<Component> component, std::vector<Routine> routines) {
    std::vector<RoutineHandle> running;
    // This function is no coroutine itself, so the routines start at the call, even before the
    // returned one is run.
    for (const Routine& routine : routines) running.push_back(component->StartRoutine(routine));
    return WaitForEach(std::move(running));
}

int StringHelper::GetVisibleCount(std::string_view text) {
    int count = 0;
    bool isInTag = false;
    for (const auto& character : Characters(text)) {
        // The flag is set before counting and cleared after it, so neither bracket counts:
        // "<b>Hi</b>" gives 2. A "<" that is never closed hides all that follows.
        if (character.Bytes == "<") isInTag = true;
        if (!isInTag) ++count;
        if (character.Bytes == ">") isInTag = false;
    }
    return count;
}

void StringHelper::SplitVisible(std::string_view text, int max, std::string& head, std::string& tail) {
    size_t cut = 0;
    int visible = 0;
    bool isInTag = false;
    for (const auto& character : Characters(text)) {
        // Counted in bytes but by whole characters, so the cut never splits one.
        cut += character.Bytes.size();
        if (character.Bytes == "<") isInTag = true;
        const bool isVisible = !isInTag;
        if (character.Bytes == ">") isInTag = false;
        // For "<b>Hi</b>" and a max of 1, the head is "<b>H" and the tail "i</b>". If the visible
        // characters run out first, the head is the whole text and the tail is empty.
        if (isVisible && ++visible >= max) break;
    }
    const std::string whole(text);  // either result may be where the text comes from
    head = whole.substr(0, cut);
    tail = whole.substr(cut);
}

namespace {

bool isCleaning = false;

Routine CleanUp() {
    isCleaning = true;  // here, since nothing begins on an inactive host
    // Also when the host goes away on the way: or nothing would ever be cleaned again.
    const Finally done([] { isCleaning = false; });
    co_await Assets::UnloadUnused();
}

}  // namespace

void MemoryPressureHelper::TryCleanupBeforeAd(Component& host) {
    if (!isCleaning) host.StartRoutine(CleanUp());
}

void MemoryPressureHelper::TryCleanupOnPause(Component& host, bool pause) {
    if (pause && Assets::MemoryInUse() >= HighMemoryBytes) TryCleanupBeforeAd(host);
}

void ObjectUniqueId::ResetId() { ID = NewId(); }
void ObjectUniqueId::OnLoaded() const {
    if (ID.empty()) Log::Error("An object with saved state has an empty ID in its content");
}

void AutoDestroy::OnEnable() { DestroyAfter(Ref<SceneObject>(&Owner()), delayInSeconds); }

}  // namespace game
