/*
 * Measures how far the soles slide while a figure moves, once with the running hero and once with
 * a bare figure that the test carries along itself. Slip advances the figure by 120 frames, finds
 * the part of each foot that touches the ground and adds up its movement from frame to frame. The
 * tests demand that this stays below a twentieth of the way.
 */
#include "HeroWorld.h"
#include "game/entities/character/CharacterConfig.h"

// A foot that stands stays where it is, whichever way she goes.

namespace game {
namespace {

class Footholds : public HeroWorld {
protected:
    static constexpr int Frames = 120;  // a second

    /// Metres that the soles slip on the ground while the figure goes on for some seconds, as a share of its way.
    static float Slip(Animator& figure, const std::function<void(float seconds)>& goOn) {
        const std::vector<Ref<Transform>> feet{Node(figure.Owner(), "Foot.L"), Node(figure.Owner(), "Foot.R")};
        // A sole within 1.5 cm of the ground counts as standing.
        constexpr float Touching = 0.015f;
        const float ground = figure.Owner().Transform().Position().Y;
        std::array<std::optional<std::pair<bool, Vector3>>, 2> holds;  // on the toes, and where
        float way = 0;
        float slip = 0;
        for (int frame = 0; frame < Frames; ++frame) {
            const Vector3 former = figure.Owner().Transform().Position();
            goOn(1.f / Frames);
            way += HorizontalDistance(former, figure.Owner().Transform().Position());
            for (size_t i = 0; i < feet.size(); ++i) {
                const auto sole = [&](float along) {
                    // The sole lies 0.12 m below the foot's node. Heel and toes are points 0.155 m
                    // behind and 0.24 m in front of it.
                    return feet[i]->Position() + feet[i]->Rotation() * Vector3{0, -0.12f, along};
                };
                const Vector3 heel = sole(-0.155f);
                const Vector3 toes = sole(0.24f);
                const bool isOnToes = toes.Y <= heel.Y;
                const Vector3 lowest = isOnToes ? toes : heel;
                // Forgets the hold first, so a foot in the air starts afresh when it lands and its
                // stride isn't taken for slipping.
                const auto before = std::exchange(holds[i], {});
                if (lowest.Y > ground + Touching) continue;
                // Only the same end of the foot is compared. When it rolls from heel to toes, the
                // lowest point jumps by about 0.395 m although nothing slides.
                if (before && before->first == isOnToes) slip += HorizontalDistance(before->second, lowest);
                holds[i] = {isOnToes, lowest};
            }
        }
        // Both feet count together: 0.2 m of slipping on 6 m of way gives 0.033. The figure must
        // have moved, or there is nothing to divide by.
        return slip / way;
    }

    // Searches depth first, beginning with the object itself, and returns an empty reference if no
    // name matches.
    static Ref<Transform> Node(SceneObject& below, std::string_view name) {
        if (below.Name() == name) return below.Transform();
        for (const auto& child : below.Children()) {
            if (const Ref<Transform> found = Node(*child, name)) return found;
        }
        return {};
    }
};

TEST_F(Footholds, HoldWhileSheRuns) {
    const Ref<Animator> figure = Hero->Owner().GetBelow<Animator>();
    struct Way {
        float Force;
        float Turn;  // radians a second
    };
    for (const auto& [force, turn] : {Way{1, 0}, Way{0.6f, 0}, Way{0.1f, 0}, Way{1, 3}, Way{0.5f, 3}}) {
        // Straight runs go towards +X for two seconds, up to 12 m at 6 m/s, and so begin far to
        // the left. At 3 radians a second she runs a circle of about 2 m radius, which fits in the
        // middle.
        Hero->SetTo({turn == 0 ? -12.5f : 0, 0, 5.8f});
        float angle = 0;
        const auto run = [&](float seconds) {
            angle += turn * seconds;
            Hero->CharacterInput({std::cos(angle), 0, std::sin(angle)}, force);
            Game.Frame(seconds);
        };
        // One second of running first, so the start isn't measured. The angle goes on from here
        // into the measurement.
        for (int frame = 0; frame < Frames; ++frame) run(1.f / Frames);
        EXPECT_LT(Slip(*figure, run), 0.05f) << force << ", turning by " << turn;
        Hero->CharacterInputOver();
        Game.Step(0.5f);
    }
}

TEST_F(Footholds, HoldWhileSheCirclesAnEnemy) {
    const Ref<Animator> figure = Instantiate(*Assets::Load<SceneObject>("Figures/Juno"))->Get<Animator>();
    figure->Enter("Strafe", 0, 0);
    for (const float share : {1.f, 0.4f}) {
        const float speed = share * GameConfig::Instance->Character->CharacterCombat.AttackMotionSpeed;
        for (const float degrees : {0.f, 20.f, 90.f, -65.f, 165.f}) {
            const Vector3 way = Euler(0, degrees, 0) * Vector3::Forward;
            // The figure isn't turned and looks along +X as far as these values go: the way's X is
            // given as vertical and its Z as horizontal. At 90 degrees that is 0 and the full
            // share.
            figure->SetFloat("ShootHorizontal", way.Z * share);
            figure->SetFloat("ShootVertical", way.X * share);
            const auto go = [&](float seconds) {
                // The animation advances first and the place follows by the same time, so both
                // belong to one frame when Slip looks at the feet.
                Game.Frame(seconds);
                Transform& place = figure->Owner().Transform();
                place.SetPosition(place.Position() + way * speed * seconds);
            };
            EXPECT_LT(Slip(*figure, go), 0.05f) << degrees << " at " << speed << " m/s";
        }
    }
}

}  // namespace
}  // namespace game
