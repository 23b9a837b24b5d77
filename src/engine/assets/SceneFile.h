#pragma once

namespace engine {

class Scene;

/// Scenes as content: a file below content/Scenes with render settings and a list of objects.
struct SceneFile {
    static bool Exists(std::string_view name);
    /// Throws when the file can't be used; a single broken part is logged and left out.
    static void Read(std::string_view name, Scene& scene);
};

}  // namespace engine
