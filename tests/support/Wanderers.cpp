/*
 * Drives capsule bodies through the visited scene at random headings, turn by turn, and after each
 * turn checks every walker against its own zone.
 */
#include "support/Wanderers.h"

#include "engine/objects/Layers.h"
#include "engine/physics/RigidBody.h"

namespace game {

Bounds LetWander(Visit& player, const std::vector<WanderZone>& zones, int people, int turns) {
    struct Walker {
        Ref<RigidBody> Body;
        const WanderZone* Home;
        Vector3 Way;
    };
    std::vector<Walker> walkers;
    for (int i = 0; i < people; ++i) {
        // Zones are dealt out in rotation: with two, walkers 0, 2, 4 get the first. An empty list
        // would divide by zero here.
        const WanderZone& zone = zones[static_cast<size_t>(i) % zones.size()];
        const auto body = CreateObject("Walker")->Add<RigidBody>();
        body->Owner().SetLayer(Layers::ByName("Player"));
        body->Owner().Transform().SetPosition(zone.Start);
        body->SetFrozen(Axes::Turn);
        const auto shape = body->Owner().Add<CapsuleCollider>();
        shape->SetRadius(0.35f);
        shape->SetHeight(1.8f);
        walkers.push_back({body, &zone, {}});
    }
    // The fixed seed gives the same sequence of headings on each call.
    Random random(5);
    Bounds walked{zones.front().Start, {}};
    for (int turn = 0; turn < turns; ++turn) {
        for (Walker& walker : walkers) walker.Way = RotateAboutUp({0, 0, 6}, random.Range(0.f, 360.f));
        // 120 steps of 1/60 s make two seconds, so at speed 6 an unhindered walker covers about 12
        // units a turn.
        for (int step = 0; step < 120; ++step) {
            for (const Walker& walker : walkers) {
                // Set anew before each step, since collisions change it; Y is kept so that falling
                // goes on.
                walker.Body->SetVelocity({walker.Way.X, walker.Body->Velocity().Y, walker.Way.Z});
            }
            player.Play(1.0 / 60);
        }
        for (const Walker& walker : walkers) {
            const Vector3 place = walker.Body->Position();
            walked.Encapsulate(place);
            if (walker.Home->Inside.Contains(place)) continue;
            ADD_FAILURE() << "Somebody got out, to " << place.X << ", " << place.Y << ", " << place.Z;
            return walked;
        }
    }
    return walked;
}

}  // namespace game
