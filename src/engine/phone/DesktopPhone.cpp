/*
 * Answers attribution and phone calls where there is no phone behind them. What would be reported
 * goes to the debug log, and questions get a fixed answer through a delegate one frame later, so
 * the caller has finished its own call by then.
 */
#include "engine/phone/DesktopPhone.h"

#include "engine/data/Ids.h"
#include "engine/log/Log.h"
#include "engine/time/Timers.h"

namespace engine {

void DesktopAttribution::SetParameter(const std::string& name, const std::string& value) {
    Log::Debug("Attribution: " + name + " is " + value);
}
void DesktopAttribution::Start(const AttributionConfig&) { Log::Debug("Attribution: started"); }
void DesktopAttribution::AskId(Delegate<void(const std::string&)> answer) {
    // The id is an empty string, so whoever asks must cope with having none.
    AfterFrames(1, Bind(this, [answer = std::move(answer)] { answer({}); }));
}
void DesktopAttribution::AskAttribution(Delegate<void(const std::optional<Attribution>&)> answer) {
    AfterFrames(1, Bind(this, [answer = std::move(answer)] { answer(std::nullopt); }));
}
// Just the token is logged; parameters, revenue and transaction id are dropped.
void DesktopAttribution::Track(const std::string& token, const TrackedParameters&, const std::optional<StorePrice>&,
                               const std::string&) {
    Log::Debug("Attribution: " + token);
}
void DesktopAttribution::TrackAdRevenue(const AdEvent& paid, int) {
    Log::Debug([&] { return "Attribution: revenue of " + paid.Unit; });
}

namespace {
// One set for the whole process, built at its first use. It belongs to no bridge, so a package
// marked through the static Install is seen by every bridge, including those created later.
std::set<std::string>& Installed() {
    static std::set<std::string> packages;
    return packages;
}
}  // namespace
bool DesktopPhoneBridge::IsInstalled(const std::string& package) const { return Installed().contains(package); }
void DesktopPhoneBridge::Install(const std::string& package) { Installed().insert(package); }

// Each Start draws a new id; until the first one SessionId is empty. Both arguments are ignored.
void DesktopPhoneBridge::Start(const std::string&, const std::string&) { _sessionId = NewId(); }
void DesktopPhoneBridge::SendEvent(const std::string& name, const std::string& json, const std::string&) {
    Log::Debug([&] { return "Event " + name + " " + json; });
}
void DesktopPhoneBridge::ShowConsent(Delegate<void(const std::string&)> answer) {
    AfterFrames(1, Bind(this, [answer = std::move(answer)] { answer("Done"); }));
}

}  // namespace engine
