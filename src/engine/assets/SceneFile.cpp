#include "engine/assets/SceneFile.h"

#include <stdexcept>

namespace engine {

bool SceneFile::Exists(std::string_view) { return false; }
void SceneFile::Read(std::string_view, Scene&) { throw std::logic_error("Scenes come from code until files are read"); }

}  // namespace engine
