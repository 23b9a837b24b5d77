#include "game/entities/character/model/PlayerCharacterController.h"

namespace game {

/// Goes where the hero goes, and turns as she does if it should: snow that falls only where it is seen, her breath.
class AroundHero final : public Component {
public:
    void Construct(Ref<PlayerCharacterController> hero) { _hero = std::move(hero); }
    void OnLateUpdate() override;
    DECLARE_REFLECTION(AroundHero)

private:
    bool _turns = false;
    Ref<PlayerCharacterController> _hero;
};

DEFINE_REFLECTION(AroundHero, NoBase, _turns)
REGISTER_TYPE(AroundHero);

void AroundHero::OnLateUpdate() {
    if (!_hero) return;
    const Transform& hers = _hero->Owner().Transform();
    Owner().Transform().SetPosition(hers.Position());
    if (_turns) Owner().Transform().SetRotation(hers.Rotation());
}

}  // namespace game
