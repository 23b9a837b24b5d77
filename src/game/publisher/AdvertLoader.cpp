/*
 * Loads adverts of one kind ahead of need, driven by a timer and by the networks' events. Each
 * Fetch sets the next Wait, so a failed load needs no timer of its own. A successful one stops the
 * chain, and Continue starts it again.
 */
#include "game/publisher/AdvertLoader.h"

#include "game/publisher/AdvertReports.h"

namespace game {

namespace {

constexpr int SecondsForEachAttempt = 5;
constexpr int LongestDelay = 35;

}  // namespace

void AdvertLoader::Begin(const std::string& unit) {
    if (!_unit.empty() || unit.empty()) return;
    _unit = unit;
    Wait();
}

void AdvertLoader::Take() {
    _isShowing = true;
    _next.Cancel();
}
void AdvertLoader::Continue() {
    _isShowing = false;
    Wait();
}

void AdvertLoader::Wait() {
    _next.Cancel();
    // The delay grows with the attempts: 0 at first, 15 s after 3, and 8 would give 40 but are
    // held at 35.
    _next = After(std::min(_attempts * SecondsForEachAttempt, LongestDelay), Bind<&AdvertLoader::Fetch>(this),
                  ClockKind::Unscaled);
}

void AdvertLoader::Fetch() {
    if (_isShowing) return;
    // While a load is under way none is added; the timer just comes round again after the same
    // delay.
    if (!_isFetching) {
        _isFetching = true;
        ++_attempts;
        AdvertReports::Step(_kind, "fetch");
        try {
            _adverts.Load(_kind, _unit);
        } catch (const std::exception& error) {
            Log::Exception(error);
            // Else the flag would stay set and the later rounds would skip the load.
            _isFetching = false;
        }
    }
    Wait();
}

void AdvertLoader::HandleEvent(const AdEvent& event) {
    if (event.Step != AdStep::Loaded && event.Step != AdStep::LoadFailed) return;
    _isFetching = false;
    if (event.Step == AdStep::LoadFailed) return;
    _attempts = 0;
    _next.Cancel();
}

}  // namespace game
