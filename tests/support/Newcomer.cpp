#include "support/Newcomer.h"

#include "engine/interface/Canvas.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/graphics/Effects.h"
#include "game/core/InputEvents.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/enemies/model/DefaultEnemyController.h"
#include "game/guidance/WayPointerController.h"
#include "game/scenes/AsyncSceneLoader.h"
#include "game/story/cutscenes/CutsceneManager.h"

#include <cstdio>
#include <cstdlib>

namespace game {

namespace {

const Color Signal = *Color::FromHex("#F2A33A");

}  // namespace

Vector2 Newcomer::PixelOf(const RectTransform& element, float across) {
    const std::array<Vector3, 4> corners = element.WorldCorners();
    const Vector3 middle = (corners[0] + corners[1]) / 2 * (1 - across) + (corners[2] + corners[3]) / 2 * across;
    return ToScreen(element.Canvas()->CameraInUse(), middle);
}

void Newcomer::ComeBack(TimeSpan later) {
    _visit.ComeBack(later);
    LookAtGround();
}

void Newcomer::BreakDown() {
    _visit.BreakDown();
    LookAtGround();
}

bool Newcomer::Act() {
    if (_visit.Get<AsyncSceneLoader>().IsLoading()) return true;  // she flies
    if (!_trail) LookAtGround();
    if (_visit.IsShown("RaidMapWindow")) return UseMap();
    const Ref<CutsceneManager> scenes = Scenes::ActiveContainer().TryResolve<CutsceneManager>();
    if (scenes && scenes->IsCutsceneActive()) return true;  // she watches
    if (_visit.IsShown("Fade/Dark")) return true;
    if (_visit.IsShown("CloseOffer")) {
        ++Offers;
        return Tap(*_visit.Element("CloseOffer"));
    }
    if (AnswerWindow()) return true;
    if (!SeesHero()) return true;  // the camera shows her something, or she fell
    if (_visit.IsShown("TrunkWindow/Claim")) return FollowHand() || Tap(*_visit.Element("TrunkWindow/Claim"));
    return FollowHand() || Choose();
}

bool Newcomer::AnswerWindow() {
    for (const char* button : {"FeatureUnlockWindow/Close", "LootboxWindow/Continue", "ToolResult/Content/Continue",
                               "PerkPanel/Choose", "PerkCard", "TurretPanel/Choose", "TurretCard", "Cards/Continue",
                               "OneMore/NoThanks", "GachaStage/Tap", "Won/Buttons/Continue"}) {
        if (_visit.IsShown(button)) return Tap(*_visit.Element(button));
    }
    for (const char* button : {"Revive/Free", "Revive/Video"}) {  // over one of the crew, wherever that lies
        if (_visit.CanPress(button)) return Tap(*_visit.Element(button));
    }
    return false;
}

bool Newcomer::Choose() {
    return CloseWindow() || LeaveShop() || UsePanel() || FollowTrail() || _visit.IsShown("Job/Timer");
}

/// Nothing more to be learnt there: by now she knows what a cross is for.
bool Newcomer::CloseWindow() {
    for (const char* cross : {"CloseUnit", "CloseSquad"}) {
        if (_visit.IsShown(cross)) return Tap(*_visit.Element(cross));
    }
    return false;
}

/// Whoever was in a cage or a pod leads her there. A lesson shows a hand in time, else she looks around and goes on.
bool Newcomer::LeaveShop() {
    const int looks = std::exchange(_looksAtShop, 0);
    if (!_visit.IsShown("CloseShop")) return false;
    if (looks >= Patience) return Tap(*_visit.Element("CloseShop"));
    _looksAtShop = looks + 1;
    return true;
}

void Newcomer::LookAtGround() {
    _trailEnd.reset();
    _ground.Clear();
    _trail = Find<WayPointerController>();
    if (!_trail) return;
    WayPointerModel& trail = _trail->Model();
    _ground.Add(trail.OnPathCompleted, Bind(this, [this](const Path& path) {
                    if (!path.Corners.empty()) _trailEnd = path.Corners.back();
                }));
    _ground.Add(trail.OnCompleteLoop, Bind(this, [this] { _trailEnd.reset(); }));
}

bool Newcomer::SeesHero() {
    const Vector2 place = ToScreen(Camera::Main(), _visit.Hero().GetPosition());
    const Vector2 screen = Vector2(_visit.Get<Screen>().Size());
    return Distance(place, screen / 2) < screen.Y * 0.65f;  // in a fight she shares the picture with her enemies
}

bool Newcomer::Tap(const RectTransform& element) {
    if (std::getenv("CINDERHOLD_TELLS")) {
        std::printf("%6.1f s  presses %s/%s\n", Clock::Now(ClockKind::Unscaled),
                    element.Owner().Parent()->Name().c_str(), element.Owner().Name().c_str());
    }
    TestHand thumb = _visit.Hand();
    // It may go under her thumb: a wave that begins claims her turret for her.
    const Ref<const RectTransform> button(&element);
    // What has come up by itself takes no presses until she has seen it.
    _visit.PlayUntil([&] { return !button || CanvasGroup::AllInteractable(*button); }, 1);
    if (!button) return true;
    Vector2 place = PixelOf(element);
    thumb.Press(place);
    _visit.Play(0.05);
    if (button) place = PixelOf(*button);
    thumb.Release(place);
    _visit.Play(1);
    return true;
}

bool Newcomer::Drag(Vector2 from, Vector2 to) {
    TestHand thumb = _visit.Hand();
    thumb.Press(from);
    for (float share = 0; share <= 1; share += 0.05f) {
        thumb.Move(from + (to - from) * share);
        _visit.Play(0.05);
    }
    thumb.Release(to);
    _visit.Play(0.5);
    return true;
}

bool Newcomer::FollowHand() {
    if (_visit.IsShown("MovementTutorial/Hand")) {
        const Vector2 knob = PixelOf(*_visit.Element("MovementTutorial/Ring"));
        return Drag(knob, knob + Vector2{0, 100});
    }
    if (_visit.IsShown("Interactive/Hand")) return Tap(*_visit.Element("Interactive/Action"));  // over somebody
    if (_visit.IsShown("TutorialSwipePointer")) return DragSlider(UnderHand("TutorialSwipePointer"));
    return _visit.IsShown("TutorialPointer") && Tap(UnderHand("TutorialPointer"));
}

RectTransform& Newcomer::UnderHand(std::string_view hand) {
    SceneObject& target = *_visit.Element(hand)->Owner().Parent();
    if (Taught.insert(target.Name()).second && _pictures) {
        _visit.Play(0.5);
        _visit.SavePicture(std::string(_pictures) + "/hand on " + target.Name() + ".png");
    }
    return *RectOf(target);
}

bool Newcomer::DragSlider(const RectTransform& slider) {
    return Drag(PixelOf(*_visit.Element("Slider/Handle")), PixelOf(slider, 1));
}

/// The hand has shown her how: what her quest asks for is marked, and the orange button flies there. Without any sign
/// she closes the map after a while.
bool Newcomer::UseMap() {
    const int looks = std::exchange(_looksAtMap, 0);
    if (FollowHand()) return true;
    if (_visit.IsShown("TrunkWindow/Claim")) return Tap(*_visit.Element("TrunkWindow/Claim"));
    if (_visit.IsShown("RaidPanel/Start")) return Tap(*_visit.Element("RaidPanel/Start"));
    if (_visit.IsShown("Markers/Attention")) {
        return Tap(*RectOf(*_visit.Element("Markers/Attention")->Owner().Parent()));
    }
    if (looks >= Patience && _visit.IsShown("CloseMap")) return Tap(*_visit.Element("CloseMap"));
    _looksAtMap = looks + 1;
    return false;
}

/// The hand has shown her such buttons before. Orange ones do something now.
bool Newcomer::UsePanel() {
    // A trail can end in somebody who lets nobody come that near before he is asked to fight.
    const float near = _visit.IsShown("InformPanel/Action") && HasEnemyWithin(AroundBoss) ? AroundBoss : NearEnough;
    if (_trailEnd && HorizontalDistance(*_trailEnd, _visit.Hero().GetPosition()) > near) return false;
    if (_visit.IsShown("Offer/Order") && _visit.IsShown("Slider/Handle")) DragSlider(*_visit.Element("Slider"));
    for (const char* button : {"Job/Claim", "Offer/Order", "First/Button", "Second/Button", "Third/Button",
                               "Fourth/Button", "Fifth/Button", "BuildSpots/Claim", "BuildSpots/Build/Order",
                               "BuildSpots/Upgrade/Order", "InformPanel/Action", "WaveCountdown/Start"}) {
        if (!_visit.IsShown(button)) continue;
        if (IsOrange(button)) return Tap(*_visit.Element(button));
    }
    return false;
}

bool Newcomer::IsOrange(const std::string& button) {
    const SceneObject& object = _visit.Element(button)->Owner();
    const auto grey = object.Get<GraphicEffect>();
    return object.Get<Image>()->Color() == Signal && !(grey && grey->IsActiveAndEnabled());
}

bool Newcomer::IsInterrupted() {
    const bool isPaused = Clock::TimeScale() == 0;  // an offer has come up
    return isPaused || !HeroControl::IsFree() || !SeesHero() || _visit.IsShown("Fade/Dark") ||
           _visit.IsShown("PerkPanel") || HasEnemyWithin(KeepsAway());
}

bool Newcomer::HasEnemyWithin(float distance) { return HasEnemyWithin(distance, _visit.Hero().GetPosition()); }

bool Newcomer::HasEnemyWithin(float distance, Vector3 place) {
    return std::ranges::any_of(FindAll<DefaultEnemyController>(), [&](const Ref<DefaultEnemyController>& enemy) {
        return HorizontalDistance(enemy->GetTransform()->Position(), place) < distance;
    });
}

bool Newcomer::FollowTrail() {
    if (!_trailEnd) return false;
    const float near = _isHeldUp ? AtItsEnd : NearEnough;
    if (HorizontalDistance(*_trailEnd, _visit.Hero().GetPosition()) > near && !IsInterrupted()) {
        const Vector3 end = *_trailEnd;  // it can lie inside of what she is led to
        const auto leadsElsewhere = [&] { return !_trailEnd || HorizontalDistance(*_trailEnd, end) > NearEnough; };
        _visit.WalkTo(end, AtItsEnd, [&] {
            return IsInterrupted() || leadsElsewhere() || _visit.IsShown("TutorialPointer") ||
                   HorizontalDistance(end, _visit.Hero().GetPosition()) <= AtItsEnd;
        });
        _isHeldUp = IsInterrupted();
    }
    _visit.Play(0.5);
    return true;
}

}  // namespace game
