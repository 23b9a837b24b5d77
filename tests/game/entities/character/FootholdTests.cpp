#include "HeroWorld.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Instantiate.h"
#include "game/entities/character/CharacterConfig.h"

#include <gmock/gmock.h>

// A foot that stands stays where it is, whichever way she goes.

namespace game {
namespace {

class Footholds : public HeroWorld {
protected:
    /// Metres that the soles slip on the ground while the figure goes on for some seconds, as a share of its way.
    static float Slip(Animator& figure, const std::function<void(float seconds)>& goOn) {
        const std::vector<Ref<Transform>> feet{Node(figure.Owner(), "Foot.L"), Node(figure.Owner(), "Foot.R")};
        constexpr float Frame = 1 / 240.f;
        constexpr float Touching = 0.015f;
        const float ground = figure.Owner().Transform().Position().Y;
        const Vector3 start = figure.Owner().Transform().Position();
        std::array<std::optional<std::pair<bool, Vector3>>, 2> holds;  // on the toes, and where
        float slip = 0;
        for (float time = 0; time < 1; time += Frame) {
            goOn(Frame);
            for (size_t i = 0; i < feet.size(); ++i) {
                const auto sole = [&](float along) {
                    return feet[i]->Position() + feet[i]->Rotation() * Vector3{0, -0.12f, along};
                };
                const Vector3 heel = sole(-0.155f);
                const Vector3 toes = sole(0.24f);
                const bool isOnToes = toes.Y <= heel.Y;
                const Vector3 lowest = isOnToes ? toes : heel;
                const auto before = std::exchange(holds[i], {});
                if (lowest.Y > ground + Touching) continue;
                if (before && before->first == isOnToes) slip += HorizontalDistance(before->second, lowest);
                holds[i] = {isOnToes, lowest};
            }
        }
        return slip / HorizontalDistance(start, figure.Owner().Transform().Position());
    }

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
    for (const float force : {1.f, 0.75f, 0.5f, 0.25f}) {
        Hero->SetTo({-12.5f, 0, -8});
        const auto run = [&](float seconds) {
            for (float time = 0; time < seconds; time += 1 / 240.f) {
                Hero->CharacterInput({1, 0, 0}, force);
                Game.Frame(1 / 240.0);
            }
        };
        run(1);
        EXPECT_LT(Slip(*figure, run), 0.2f) << force;
        Hero->CharacterInputOver();
        Game.Step(0.5f);
    }
}

TEST_F(Footholds, HoldWhileSheCirclesAnEnemy) {
    const Ref<Animator> figure = Instantiate(*Assets::Load<SceneObject>("Figures/Juno"))->Get<Animator>();
    const float speed = GameConfig::Instance->Character->CharacterCombat.AttackMotionSpeed;
    figure->Enter("Strafe", 0, 0);
    for (const Vector3 way :
         {Vector3{0, 0, 1}, {0, 0, -1}, {1, 0, 0}, {-1, 0, 0}, {0.7071f, 0, -0.7071f}, {-0.38f, 0, 0.92f}}) {
        figure->SetFloat("ShootHorizontal", way.Z);
        figure->SetFloat("ShootVertical", way.X);
        const auto go = [&](float seconds) {
            Game.Frame(seconds);
            figure->Owner().Transform().SetPosition(figure->Owner().Transform().Position() + way * speed * seconds);
        };
        EXPECT_LT(Slip(*figure, go), 0.35f) << way.X << ", " << way.Z;
    }
}

}  // namespace
}  // namespace game
