#include "engine/navigation/NavigationGraph.h"

#include "engine/data/TypeRegistry.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationWorld.h"

namespace engine {

DEFINE_REFLECTION(NavigationGraph, NoBase, AS(_area, "Area"), AS(_solid, "Solid"), AS(_cellSize, "CellSize"),
                  AS(_agentRadius, "AgentRadius"), AS(_agentHeight, "AgentHeight"), AS(_maxSlope, "MaxSlope"),
                  AS(_maxStep, "MaxStep"), AS(_maxSnap, "MaxSnap"))
REGISTER_TYPE(NavigationGraph);

void NavigationGraph::OnEnable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Join(*this);
}

void NavigationGraph::OnDisable() {
    if (Navigation* navigation = Navigation::Current()) navigation->World().Leave(*this);
}

}  // namespace engine
