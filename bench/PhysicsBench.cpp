/*
 * Measures a physics step, a raycast and a sphere query in a crowded level. Level builds the
 * objects and owns the engine; Step() moves the enemies and bullets and then lets the engine step.
 * The two queries take one step before their loop and then ask the same question of an unchanged
 * level.
 */
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/Scene.h"

#include <benchmark/benchmark.h>

namespace engine {
namespace {

// The handler is empty: it gives the triggers a receiver without adding work of its own to the
// step.
class Listener : public Component {
public:
    void OnTriggerEnter(Collider&) override {}
};

/// A level in a fight: 300 things stand around, 100 zones wait, 50 enemies walk, 30 bullets fly and 10 pieces lie in
/// their way.
class Level {
public:
    Level() {
        for (int i = 0; i < 300; ++i) Make<BoxCollider>(i, 300);
        for (int i = 0; i < 100; ++i) {
            Make<SphereCollider>(i, 100)->SetTrigger(true);
            _objects.back()->Add<Listener>();
        }
        for (int i = 0; i < 50; ++i) {
            Make<CapsuleCollider>(i, 50);
            _objects.back()->Add<RigidBody>()->SetKinematic(true);
            _enemies.push_back(_objects.back());
        }
        // Bullets are triggers on kinematic bodies. Their bodies are kept, since Step() moves them
        // through MovePosition, while the enemies are moved through their transforms.
        for (int i = 0; i < 30; ++i) {
            Make<SphereCollider>(i, 30)->SetTrigger(true);
            _objects.back()->Add<Listener>();
            const auto body = _objects.back()->Add<RigidBody>();
            body->SetKinematic(true);
            _bullets.push_back(body);
        }
        for (int i = 0; i < 10; ++i) {
            Make<BoxCollider>(i, 10);
            // Replaces the place that Make chose: the pieces stand in a row along x from 0 to 36,
            // at height 3.
            _objects.back()->Transform().SetPosition({static_cast<float>(i * 4), 3, 0});
            _objects.back()->Add<RigidBody>();
        }
        // The floor is 1 m thick with its centre at -1, so its top lies at -0.5.
        Make<BoxCollider>(0, 1)->SetSize({200, 1, 200});
        _objects.back()->Transform().SetPosition({0, -1, 0});
    }
    ~Level() {
        for (const auto& object : _objects) DestroyNow(*object);
    }

    void Step() {
        ++_step;
        for (size_t i = 0; i < _enemies.size(); ++i) {
            Transform& transform = _enemies[i]->Transform();
            // 6 cm a step, so 50 steps in one direction carry an enemy 3 m. The bullets below make
            // ten times that, 30 m.
            transform.SetPosition(transform.Position() + Way(static_cast<int>(i)) * 0.06f);
        }
        for (size_t i = 0; i < _bullets.size(); ++i) {
            _bullets[i]->MovePosition(_bullets[i]->Position() + Way(static_cast<int>(i)) * 0.6f);
        }
        Engine->Step();
    }

    Ptr<Physics> Engine = New<Physics>();

private:
    // Lays the objects on a square grid with room for count of them. For 300 the side is 18, so
    // index 20 gets column 2 and row 1, which is x = -31.1 and z = -35.6. The new object is the
    // last of _objects, and the constructor relies on that when it adds more to it.
    template <class T>
    Ref<T> Make(int index, int count) {
        // Evenly over a field of 80 by 80 metres.
        const float side = std::ceil(std::sqrt(static_cast<float>(count)));
        const float x = std::fmod(static_cast<float>(index), side) / side,
                    z = std::floor(static_cast<float>(index) / side) / side;
        _objects.push_back(CreateObject("thing"));
        _objects.back()->Transform().SetPosition({80 * x - 40, 0, 80 * z - 40});
        return _objects.back()->Add<T>();
    }
    /// To and fro.
    Vector3 Way(int index) const {
        // The index is taken as an angle in radians, so each mover has its own direction of length
        // 1. The sign turns whenever _step reaches a multiple of 50: steps 1 to 49 go forth, 50 to
        // 99 back, 100 to 149 forth again. This keeps the movers near their places however many
        // rounds are run.
        const float angle = static_cast<float>(index), sign = _step / 50 % 2 == 0 ? 1.f : -1.f;
        return Vector3{std::cos(angle), 0, std::sin(angle)} * sign;
    }

    // The enemies are in both lists. The destructor goes through _objects alone, so each object is
    // destroyed once.
    std::vector<Ref<SceneObject>> _objects, _enemies;
    std::vector<Ref<RigidBody>> _bullets;
    int _step = 0;
};

void PhysicsStep(benchmark::State& state) {
    Level level;
    for (auto _ : state) level.Step();
}
BENCHMARK(PhysicsStep)->Unit(benchmark::kMicrosecond);

void PhysicsRaycast(benchmark::State& state) {
    Level level;
    level.Step();
    for (auto _ : state) {
        benchmark::DoNotOptimize(level.Engine->Raycast({-35, 0.2f, -33}, {1, 0, 0.9f}, 50, LayerMask::All));
    }
}
BENCHMARK(PhysicsRaycast)->Unit(benchmark::kMicrosecond);

void PhysicsOverlapSphere(benchmark::State& state) {
    Level level;
    level.Step();
    // Room for 32 hits, made once outside the loop and filled again by each query.
    std::array<Ref<Collider>, 32> found;
    for (auto _ : state) {
        benchmark::DoNotOptimize(level.Engine->OverlapSphere({0, 0, 0}, 8, LayerMask::All, found));
    }
}
BENCHMARK(PhysicsOverlapSphere)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace engine
