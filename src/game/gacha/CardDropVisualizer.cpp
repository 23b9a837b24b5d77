/*
 * Shows card drops one after another while the game screen is open. VisualizeCardDrop only queues
 * a drop and sees to it that a single loop runs; ShowAll works off the queue, waits while another
 * screen is up, and ends when nothing is left.
 */
#include "game/gacha/CardDropVisualizer.h"

#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/ui/states/UISMController.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {

namespace {
// A drop of 40 cards shows 15, and the pause after it is counted from those 15.
constexpr int MaxCardsToShow = 15;
constexpr float SecondsToArrive = 0.2f;  // the display is there again, and stays
}  // namespace

CardDropVisualizer::CardDropVisualizer(const Services& services) : _services(services) {}

void CardDropVisualizer::VisualizeCardDrop(const CardDropSquad& cards) {
    _pending.push_back(cards);
    if (!std::exchange(_isShowing, true)) ShowAll().Forget();
}

Task<> CardDropVisualizer::ShowAll() {
    while (!_pending.empty()) {
        if (_services.Screens.CurrentState() != UIType::InGame) {
            co_await Until([this] { return _services.Screens.CurrentState() == UIType::InGame; });
            co_await Seconds(SecondsToArrive);
            // Back to the top, as the screen may have changed again during the pause.
            continue;
        }
        const CardDropSquad cards = _pending.front();
        _pending.pop_front();
        const int count = std::min(cards.CardCount, MaxCardsToShow);
        const Ref<SceneObject> hero(_services.Player.Owner());
        if (const Ptr<Sprite> card = _services.Squad.VisualizeCardDrop(cards.UnitData->Id, hero, count)) {
            _services.Flights.Play(card, ResourceCounterType::SquadCard, hero->Transform(), count);
        }
        // Gives each card its time to start before the next drop has its turn. It is kept even if
        // there was no sprite to show.
        co_await Seconds(static_cast<float>(count) * _services.Flights.Config().SpawnDelay);
    }
    // No await lies between the last look at the queue and this line; a drop queued later starts a
    // new loop.
    _isShowing = false;
}

}  // namespace game
