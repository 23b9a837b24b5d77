#include "engine/phone/DesktopAdverts.h"

#include "engine/time/Timers.h"

namespace engine {

void DesktopAdverts::Start() {
    AfterFrames(1, Bind(this, [this] {
                    if (!std::exchange(_isStarted, true)) OnStarted();
                }));
}

void DesktopAdverts::Load(AdKind kind, const std::string& unit) {
    if (kind == AdKind::Rewarded) Send({AdStep::Loaded}, unit);
}

bool DesktopAdverts::IsReady(AdKind kind, const std::string& unit) const {
    return kind == AdKind::Rewarded && _loaded.contains(unit);
}

void DesktopAdverts::Show(AdKind kind, const std::string& unit, const std::string& placement) {
    if (kind != AdKind::Rewarded) return;
    if (_loaded.erase(unit) > 0) {
        Send({AdStep::Rewarded, AdStep::Hidden}, unit, placement);
    } else {
        Send({AdStep::DisplayFailed}, unit, placement);
    }
}

void DesktopAdverts::ShowConsent(Delegate<void()> whenDone) { AfterFrames(1, std::move(whenDone)); }

void DesktopAdverts::Send(std::vector<AdStep> steps, const std::string& unit, const std::string& placement) {
    AfterFrames(1, Bind(this, [this, steps = std::move(steps), unit, placement] {
                    for (const AdStep step : steps) {
                        if (step == AdStep::Loaded) _loaded.insert(unit);
                        OnEvent.RaiseGuarded({.Step = step,
                                              .Unit = unit,
                                              .Placement = placement,
                                              .Error = step == AdStep::DisplayFailed ? "No advert was loaded" : ""});
                    }
                }));
}

}  // namespace engine
