#pragma once

#include "support/TestWorld.h"

namespace game {

/// A TestWorld with what every feature stands on: the message bus, ticks, pause, saves, settings, assets and the debug
/// options. The files stay when it goes, so that the next one in the same test is the game's next start.
class TestGame : public engine::TestWorld {
public:
    /// Binds what the test needs beside that.
    explicit TestGame(const std::function<void(engine::Container&)>& install = {});

    /// The game's own content, with its tuning and layers.
    void UseContent();

    /// Of the scene, else of the project.
    template <class T>
    T& Get() {
        return engine::Scenes::ActiveContainer().Resolve<T>();
    }
};

}  // namespace game
