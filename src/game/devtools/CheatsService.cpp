/*
 * Starts the debug panel when the cheat provider reports debug mode, and passes it the objects
 * that other code registers. Objects may come before the panel is ready: they wait in a list that
 * Initialize hands over. A counter of clicks on a separate, persistent object opens the panel.
 */
#include "game/devtools/CheatsService.h"

#include "engine/debug/DebugPanel.h"
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherSdk.h"

namespace game {

REGISTER_TYPE(DebugPanelActivator);
CALLABLE(DebugPanelActivator, Click);
REGISTER_TYPE(CheatsServiceInstaller);
REGISTER_TYPE(PublisherCheatProviderProjectInstaller);

bool PublisherCheatProvider::IsDebug() const { return PublisherSdk::debug; }

void CheatsService::Initialize() {
    if (!_cheatProvider.IsDebug()) return;
    DebugPanel::Initialize();
    _isCheatRuntimeReady = DebugPanel::IsInitialized();
    // Inactive activators count too, so one that is switched off doesn't get a second beside it.
    if (FindAll<DebugPanelActivator>(Inactive::Include).empty()) {
        const Ref<SceneObject> activator = CreateObject(std::string(ActivatorObjectName));
        Scenes::KeepAcrossLoads(*activator);
        activator->Add<DebugPanelActivator>();
    }
    // The list is emptied before the loop: if the panel failed to start, RegisterDebugObject
    // appends to the list again, which must not be the one being walked.
    for (const auto& [provider, category] : std::exchange(_pendingProviders, {}))
        RegisterDebugObject(provider, category);
}

void CheatsService::RegisterDebugObject(const Ref<Object>& provider, const std::string& category) {
    if (!provider) return;
    if (_isCheatRuntimeReady) {
        DebugPanel::Add(provider, category);
    } else {
        _pendingProviders.emplace_back(provider, category);
    }
}

void CheatsService::UnregisterDebugObject(const Ref<Object>& provider) {
    // A provider may still be waiting, so it is dropped here as well, or Initialize would add it
    // later.
    std::erase_if(_pendingProviders, [&](const auto& pending) { return pending.first == provider; });
    if (_isCheatRuntimeReady) DebugPanel::Remove(provider);
}

void CheatsService::ApplyDpiScale() { DebugPanel::SetScale(UiScale); }

void DebugPanelActivator::Click() {
    if (++_clicks < ClicksNeeded) return;
    _clicks = 0;
    DebugPanel::Show();
}

void CheatsServiceInstaller::Install(Container& container) {
    container.Bind<ICheatService>().To<CheatsService>().Single();
}
void PublisherCheatProviderProjectInstaller::Install(Container& container) {
    container.Bind<IRemoteCheatProvider>().To<PublisherCheatProvider>().Single();
}

}  // namespace game
