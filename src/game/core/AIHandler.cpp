/*
 * Gathers the boxes of changed ground in one list and hands them, merged, to the navigation as a
 * batch. List, timer and time of the last scan are shared by all callers. Rescan and
 * RescanImmediate leave the work to the timer, the raid calls do it at once, and both ways end in
 * Submit, which empties the list.
 */
#include "game/core/AIHandler.h"

#include "engine/navigation/Navigation.h"

namespace game {

namespace {

constexpr float MergeRadius = 5;  // metres, and the size of the cells in which areas are compared
constexpr float UpdateDelay = 1.5f;

std::vector<Bounds> pending;
std::optional<double> lastUpdateTime;
Tween timer;

using Cell = std::tuple<int, int, int>;
Cell CellOf(const Bounds& box) {
    // Rounds down, also below zero: -1 falls into cell -1 and 4 into cell 0. A plain cast would
    // put both into cell 0.
    const auto place = [](float value) { return static_cast<int>(std::floor(value / MergeRadius)); };
    return {place(box.Center.X), place(box.Center.Y), place(box.Center.Z)};
}

/// Areas of one cell that lie close grow together. The last ones are tried first.
std::vector<Bounds> Merge(const std::vector<Bounds>& boxes) {
    // Only boxes of one cell are compared. Centres at 4.9 and 5.1 on one axis fall into cells 0
    // and 1 and stay two boxes.
    std::map<Cell, std::vector<Bounds>> cells;
    for (const Bounds& box : boxes) cells[CellOf(box)].push_back(box);
    std::vector<Bounds> merged;
    for (auto& [cell, rest] : cells) {
        while (!rest.empty()) {
            Bounds current = rest.front();
            rest.erase(rest.begin());
            // Goes backwards, so that erasing an entry doesn't shift those still to be tried.
            for (size_t i = rest.size(); i-- > 0;) {
                if (Distance(current.Center, rest[i].Center) >= MergeRadius) continue;
                current.Encapsulate(rest[i]);
                rest.erase(rest.begin() + static_cast<ptrdiff_t>(i));
            }
            merged.push_back(current);
        }
    }
    return merged;
}

void Submit() {
    // Empties the list before anything is checked, so without active navigation the waiting
    // requests are dropped and not kept for later.
    const std::vector<Bounds> boxes = Merge(std::exchange(pending, {}));
    Navigation* navigation = Navigation::Current();
    if (boxes.empty() || !navigation || !navigation->IsActive()) return;
    navigation->SetBatching(true);
    for (const Bounds& box : boxes) navigation->UpdateArea(box);
    navigation->SetBatching(false);
    lastUpdateTime = Clock::Now(ClockKind::Game);
}

void SubmitAfter(float seconds) {
    // Ends the old timer first, so that no more than one is under way.
    timer.Kill();
    timer = DelayedCall(seconds, Bind<&Submit>()).SetUnscaled();
}

void SubmitNow() {
    timer.Kill();
    Submit();
}

}  // namespace

void AIHandler::Rescan(const Bounds& box) {
    pending.push_back(box);
    // A running timer isn't put off: boxes that come at 0 and at 1 second both go out at 1.5.
    // Starting anew each time could delay a steady stream without end.
    if (!IsTimerRunning()) SubmitAfter(UpdateDelay);
}
void AIHandler::RescanImmediate(const Bounds& box) {
    pending.push_back(box);
    SubmitAfter(0);
}
void AIHandler::ForceRescan(const Bounds& box) { RescanRaidChunks({box}); }
void AIHandler::RescanRaidChunks(const std::vector<Bounds>& boxes) {
    pending.insert(pending.end(), boxes.begin(), boxes.end());
    SubmitNow();
}

Task<> AIHandler::RescanRaidChunksAsync(std::vector<Bounds> boxes, CancelToken token) {
    // Submitted before the wait, which would otherwise find nothing queued and end early.
    RescanRaidChunks(boxes);
    co_await WaitForGraphUpdatesAsync(token);
}
Task<> AIHandler::WaitForGraphUpdatesAsync(CancelToken token) {
    // Looks the navigation up at each check, since it may go during the wait; that ends the wait
    // too.
    const auto isReady = [] {
        const Navigation* navigation = Navigation::Current();
        return !navigation || !navigation->IsActive() || !(navigation->HasQueuedUpdates() || navigation->IsUpdating());
    };
    const Navigation* navigation = Navigation::Current();
    if (navigation && navigation->IsActive()) co_await Until(isReady).With(token);
}

bool AIHandler::IsTimerRunning() { return timer.IsAlive(); }
bool AIHandler::IsCanUpdate() {
    // Also true before the first scan.
    return !lastUpdateTime || Clock::Now(ClockKind::Game) - *lastUpdateTime >= UpdateDelay;
}

}  // namespace game
