#pragma once

#include "game/economy/resources/ResourceData.h"
#include "support/TestGame.h"

namespace game {

/// A started game with a small catalogue. The next one in the same test goes on with what this one saved.
class EconomyGame : public TestGame {
public:
    /// With the device's clock at this time, and with what the test needs beside that.
    explicit EconomyGame(std::optional<DateTime> deviceTime = {}, const std::function<void(Container&)>& install = {});

    Ptr<ResourceData> Wood, Iron, Coins, Gems, Basic, Advanced, Premium, Orbs;

    /// All that was told on the message bus since the last call, in short: "wood=5 wood+5 ".
    std::string News() { return std::exchange(_news, {}); }
    /// What the analytics heard since the last call.
    std::string Reports();

private:
    void ListenToAll();
    template <class T, class Text>
    void Listen(Text text);

    static inline Ref<SceneObject> _services;
    Ptr<Object> _listener = New<Object>();
    std::string _news;
};

/// Rewards of all kinds, with what they ask for. Here nobody fights.
void InstallRewards(Container& container);

}  // namespace game
