#pragma once

namespace game {

class ChoicePanel;
class ITutorialProvider;
class ITutorialRegistry;

/// Beside a choice panel: at the first choice of her life a hand points at the card that usually costs a video, and at
/// the button below it, and she gets it free. Who takes another card goes her own way.
class ChoiceFirstSelectionTutorialBinder final : public Component {
public:
    void Construct(ITutorialProvider& tutorials, ITutorialRegistry& registry, IMilestonesService& milestones);

    void OnWake() override;
    void OnDisable() override;
    DECLARE_REFLECTION(ChoiceFirstSelectionTutorialBinder)

private:
    Task<> PointAtCardAsync();
    void HandleSelected(const std::string& optionId);
    void PointAt(const Ref<Component>& target, const std::string& tutorialId);

    std::string _tutorialSaveKey;  // the milestone
    std::string _selectOptionTutorialId;
    std::string _confirmTutorialId;
    float _showTutorialDelaySeconds = 0.5f;

    Ref<ITutorialProvider> _tutorials;
    Ref<ITutorialRegistry> _registry;
    IMilestonesService* _milestones = nullptr;
    Ref<ChoicePanel> _panel;
    std::string _targetOptionId;  // empty: she isn't led
};

}  // namespace game
