#include "game/core/MonoUpdater.h"

namespace game {

REGISTER_TYPE(GlobalUpdate);

namespace {

std::vector<MonoUpdater*>& Updaters() {
    static std::vector<MonoUpdater*> updaters;
    return updaters;
}

/// By index, with the count read anew before every step: whoever joins is called in the same pass, and when one leaves,
/// the one behind it waits for the next.
template <class Call>
void CallAll(Call&& call) {
    for (size_t i = 0; i < Updaters().size(); ++i) call(*Updaters()[i]);
}

}  // namespace

void MonoUpdater::OnEnable() { Updaters().push_back(this); }
void MonoUpdater::OnDisable() {
    const auto found = std::ranges::find(Updaters(), this);
    if (found != Updaters().end()) Updaters().erase(found);
}

void GlobalUpdate::OnUpdate() {
    CallAll([](MonoUpdater& updater) { updater.OnGlobalUpdate(); });
}
void GlobalUpdate::OnFixedStep() {
    CallAll([](MonoUpdater& updater) { updater.OnGlobalFixedUpdate(); });
}
void GlobalUpdate::OnLateUpdate() {
    CallAll([](MonoUpdater& updater) { updater.OnGlobalLateUpdate(); });
}

}  // namespace game
