/*
 * Answers advert requests with events raised a frame later, so callers get no answer from within
 * their own call. A pair of kind and unit enters the loaded set when its Loaded step is sent and
 * leaves it when Take uses it up, so each successful Show needs a Load before it.
 */
#include "engine/phone/DesktopAdverts.h"

#include "engine/time/Timers.h"

namespace engine {

void DesktopAdverts::Start() {
    AfterFrames(1, Bind(this, [this] {
                    // Two calls of Start before the frame comes still raise OnStarted once.
                    if (!std::exchange(_isStarted, true)) OnStarted();
                }));
}

void DesktopAdverts::Load(AdKind kind, const std::string& unit) {
    if (kind == AdKind::Rewarded) Send({AdStep::Loaded}, {.Kind = kind, .Unit = unit});
}

bool DesktopAdverts::IsReady(AdKind kind, const std::string& unit) const { return _loaded.contains({kind, unit}); }

void DesktopAdverts::Show(AdKind kind, const std::string& unit, const std::string& placement) {
    if (kind != AdKind::Rewarded) return;
    const AdEvent advert{.Kind = kind, .Unit = unit, .Placement = placement};
    if (Take(kind, unit)) {
        Send({AdStep::Rewarded, AdStep::Hidden}, advert);
    } else {
        Send({AdStep::DisplayFailed}, advert);
    }
}

void DesktopAdverts::ShowConsent(Delegate<void()> whenDone) { AfterFrames(1, std::move(whenDone)); }

void DesktopAdverts::Send(std::vector<AdStep> steps, AdEvent advert) {
    AfterFrames(1, Bind(this, [this, steps = std::move(steps), advert = std::move(advert)] {
                    for (const AdStep step : steps) {
                        // A fresh copy for each step keeps the Step and Error of one from reaching
                        // the next.
                        AdEvent event = advert;
                        event.Step = step;
                        // Entered before the event is raised, so a listener can call IsReady or
                        // Show right away.
                        if (step == AdStep::Loaded) _loaded.insert({event.Kind, event.Unit});
                        if (step == AdStep::DisplayFailed) event.Error = "No advert was loaded";
                        OnEvent.RaiseGuarded(event);
                    }
                }));
}

void FailingAdverts::Load(AdKind kind, const std::string& unit) {
    // Nothing enters the loaded set, so showing a rewarded advert afterwards ends in
    // DisplayFailed.
    Send({AdStep::LoadFailed}, {.Kind = kind, .Unit = unit, .Error = "There are no adverts in this run"});
}

}  // namespace engine
