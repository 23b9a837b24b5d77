#pragma once

#include "game/gacha/GachaDropResult.h"
#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

/// Lets cards burst out of the hero and fly to the squad's button, once the player is back in the game.
class CardDropVisualizer final : public Object {
public:
    struct Services : Dependencies {
        UISMController& Screens;
        SquadService& Squad;
        PlayerCharacterController& Player;
        IPurchaseExploseMotionPlayer& Flights;
    };
    explicit CardDropVisualizer(const Services& services);
    void VisualizeCardDrop(const CardDropSquad& cards);

private:
    Task<> ShowAll();

    Services _services;
    std::deque<CardDropSquad> _pending;
    bool _isShowing = false;
};

}  // namespace game
