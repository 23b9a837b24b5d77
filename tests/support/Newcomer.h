#pragma once

#include "support/Visit.h"

namespace game {

class WayPointerController;

/// Has never played before, and knows nothing but what the screen shows: a hand, the trail on the ground, the buttons
/// of a panel. All she has is her thumb.
class Newcomer : public Object {
public:
    /// Keeps a picture of each hand in that folder, if there is one.
    explicit Newcomer(Visit& visit, const char* pictures = nullptr) : _visit(visit), _pictures(pictures) {
        LookAtGround();
    }

    virtual void ComeBack(TimeSpan later = TimeSpan::FromSeconds(1));
    virtual void BreakDown();

    /// What a hand has shown her to press.
    std::set<std::string> Taught;
    /// How often she was offered something that she didn't ask for.
    int Offers = 0;

    /// False when nothing tells her what to do.
    bool Act();
    bool HasEnemyWithin(float distance);
    bool HasEnemyWithin(float distance, Vector3 place);

protected:
    // Each is false when there was nothing to do. Who has played longer finds more.
    virtual bool AnswerWindow();
    virtual bool UseMap();
    virtual bool Choose();
    /// How near she lets enemies come.
    virtual float KeepsAway() { return 2.5f; }

    bool SeesHero();
    bool Tap(const RectTransform& element);
    bool Drag(Vector2 from, Vector2 to);
    bool FollowHand();
    bool LeaveShop();
    bool UsePanel();
    bool FollowTrail();
    /// By an enemy, a window or the camera.
    bool IsInterrupted();
    /// Not grey, either.
    bool IsOrange(const std::string& button);
    static Vector2 PixelOf(const RectTransform& element, float across = 0.5f);

    static constexpr int Patience = 12;  // looks without any sign, before she closes what is open
    static constexpr float AtItsEnd = 0.5f;
    static constexpr float NearEnough = 1;
    static constexpr float AroundBoss = 8;
    Visit& _visit;
    std::optional<Vector3> _trailEnd;

private:
    void LookAtGround();
    RectTransform& UnderHand(std::string_view hand);
    bool DragSlider(const RectTransform& slider);
    bool CloseWindow();

    const char* _pictures;
    Subscriptions _ground;
    Ref<WayPointerController> _trail;
    int _looksAtMap = 0;
    int _looksAtShop = 0;
    bool _isHeldUp = false;  // by enemies, on her way to it
};

}  // namespace game
