#pragma once

namespace game {

class ICharacterHpPercentProvider {
public:
    virtual ~ICharacterHpPercentProvider() = default;
    /// 0..1
    virtual float HpPercent() const = 0;
};

/// The hero's health, for bonuses that depend on it.
class CharacterHpPercentProvider final : public Object, public ICharacterHpPercentProvider {
public:
    explicit CharacterHpPercentProvider(Ref<BaseCharacterController> controller) : _controller(std::move(controller)) {}
    float HpPercent() const override;

private:
    Ref<BaseCharacterController> _controller;
};

}  // namespace game
