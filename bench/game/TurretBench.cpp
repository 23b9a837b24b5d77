// Against 60 enemies 20 guns may cost 50 µs a frame, and 20 zones, rays and auras 150. They allocate nothing but their
// shots.
#include "engine/objects/Layers.h"
#include "engine/physics/Physics.h"
#include "game/entities/character/Dummies.h"
#include "game/entities/enemies/EnemyColliderResolver.h"
#include "game/entities/weapons/ITurretTarget.h"
#include "game/turrets/BaseTurretController.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

/// Stands fast, whatever hits it.
class Target final : public DummyEnemy, public ITurretTarget {
public:
    static void Make(Vector3 place, EnemyColliderResolver& resolver) {
        const auto object = CreateObject("Target");
        object->Transform().SetPosition(place);
        object->SetLayer(Layers::ByName("Enemy"));
        const auto body = object->Add<SphereCollider>();
        // Ties the target to its collider in the same resolver that the game's container holds.
        resolver.Register(object->Add<Target>(), body);
    }
    // Never dead, so all 60 targets stay and the load is the same in each frame.
    bool IsDead() const override { return false; }
    Vector3 GetPosition() const override { return DummyEnemy::GetPosition(); }
    Ref<Transform> GetTransform() const override { return DummyEnemy::GetTransform(); }
    Ref<AimTargetPoint> GetTargetPoint() const override { return {}; }
    Vector3 GetAimPosition() const override { return GetPosition(); }
    // Not zero, though nothing here moves the target, so that aiming ahead has something to work
    // out.
    Vector3 GetAimVelocity() const override { return {1, 0, 0}; }
};

void HoldTheLineWithTurrets(benchmark::State& state, const std::vector<std::string>& kinds) {
    TestGame game([](Container& container) { container.Bind<EnemyColliderResolver>().ToSelf().Single(); });
    game.UseContent();
    const auto physics = New<Physics>();
    std::vector<Ref<BaseTurretController>> turrets;
    for (int i = 0; i < 20; ++i) {
        // The kinds are dealt out in turn: of the five Zones each comes four times, while all 20
        // Guns are alike.
        const std::string& kind = kinds[static_cast<size_t>(i) % kinds.size()];
        const auto turret = game.Build(R"({ "prefab": "@Turrets/Bodies/)" + kind + R"(" })");
        // Two rows of ten, since i / 10 is a whole number: turret 13 stands at X 3, Z 3.
        turret->Transform().SetPosition({static_cast<float>(i % 10), 0, static_cast<float>(i / 10) * 3});
        turrets.push_back(turret->Get<BaseTurretController>());
    }
    for (int i = 0; i < 60; ++i) {
        // Six rows of ten in front of the turrets, from Z 4 to Z 9.
        Target::Make({static_cast<float>(i % 10), 0, 4 + static_cast<float>(i / 10)},
                     game.Get<EnemyColliderResolver>());
    }
    const auto think = [&] {
        // All turrets finish their update before the first late update begins.
        for (const Ref<BaseTurretController>& turret : turrets) turret->OnGlobalUpdate();
        for (const Ref<BaseTurretController>& turret : turrets) turret->OnGlobalLateUpdate();
    };
    // Gives the turrets time to find their targets before anything is measured.
    for (int frame = 0; frame < 60; ++frame) {
        think();
        game.Frame();
    }
    // Turrets that idle would look cheap. Only the first one is asked.
    if (turrets.front()->CurrentState() != TurretStateType::Attack) return state.SkipWithError("Nobody fires");
    for (auto _ : state) {
        think();
        state.PauseTiming();
        // The rest of the frame runs off the clock, so that only the turrets' own updates count.
        game.Frame();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(HoldTheLineWithTurrets, Guns, {"DualLaserTurret"})->Iterations(2000);
BENCHMARK_CAPTURE(HoldTheLineWithTurrets, Zones,
                  {"FlameTurret", "TarTurret", "ElectricTurret", "PlasmaTurret", "FrostTurret"})
    ->Iterations(2000);

}  // namespace
}  // namespace game
