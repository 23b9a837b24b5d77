#pragma once

#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

class ProposeBounceAnimator;

enum class PerkCardMode {
    Selected,  // hers
    Blocked,   // the other one of a level that she reached: she can exchange it
    Reseted,   // hers for the asking
    Closed     // not yet reached
};

/// A perk on the road of levels.
class PerkCard final : public BaseButton {
public:
    void Initialize(const Ptr<Perk>& perk, PerkCardMode mode);
    const Ptr<Perk>& ShownPerk() const { return _perk; }
    PerkCardMode Mode() const { return _mode; }
    /// It was just chosen.
    void PlayChooseEffect();

    DECLARE_REFLECTION(PerkCard, BaseButton)

private:
    void OnUnsubscribe() override;

    Ref<Image> _icon;
    Ref<Label> _description;
    Ref<Label> _value;
    Ref<Image> _selectedEdges;
    Ref<Image> _resetedEdges;
    Ref<Image> _blackFade;  // over cards that she hasn't
    Ref<SceneObject> _lock;
    Ref<ProposeBounceAnimator> _proposeBounce;
    float _rejectFadeValue = 0.35f;
    float _closedFadeValue = 0.6f;

    Ptr<Perk> _perk;
    PerkCardMode _mode = PerkCardMode::Closed;
    Tween _effect;
};

}  // namespace game
