/*
 * Checks by its height that the camera starts low, rises within two seconds, and is high at once
 * on return.
 */
#include "support/Visit.h"

namespace game {
namespace {

TEST(OpeningView, IsSeenOnceAndGivesWayToTheHero) {
    Visit visit;
    EXPECT_LT(Camera::Main()->Owner().Transform().Position().Y, 5);
    visit.Play(2);
    EXPECT_GT(Camera::Main()->Owner().Transform().Position().Y, 9);
    visit.ComeBack();
    EXPECT_GT(Camera::Main()->Owner().Transform().Position().Y, 9);
}

}  // namespace
}  // namespace game
