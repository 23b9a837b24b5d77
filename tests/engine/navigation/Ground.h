#pragma once

#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationGraph.h"
#include "engine/navigation/SolidColliders.h"
#include "engine/navigation/SolidGeometry.h"
#include "support/TestWorld.h"

#include <map>

namespace engine {

/// A scene with boxes to walk on and around.
class Ground {
public:
    Ground() {
        detail::solidSource = [this](const Bounds&, LayerMask, detail::SolidGeometry& geometry) {
            for (const auto& [id, box] : _boxes) geometry.AddBox(Matrix4::Identity, box.Center, box.Extents * 2);
        };
    }
    ~Ground() { detail::solidSource = nullptr; }

    int AddBox(Vector3 center, Vector3 size) {
        _boxes[++_last] = {center, size / 2};
        return _last;
    }
    void Remove(int box) { _boxes.erase(box); }
    const Bounds& BoundsOf(int box) { return _boxes.at(box); }
    /// Scans as a scene does at its beginning.
    Ref<NavigationGraph> Begin(Bounds area = {{0, 2, 0}, {40, 7, 40}}) {
        const auto graph = CreateObject("Graph");
        graph->SetActive(false);
        const auto component = graph->Add<NavigationGraph>();
        component->SetArea(area);
        component->SetSolid(LayerMask::All);
        graph->SetActive(true);
        Navigation::ScanScene();
        return component;
    }

    Ptr<Navigation> Service = New<Navigation>();
    TestWorld World;

private:
    std::map<int, Bounds> _boxes;
    int _last = 0;
};

}  // namespace engine
