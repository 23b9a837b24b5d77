/*
 * Signs the component in with the current navigation's world when it is enabled and out when it is
 * disabled; joining only marks the graph as new, and the scan follows in ScanIfNew.
 */
#include "engine/navigation/NavigationGraph.h"

#include "engine/data/TypeRegistry.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationWorld.h"

namespace engine {

DEFINE_REFLECTION(NavigationGraph, NoBase, _area, _solid, _cellSize, _agentRadius, _agentHeight, _maxSlope, _maxStep,
                  _maxSnap)
REGISTER_TYPE(NavigationGraph);

void NavigationGraph::OnEnable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Join(*this);
}

void NavigationGraph::OnDisable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Leave(*this);
}

}  // namespace engine
