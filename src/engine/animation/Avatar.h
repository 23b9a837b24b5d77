#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/Reflect.h"

namespace engine {

/// Lets a figure use clips that were made for other node names.
class Avatar final : public Asset {
public:
    /// Node of the figure by its name in clips; those that are missing here have the same name.
    OrderedMap<std::string, std::string> Nodes;

    std::string_view NodeFor(std::string_view name) const {
        const auto node = Nodes.find(std::string(name));
        return node == Nodes.end() ? name : std::string_view(node->second);
    }

    REFLECT(Avatar, Nodes)
};

}  // namespace engine
