/*
 * Declares the service that collects debug objects for the panel, the source of its debug flag,
 * and the component that opens the panel. The service asks for the flag through an interface, so
 * it doesn't depend on the publisher's library. Two installers bind the two interfaces separately,
 * each to a single instance.
 */
#pragma once

#include "game/core/ICheatService.h"

namespace game {

class IRemoteCheatProvider {
public:
    virtual ~IRemoteCheatProvider() = default;
    virtual bool IsDebug() const = 0;
};

class PublisherCheatProvider final : public Object, public IRemoteCheatProvider {
public:
    bool IsDebug() const override;
};

class CheatsService final : public Object, public ICheatService {
public:
    static constexpr std::string_view ActivatorObjectName = "[DebugPanelActivator]";
    static constexpr float UiScale = 2.5f;

    explicit CheatsService(IRemoteCheatProvider& cheatProvider) : _cheatProvider(cheatProvider) {}

    void Initialize() override;
    void RegisterDebugObject(const Ref<Object>& provider, const std::string& category) override;
    void UnregisterDebugObject(const Ref<Object>& provider) override;
    void ApplyDpiScale();

private:
    // Held by reference, so the provider must outlive the service.
    IRemoteCheatProvider& _cheatProvider;
    std::vector<std::pair<Ref<Object>, std::string>> _pendingProviders;  // with their category
    // Stays false outside debug mode or when the panel doesn't start; registrations then just
    // collect in the list above.
    bool _isCheatRuntimeReady = false;
};

/// Ten clicks open the debug panel. The hidden button that is clicked names Click in its content.
class DebugPanelActivator final : public Component {
public:
    static constexpr int ClicksNeeded = 10;
    void Click();

private:
    // Counted without a time limit, and set back to 0 when the panel is shown.
    int _clicks = 0;

public:
    REFLECT(DebugPanelActivator)
};

/// On the project object.
class CheatsServiceInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(CheatsServiceInstaller)
};

class PublisherCheatProviderProjectInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(PublisherCheatProviderProjectInstaller)
};

}  // namespace game
