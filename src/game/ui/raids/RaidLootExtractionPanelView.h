#pragma once

#include "game/raids/IRaidWindows.h"

namespace game {

class ArcToCounterMotionConfig;
class ExtractionLesson;
class IPurchaseExploseMotionPlayer;
class IUIIconMotionService;
class ResourceCargoView;
class TrunkSelectionCoordinator;
class TrunkSlotView;

/// The trunk of the ship over all that a raid gave. It has filled itself when it opens; she may exchange what lies in
/// there, and buy more places.
class RaidLootExtractionPanelView final : public Component, public ITrunkWindow {
public:
    struct Services : Dependencies {
        Container& Factory;
        Ref<ITransportService> Transport;
        Ref<UIInformer> Informer;
        Ref<IUIIconMotionService> Icons;
        Ref<IPurchaseExploseMotionPlayer> Flights;
        const ArcToCounterMotionConfig& FlightConfig;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services);

    Task<> ChooseAsync(Ptr<TrunkSelectionCoordinator> trunk, std::vector<Ptr<ResourceData>> priority) override;
    Task<> FlyOutAsync() override;

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(RaidLootExtractionPanelView)

private:
    void ShowSlots();
    void ShowCargo();
    void ShowCapacity();
    /// The icons of what it has taken fly in.
    Task<> ShowFilling(std::optional<int> lessonStack, CancelToken claim);
    void HandleCargoPressed(int stack);
    void HandleSlotBought();
    void FlyIn(int stack);
    Task<> FlyOut(int slot, float delay);

    Ref<SceneObject> _root;
    Ref<CanvasGroup> _choices;  // all that can be pressed
    Ref<SceneObject> _cargoContainer;
    Ptr<ResourceCargoView> _cargoTemplate;
    std::vector<Ref<TrunkSlotView>> _slotViews;
    Ref<BaseButton> _claimButton;
    Ref<Label> _totalCapacityText;
    float _slotSequenceDelay = 0.2f;
    float _particleToFlyDelay = 0.1f;

    std::optional<Services> _services;
    Ptr<ExtractionLesson> _lesson;
    Ptr<TrunkSelectionCoordinator> _trunk;
    std::vector<Ref<ResourceCargoView>> _cargo;
    CompletionSource<> _claim;
    CancelSource _choice;
};

class RaidLootExtractionSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(RaidLootExtractionSceneInstaller)

private:
    Ref<RaidLootExtractionPanelView> _panel;
};

}  // namespace game
