/*
 * Measures how soon input shows on the hero, by thumb and by key. Each round takes the places of
 * all her transforms, gives the input, and compares them one picture later; then it waits for the
 * clock's next step and checks that her body has moved too.
 */
#include "engine/physics/RigidBody.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "support/Visit.h"

// How soon the hero answers, as the player sees it.

namespace game {
namespace {

std::vector<Vector3> Pose(const SceneObject& figure) {
    std::vector<Vector3> places;
    for (const Ref<Transform>& part : figure.GetAllBelow<Transform>()) places.push_back(part->Position());
    return places;
}

float LargestMove(const std::vector<Vector3>& before, const std::vector<Vector3>& now) {
    float largest = 0;
    // The shorter list sets the end, should a part come or go between the two poses.
    for (size_t i = 0; i < std::min(before.size(), now.size()); ++i) {
        largest = std::max(largest, Distance(before[i], now[i]));
    }
    return largest;
}

TEST(Reaction, HerFeetStartInThePictureOfTheTouchAndTheNextStepMovesHer) {
    constexpr double Picture = 1. / 60;
    constexpr Vector2 Thumb{500, 300};
    Visit visit;
    TestHand hand = visit.Hand();
    const SceneObject& hero = visit.Hero().Owner();
    const Ref<RigidBody> body = hero.Get<RigidBody>();
    for (const bool hasKeys : {false, true}) {
        for (int phase = 0; phase < 6; ++phase) {  // as often as pictures and steps come in another order
            SCOPED_TRACE(testing::Message() << (hasKeys ? "key, phase " : "thumb, phase ") << phase);
            // The thumb goes down before the wait, so the move to {700, 300} is the input that is
            // measured.
            if (!hasKeys) hand.Press(Thumb);
            // Phase 0 waits 0.5 seconds, phase 5 about 0.583: each round starts one picture
            // further along.
            visit.Play(0.5 + phase * Picture);

            const std::vector<Vector3> pose = Pose(hero);
            hasKeys ? hand.PressKey(SDLK_d) : hand.Move(Thumb + Vector2{200, 0});
            visit.Play(Picture);
            EXPECT_GT(LargestMove(pose, Pose(hero)), 0.01f);

            // Taken after the first picture, so what the step adds is measured alone.
            const Vector3 place = body->Position();
            const int steps = Clock::StepCount();
            visit.PlayUntil([steps] { return Clock::StepCount() > steps; }, 0.1);
            EXPECT_GT(Distance(place, body->Position()), 0.02f);

            hasKeys ? hand.ReleaseKey(SDLK_d) : hand.Release(Thumb);
            visit.Play(Picture);
        }
    }
}

}  // namespace
}  // namespace game
