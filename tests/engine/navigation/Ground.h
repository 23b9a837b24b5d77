#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationGraph.h"
#include "engine/physics/Physics.h"
#include "support/TestWorld.h"

namespace engine {

/// A scene with things to walk on and around.
class Ground {
public:
    Ref<BoxCollider> AddBox(Vector3 center, Vector3 size) {
        const auto box = World.Spawn<BoxCollider>("Box");
        box->Owner().Transform().SetPosition(center);
        box->SetSize(size);
        return box;
    }
    /// Scans as a scene does at its beginning.
    void Begin(Bounds area = {{0, 2, 0}, {40, 7, 40}}) {
        const auto graph = World.Spawn<NavigationGraph>("Graph");
        graph->SetArea(area);
        graph->SetSolid(LayerMask::Of(0));
        Navigation::ScanScene();
    }

    Ptr<Physics> Engine = New<Physics>();
    Ptr<Navigation> Service = New<Navigation>();
    TestWorld World;
};

}  // namespace engine
