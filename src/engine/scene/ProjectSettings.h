#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"

namespace engine {

/// What the engine must know of a project before anything of it runs: content/project/Settings.json.
class ProjectSettings : public Asset {
public:
    std::string ProductName;
    std::string Identifier;
    std::string Version;
    /// Drawn while the game boots.
    std::string FirstScene;
    REFLECT(ProjectSettings, ProductName, Identifier, Version, FirstScene)
};

}  // namespace engine
