#pragma once

#include "engine/animation/AnimationSet.h"

namespace game {

class IChoiceScenario;

/// What a card is bound to.
struct ChoiceCardData {
    Ref<IChoiceScenario> Scenario;
    std::string OptionId;
    int Index = 0;  // of the option
};

/// One card of a choice. The chosen one grows, and its neighbours make room.
class ChoiceCard : public Component {
public:
    void Bind(const ChoiceCardData& data);
    virtual void SetSelected(bool isSelected);
    /// False: there is nothing to choose, and the card stays away.
    bool IsAvailable() const { return _isAvailable; }

    void OnWake() override;
    DECLARE_REFLECTION(ChoiceCard)

protected:
    /// Shows what there is to have. False if that is nothing.
    virtual bool Show(const ChoiceCardData& data) = 0;

private:
    Ref<BaseButton> _selectButton;
    std::vector<Ref<SceneObject>> _highlightObjects;
    Ref<LayoutElement> _layoutElement;
    float _selectedScale = 1.1f;
    AnimationSet _scaleAnimation{.Duration = 0.15f, .IsUpdate = true};
    Tween _scaleTween;
    float _basePreferredWidth = 0;
    bool _isAvailable = true;
};

}  // namespace game
