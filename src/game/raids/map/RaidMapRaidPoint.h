#pragma once

#include "game/raids/map/RaidMapRaidState.h"

namespace game {

class ILootRaidService;
class IRaidMapRaidPointRegistry;
class RaidMainInfo;
class RaidMapRaidPoint;
class RaidMapSaveHandler;
class TowerDefenseRaidSaveHandler;

/// Winning the raid that it belongs to opens the other one.
struct RaidMapConnector {
    Ref<RaidMapRaidPoint> ToRaid;
    bool HorizontalFirst = false;  // how its line bends
    DECLARE_REFLECTION(RaidMapConnector)
};

/// A place on the planet from which a raid begins. It looks as the player saw it last: what opened since opens before
/// her eyes, at the next look.
class RaidMapRaidPoint final : public Component {
public:
    struct Services : Dependencies {
        TowerDefenseRaidSaveHandler& DefenseSave;
        ILootRaidService& LootRaids;
        Ref<IRaidMapRaidPointRegistry> Registry;
        RaidMapSaveHandler& MapSave;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services.emplace(services); }

    const Ptr<RaidMainInfo>& RaidConfig() const { return _raidConfig; }
    const std::string& RaidId() const;
    RaidMapRaidType RaidType() const;
    const std::vector<RaidMapConnector>& Connectors() const { return _connectors; }
    /// Where its marker hangs, and what comes to the middle of the picture.
    Ref<Transform> UiAnchor() const;
    /// What the camera flies to.
    Ref<Transform> CameraAnchor() const;

    /// As the rules have it. Only a defense raid is ever completed.
    RaidMapRaidState CurrentState() const { return _currentState; }
    bool IsOpen() const { return _currentState == RaidMapRaidState::Opened; }
    bool IsCompleted() const { return _currentState == RaidMapRaidState::Completed; }
    /// As the player sees it.
    RaidMapRaidState DisplayedState() const { return _displayedState; }
    /// Lines run ahead: they reach a place before it opens.
    RaidMapRaidState StateForLines() const;
    /// Either of them.
    Event<RaidMapRaidPoint&> StateChanged;

    // For the map's elements.
    void Initialize();
    void RegisterUnlockDependency(const Ref<RaidMapRaidPoint>& fromRaid);
    void RefreshState();
    /// The player looks at the map now.
    void AllowReveal();
    /// She can see this very place: it opens, if it is new.
    void RevealInSight();
    /// For developers: until the scene ends.
    void ForceOpen();

    void OnDisable() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(RaidMapRaidPoint)

private:
    enum class Reveal { None, AwaitsLook, AwaitsSight, Running };

    bool IsWon() const;
    RaidMapRaidState ResolveState() const;
    void Show(RaidMapRaidState state, bool isAnimated);
    void Open();

    Ptr<RaidMainInfo> _raidConfig;
    bool _isManualOpen = false;  // from the beginning
    Optional<Transform> _uiAnchor;
    Optional<Transform> _cameraAnchor;
    Optional<SceneObject> _lockedVisual;
    Optional<SceneObject> _openVisual;
    Optional<SceneObject> _completedVisual;
    std::vector<Ref<SceneObject>> _completedObjects;  // also of a loot raid that was done once
    Ptr<SceneObject> _unlockEffect;                   // goes back to the pool by itself
    Ptr<AudioClip> _lineSound;                        // while its line comes nearer
    Ptr<AudioClip> _unlockSound;
    float _lineSeconds = 0.5f;  // until that has reached it
    std::vector<RaidMapConnector> _connectors;

    std::optional<Services> _services;
    std::vector<Ref<RaidMapRaidPoint>> _unlockDependencies;
    RaidMapRaidState _currentState = RaidMapRaidState::Locked;
    RaidMapRaidState _displayedState = RaidMapRaidState::Locked;
    Reveal _reveal = Reveal::None;
    TimerHandle _opening;
    bool _isForcedOpen = false;
};

}  // namespace game
