/*
 * Draws a row of random cards once from the shares of a box, then slides them round past the
 * middle without end. Initialize fills _cards, and OnUpdate works out each place from one shared
 * distance, _way, so the gaps between cards can't drift. The card in the middle grows and clicks
 * as it arrives.
 */
#include "game/gacha/cages/RouletteController.h"

#include "game/audio/SoundHandler.h"
#include "game/audio/SoundsConfig.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/chances/ChancesService.h"
#include "game/gacha/stage/GachaCanvases.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

DEFINE_REFLECTION(RouletteController, NoBase, _rouletteHolder, _cardTemplate, _arrowClickAudioData, _cardsCountInHolder,
                  _width, _speed, _defaultTargetScale, _cardSelectScale, _scaleSpeedOnSelected, _scaleSpeedOnDeselected)
REGISTER_TYPE(RouletteController);

// As likely as they come, each with the most cards that she can bring.
void RouletteController::Initialize(std::string_view boxId) {
    const RarityWeights rarities = _services.Chances->GetShares(boxId);
    const RemoteSteps& cards = PublisherTuning::remoteConfig.Current().GachaCardsToByRarity;
    for (int i = 0; i < _cardsCountInHolder; ++i) {
        const auto rarity = Random::Shared().Pick(rarities, &DefaultWeightByRarity::Weight);
        // An unknown box has no shares: the row stays empty, and OnUpdate leaves before it would
        // divide by a round of 0.
        if (!rarity) return;
        const auto who = Random::Shared().Pick(_services.Chances->GetUnitShares(boxId, rarity->RarityType),
                                               &DefaultWeightByRewardId::Weight);
        // Nobody of this rarity can come, so the row gets one card fewer and the round shrinks
        // with it.
        if (!who) continue;
        const Ref<GachaDropCard> card = _container->Instantiate(*_cardTemplate, {.Parent = _rouletteHolder});
        // An entry of 6 shows 5 cards; an entry of 0 or 1 still shows 1.
        card->Initialize({Ref<const UnitSquadData>(_services.Squad->TryGetUnitMainDataById(who->UnitId)),
                          std::max(1, cards[static_cast<int>(rarity->RarityType)] - 1)});
        _cards.push_back({card->Owner().Get<RectTransform>()});
    }
}

void RouletteController::OnUpdate() {
    if (_cards.empty()) return;
    const float round = _width * static_cast<float>(_cards.size());
    _way = std::fmod(_way + _speed * Clock::Delta(), round);
    for (size_t i = 0; i < _cards.size(); ++i) {
        Card& card = _cards[i];
        // The added 1.5 rounds keep the dividend positive and put card 0 in the middle at the
        // start. With six cards 163 apart the round is 978: card 0 gets fmod(1467, 978) - 489 = 0,
        // and card 5 gets -163.
        const float x = std::fmod(_width * static_cast<float>(i) - _way + 1.5f * round, round) - round / 2;
        card.Place->SetAnchoredPosition({x, 0});
        const bool isSelected = std::abs(x) < _width / 2;
        card.Scale = MoveTowards(card.Scale, isSelected ? _cardSelectScale : _defaultTargetScale,
                                 (isSelected ? _scaleSpeedOnSelected : _scaleSpeedOnDeselected) * Clock::Delta());
        card.Place->SetLocalScale(Vector3::One * card.Scale);
        // The exchange runs only for the card in the middle, so an arrival clicks once and not in
        // every frame.
        if (!isSelected || std::exchange(_lastArrivedArrowCard, static_cast<int>(i)) == static_cast<int>(i)) continue;
        if (_services.Sounds) {
            _services.Sounds->PlayLootables(_arrowClickAudioData, Owner().Transform().Position(), true, true);
        }
    }
}

}  // namespace game
