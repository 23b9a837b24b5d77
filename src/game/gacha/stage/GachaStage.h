#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/SpriteRenderer.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/stage/GachaPod.h"

namespace game {

class GeneralButton;
class OneMoreGachaCanvas;
class RewardGachaCanvas;
class SquadGachaAnimationHelper;

/// The landing ring under the stars, where those arrive who were called. It only shows: all was decided and given
/// before.
class GachaStage final : public Component {
public:
    struct Services : Dependencies {
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// A closed pod stands on the ring. Sky and seams have the colour of who is in it.
    void Prepare(const UnitSquadData& who, GachaBoxType box);
    /// It rocks, and somebody knocks, until the player taps.
    Task<> WaitForTap();
    /// It bursts open, and out she comes. A tap shortens that.
    Task<> Reveal();
    /// She stands behind the cards.
    void MakeRoomForCards();
    /// Nobody is there any more.
    void Clear();

    Ref<RewardGachaCanvas> Cards;
    Ref<OneMoreGachaCanvas> OneMore;

    void OnWake() override;
    DECLARE_REFLECTION(GachaStage)

private:
    /// What a rarity has more than those below it.
    struct Splendour {
        std::vector<Ref<SceneObject>> Shown;
        Ptr<AudioClip> Sound;  // the whole figure of notes, one longer than the last
        DECLARE_REFLECTION(Splendour)
    };
    void Tint(Color color);
    void Spawn();
    void ShowName();
    void ShowSplendour();
    void LookFrom(const Ref<Transform>& place, float seconds);
    Task<> Run(Ref<Timeline> timeline);
    Task<> RunHeroShow();

    Ref<Transform> _eye;
    Ref<Transform> _podView, _heroView, _cardsView;
    std::vector<Ref<GachaPod>> _pods;
    Ref<Transform> _spawnPoint;
    Ref<Transform> _posePoint;
    Ref<Animator> _presenter;  // moves whoever stands below it
    Ptr<Material> _gachaUnitMaterial;
    std::vector<Ref<SpriteRenderer>> _sky;
    std::vector<Splendour> _splendour;
    Ref<SceneObject> _header;
    Ref<Label> _nameText;
    Ref<Label> _rarityText;
    Ref<GeneralButton> _continueToRewardButton;  // fills the screen
    Ref<SceneObject> _tapHint;
    float _heroShowButtonAppearDelay = 1;

    Services _services;
    Ref<GachaPod> _pod;
    Ptr<const UnitSquadData> _who;
    Ref<SceneObject> _figure;
    Ptr<SquadGachaAnimationHelper> _poses;
    TimerHandle _pose;
    Tween _eyeMove, _eyeTurn;
    int _taps = 0;
};

}  // namespace game
