#pragma once

namespace engine {

class Container;
class ProjectSettings;
struct StartOptions;

/// Binds what the engine offers to every feature, before any installer runs.
void BindEngineServices(Container& container, const StartOptions& options, const ProjectSettings& settings);

}  // namespace engine
