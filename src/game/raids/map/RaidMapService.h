#pragma once

#include "game/raids/map/IRaidMapService.h"

namespace game {

class IRaidLootExtractionService;
class IRaidMapRaidPointRegistry;
class ISceneCurtain;
class RaidMapSaveHandler;
class RaidMapWindowView;

class RaidMapTutorialFlowService final : public Object, public IRaidMapTutorialFlowService {};

/// Opens the map and closes it. Whatever goes wrong on the way, the camp has its view, its fog and the player's thumb
/// again.
class RaidMapService final : public Object, public IRaidMapService {
public:
    struct Services : Dependencies {
        Ref<RaidMapWindowView> Window;
        Ref<UISMController> Screens;
        RaidMapSaveHandler& Save;
        IRaidMapTutorialFlowService& Lessons;
        IRaidMapRaidPointRegistry& Raids;
        IRaidLootExtractionService& Extraction;
        ISceneCurtain& Curtain;
        IMessagingService& Messages;
    };
    explicit RaidMapService(Services services);

    bool IsOpen() const override { return _isOpen; }
    bool IsFutureButtonUnlocked() const override;
    void SetFutureButtonUnlocked() override;
    /// Only from the game itself: nothing is opened over another window.
    Task<> OpenAsync(CancelToken token, Delegate<std::string()> raidId) override;
    Task<> CloseAsync(CancelToken token) override;

private:
    Task<> ComeIn(CancelToken token, Delegate<std::string()> raidId);
    Task<> GoOut(CancelToken token);
    void SwitchOff();

    Services _services;
    Subscriptions _subscriptions;
    bool _isOpen = false;
    bool _isBusy = false;
    bool _hadFog = false;
};

}  // namespace game
