#pragma once

#include "game/core/BootProfiler.h"

namespace game {

/// Starts the game: brings up the services one after the other while the curtain is shown, and loads the scene that the
/// player left. A step that fails ends the start, and the player is told.
class ProjectInitializer final : public Object, public IInitializable {
public:
    explicit ProjectInitializer(Container& container);

    void Initialize() override { RunAsync().Forget(); }

private:
    Task<> RunAsync();
    Task<> BootLocalAsync();
    Task<> BootRemoteAsync();

    /// One measured step: the service's own Initialize.
    template <class TService>
    void Initialize(std::string_view stepName);
    Task<> OpenFirstScene();

    Container& _container;
    BootProfiler _bootProfiler{"Boot"};
    Ptr<Object> _saveReloadCheats;
};

}  // namespace game
