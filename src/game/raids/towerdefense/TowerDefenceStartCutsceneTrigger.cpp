#include "game/entities/character/CameraEvents.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/towerdefense/TowerDefenceRaidSaveHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidInfo.h"
#include "game/scenes/SceneMessages.h"
#include "game/story/VideoPlayerProjectProxy.h"

namespace game {

/// Shows her what she came for when she lands: the raid's film, then the Heart and the ways in, each once a visit.
/// Meanwhile her task lays its trail.
class TowerDefenceStartCutsceneTrigger final : public Component {
public:
    struct Services : Dependencies {
        Ref<TowerDefenceRaidSaveHandler> Save;
        Ref<TowerDefenseRaidHandler> Raid;
        Ref<IMessagingService> Messages;
        Optional<VideoPlayerProjectProxy> Films;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnEnable() override {
        _curtain.Hear<OnFadeHidedMessage>(*_services.Messages, Bind(this, [this] {
            _curtain.Clear();
            Play().Forget();
        }));
    }
    void OnDisable() override { _curtain.Clear(); }
    REFLECT(TowerDefenceStartCutsceneTrigger)

private:
    Task<> Play() {
        const Ptr<TowerDefenseRaidInfo> raid = _services.Raid->RaidInfo();
        if (!raid) co_return;
        TowerDefenseRaidSaveData& visit = _services.Save->Data();
        if (_services.Films && !raid->IntroVideoId.empty() && !visit.IsIntroCutsceneShown) {
            co_await _services.Films->PlayAsync(raid->IntroVideoId);
            visit.IsIntroCutsceneShown = true;
            _services.Save->Save();
        }
        const std::vector<Ref<Transform>> sights = Sights();
        if (sights.empty() || std::exchange(visit.IsEnemyOutpostIntroShown, true)) co_return;
        _services.Save->Save();
        EventHolder<CameraEvents::OnShowAsked>::CallEvent({.Places = sights});
    }

    std::vector<Ref<Transform>> Sights() const {
        std::vector<Ref<Transform>> sights = _services.Raid->CutsceneFocusPoints();
        const Ref<Transform> heart = _services.Raid->FinalEnemyBaseTransform();
        if (heart && std::ranges::find(sights, heart) == sights.end()) sights.insert(sights.begin(), heart);
        return sights;
    }

    Services _services;
    Subscriptions _curtain;
};
REGISTER_TYPE(TowerDefenceStartCutsceneTrigger);

}  // namespace game
