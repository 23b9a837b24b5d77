#pragma once

namespace game {

class ChancesService;
class GachaDropCard;

/// Cards of those who can sit in a cage glide past behind it. It decides nothing.
class RouletteController final : public Component {
public:
    struct Services : Dependencies {
        Ref<ChancesService> Chances;
        Ref<SquadService> Squad;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services, Container& container) {
        _services = std::move(services);
        _container = &container;
    }
    void Initialize(std::string_view boxId);
    void OnUpdate() override;
    DECLARE_REFLECTION(RouletteController)

private:
    struct Card {
        Ref<RectTransform> Place;
        float Scale = 1;
    };

    Ref<SceneObject> _rouletteHolder;
    Ptr<GachaDropCard> _cardTemplate;
    Ptr<AudioData> _arrowClickAudioData;
    int _cardsCountInHolder = 6;
    float _width = 163;  // from one card to the next
    float _speed = 200;  // units a second
    float _defaultTargetScale = 1;
    float _cardSelectScale = 1.2f;  // below the arrow
    float _scaleSpeedOnSelected = 10;
    float _scaleSpeedOnDeselected = 3;

    Services _services;
    Container* _container = nullptr;
    std::vector<Card> _cards;
    float _way = 0;
    int _lastArrivedArrowCard = -1;
};

}  // namespace game
