#pragma once

#include "game/gacha/BoxData.h"
#include "game/loot/SourceInterfaces.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class AdsButton;
class GachaSaveHandler;
class GeneralButton;
class GemsPayButton;
class RouletteController;
class SimpleObserverById;
class SquadGachaController;
class StationPlace;

/// A cage in a raid, with somebody in it. The first one ever opens for nothing, later ones for gems or a video.
class SimpleCageOpener final : public Component, public IWaypointTarget, public IIdObservable {
public:
    struct Services : Dependencies {
        Ref<SquadGachaController> Calls;
        Ref<GachaSaveHandler> Saves;
    };
    void Construct(Services services) { _services = services; }

    Ref<Transform> GetTransform() const override { return _holder->Transform(); }
    bool IsAvailable() const override { return !_isOpened; }
    std::string ObservableID() const override;

    void OnStart() override;
    DECLARE_REFLECTION(SimpleCageOpener)

private:
    void OpenFirstCage();
    void OpenCage();

    Ref<SimpleObserverById> _observerById;
    Ref<ParticleSystem> _openParticle;
    Ref<SceneObject> _holder;  // all that goes with it
    Ref<RouletteController> _rouletteController;
    Ref<GeneralButton> _tutorFirstFreeOpen;
    Ref<AdsButton> _oneRewOpen;
    Ref<GemsPayButton> _staticGemPrice;
    Ref<StationPlace> _panelPlace;
    Ref<Transform> _panelPoint;  // what the panel lies beside
    Ptr<BoxData> _gachaBoxData;
    Services _services;
    ScreenUIPositioner _positioner;
    bool _isOpened = false;
};

}  // namespace game
