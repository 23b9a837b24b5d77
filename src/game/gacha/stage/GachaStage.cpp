/*
 * Stages the arrival of one unit: a pod waits for a tap and bursts open, the figure leaps out, and
 * name, lights and camera follow. Prepare picks unit and pod and must come before WaitForTap and
 * Reveal, which work on what it stored. MakeRoomForCards then clears the view for the reward. Taps
 * are a running count that each wait compares with its own starting value. Pod, timelines and
 * figure may be missing, and the steps that need them are then skipped.
 */
#include "game/gacha/stage/GachaStage.h"

#include "engine/animation/AnimationClip.h"
#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/config/GameConfig.h"
#include "game/entities/character/views/SquadGachaAnimationHelper.h"
#include "game/gacha/stage/GachaCanvases.h"
#include "game/gacha/stage/GachaUnitLook.h"
#include "game/localization/LocalizationService.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/animation/SimpleAnimationExtensions.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

REGISTER_TYPE(GachaPod);
DEFINE_REFLECTION(GachaStage::Splendour, NoBase, Shown, Sound)
DEFINE_REFLECTION(GachaStage, NoBase, Cards, OneMore, _eye, _podView, _heroView, _cardsView, _pods, _spawnPoint,
                  _posePoint, _presenter, _gachaUnitMaterial, _sky, _splendour, _header, _nameText, _rarityText,
                  _continueToRewardButton, _tapHint, _heroShowButtonAppearDelay)
REGISTER_TYPE(GachaStage);

namespace {
constexpr float JumpSeconds = 0.5f;  // she lands with her animation
constexpr float SecondsToLookOver = 0.45f;
}  // namespace

void GachaStage::OnWake() {
    // A count, not a flag: nobody has to reset it, and a tap made before a wait began doesn't end
    // that wait.
    _continueToRewardButton->Subscribe(Bind(this, [this] { ++_taps; }));
    Clear();
}

// Clears what the last unit left, then sets the new scene. The pod is chosen before Tint, because
// Tint also colours its seams.
void GachaStage::Prepare(const UnitSquadData& who, GachaBoxType box) {
    Clear();
    _who = Ptr<const UnitSquadData>(who);
    const auto pod = std::ranges::find(_pods, box, [](const Ref<GachaPod>& each) { return each->BoxType; });
    // No pod for this kind of box leaves it empty, and the show goes on without one.
    _pod = pod == _pods.end() ? Ref<GachaPod>() : *pod;
    if (_pod) _pod->Owner().SetActive(true);
    Tint(GameConfig::Instance->UI->SquadUI.GetColorByRarity(who.Rarity));
    LookFrom(_podView, 0);
    Spawn();
}

void GachaStage::Clear() {
    for (const Ref<GachaPod>& pod : _pods) pod->Owner().SetActive(false);
    for (const Splendour& splendour : _splendour) {
        for (const Ref<SceneObject>& part : splendour.Shown) part->SetActive(false);
    }
    _header->SetActive(false);
    _tapHint->SetActive(false);
    // The delayed pose uses the helper, so it is cancelled before the helper is dropped.
    _pose.Cancel();
    _poses = nullptr;
    // Emptied as it is destroyed, so clearing twice in a row doesn't destroy the same figure
    // again.
    if (_figure) Destroy(*std::exchange(_figure, {}));
}

void GachaStage::Tint(Color color) {
    // Layers keep their own transparency and change just their colour.
    for (const Ref<SpriteRenderer>& layer : _sky) layer->SetColor(color.WithAlpha(layer->Color().A));
    if (!_pod) return;
    PropertyBlock light;
    light.SetColor("_Color", color);
    for (const Ref<Renderer>& seam : _pod->Seams) seam->SetBlock(light);
}

void GachaStage::Spawn() {
    // Without a model there is no figure and no helper. Reveal checks the figure before it uses
    // either.
    if (!_who->VisualPrefab) return;
    // She starts where the pod is to release her; the jump in Reveal brings this point to its
    // local zero.
    _posePoint->SetPosition(_spawnPoint->Position());
    _figure = Instantiate(*_who->VisualPrefab, {.Parent = _presenter->Owner()});
    GachaUnitLook::Apply(*_figure, *_gachaUnitMaterial,
                         GameConfig::Instance->UI->SquadUI.GetColorByRarity(_who->Rarity));
    // Made ahead of time but kept out of sight until the pod has opened.
    _figure->SetActive(false);
    _presenter->Rebind();
    _poses = New<SquadGachaAnimationHelper>(Ref<Animator>(), _presenter);
}

Task<> GachaStage::WaitForTap() {
    SetActiveWithAnimation(_tapHint);
    const int taps = _taps;
    while (taps == _taps) {
        // The idle is started again whenever it has run out, so the pod keeps moving however long
        // nobody taps.
        if (_pod && _pod->Idle && !_pod->Idle->IsPlaying()) _pod->Idle->Play();
        co_await NextFrame();
    }
    SetInactiveWithAnimation(_tapHint);
}

Task<> GachaStage::Run(Ref<Timeline> timeline) {
    if (!timeline) co_return;
    timeline->SetTime(0);
    timeline->Play();
    // A timeline that disappears while it plays also ends the wait, or the coroutine would hang.
    co_await Until([timeline] { return !timeline || !timeline->IsPlaying(); });
}

// The pod has to finish bursting before the figure is shown. After that, leap, camera, lights and
// name run side by side, and the task ends with the hero show.
Task<> GachaStage::Reveal() {
    if (_pod && _pod->Idle) _pod->Idle->Stop();
    if (_services.Sounds) _services.Sounds->PlayUI(_services.Sounds->Config().GachaShardOpenSound);
    if (_pod) co_await Run(_pod->Action);
    if (_figure) {
        _figure->SetActive(true);
        _poses->PlayFlyOut(_who->FlyOutAnim);
        // The pose follows when the fly-out is over: after 1.2 seconds for a clip of that length,
        // or with no delay when there is none.
        _pose = After(_who->FlyOutAnim ? _who->FlyOutAnim->Length() : 0,
                      Bind(this, [this] { _poses->PlayPose(_who->PoseAnim); }), ClockKind::Unscaled);
        Tween::LocalJump(_posePoint, Vector3::Zero, JumpSeconds, 0.5f).SetUnscaled();
    }
    LookFrom(_heroView, SecondsToLookOver);
    ShowSplendour();
    ShowName();
    co_await RunHeroShow();
}

void GachaStage::ShowSplendour() {
    // Levels add up. Rarity 2 with four levels gives rank 3: levels 0 to 2 are lit and level 2
    // gives the sound. With two levels the rank stops at 2.
    const size_t rank = std::min(static_cast<size_t>(_who->Rarity) + 1, _splendour.size());
    for (size_t i = 0; i < rank; ++i) {
        for (const Ref<SceneObject>& part : _splendour[i].Shown) part->SetActive(true);
    }
    if (_services.Sounds && rank > 0) _services.Sounds->PlayUI(_splendour[rank - 1].Sound);
}

void GachaStage::ShowName() {
    _who->ShowName()->SetupText(_nameText);
    _rarityText->SetText(Localization::Text("rarity." + std::string(NameOf(_who->Rarity))));
    _rarityText->SetColor(GameConfig::Instance->UI->SquadUI.GetColorByRarity(_who->Rarity));
    SetActiveWithAnimation(_header);
}

// Who has seen enough jumps ahead, but never back, and sees the pose in any case.
Task<> GachaStage::RunHeroShow() {
    const Ref<Timeline> show = _pod ? Ref<Timeline>(_pod->HeroShow) : Ref<Timeline>();
    if (!show) co_return;
    show->SetTime(0);
    show->Play();
    co_await Seconds(_heroShowButtonAppearDelay, ClockKind::Unscaled);
    // Counted after the delay, so taps made during it don't skip anything.
    const int taps = _taps;
    co_await Until([this, show, taps] { return !show->IsPlaying() || _taps != taps; });
    if (!show->IsPlaying()) co_return;
    // With a skip time of 3 seconds, a tap at 1.5 jumps to 3 and plays on from there, while a tap
    // at 3.5 ends the show.
    if (show->Time() >= _pod->SkipToPlayableTime) co_return show->Stop();
    show->SetTime(_pod->SkipToPlayableTime);
    co_await Until([show] { return !show->IsPlaying(); });
}

void GachaStage::MakeRoomForCards() {
    SetInactiveWithAnimation(_header);
    LookFrom(_cardsView, SecondsToLookOver);
}

void GachaStage::LookFrom(const Ref<Transform>& place, float seconds) {
    // Moves still under way are stopped first, or they would go on pulling the camera to the last
    // place, even after an instant change.
    _eyeMove.Kill(), _eyeTurn.Kill();
    if (seconds <= 0) {
        _eye->SetPosition(place->Position());
        return _eye->SetRotation(place->Rotation());
    }
    // Unscaled like the other waits of the show, so a changed game speed doesn't pull camera and
    // figure apart.
    _eyeMove = Tween::Move(_eye, place->Position(), seconds).SetEase(Ease::OutCubic).SetUnscaled();
    _eyeTurn = Tween::Rotate(_eye, place->Rotation(), seconds).SetEase(Ease::OutCubic).SetUnscaled();
}

}  // namespace game
