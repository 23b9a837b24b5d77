#pragma once

namespace game {

class BaseProgressBar;
class ICharacterHpPercentProvider;

/// Lets a bar follow the hero's health. Hidden in scenes without her.
class HeroHealthBar final : public Component {
public:
    void Construct(Optional<ICharacterHpPercentProvider> health) { _health = health; }
    void OnStart() override;
    void OnUpdate() override;

    DECLARE_REFLECTION(HeroHealthBar)

private:
    Ref<BaseProgressBar> _bar;
    Ref<ICharacterHpPercentProvider> _health;
    float _shown = -1;
};

}  // namespace game
