#pragma once

namespace game {

class GeneralButton;
class HandTutorial;
class ReviveSquadUI;

/// What hangs over a unit in the world: a button with a picture, a bubble with its name, or the way to revive it. At
/// most one of them is seen.
class UnitCanvasController final : public Component {
public:
    /// The button was pressed.
    Event<> OnPress;

    void Initialize(const UnitSquadData& unitData);
    /// In place of the unit's own name, until the next Initialize.
    void SetName(Ptr<LocalizationTextSetter> name);
    void Deactivate();

    /// Without a picture it shows its usual one. Until the first press a hand points at the button.
    void ActivateInteractiveWithButton(const Ptr<Sprite>& icon, LocalizationTextSetter& buttonText);
    void HideInteractiveWithButton();
    /// None and empty leave name and text as they are.
    void ActivateHelpBubble(const UnitSquadData* unitData, std::string_view text);

    /// It comes to sight with ShowReviveUI. Without a timer it only offers the revival.
    void ActivateAndInitializeRevive(const Ptr<ITimer>& timer, const UnitSquadData& squadData);
    void ShowReviveUI();
    void HideReviveUI();

    void StartButtonTutorial();
    void StopRescueTutorial();

    void OnWake() override;

    DECLARE_REFLECTION(UnitCanvasController)

private:
    enum class Panel { None, Interactive, HelpBubble, Revive };
    void Show(Panel panel);
    void Press();

    Ref<GeneralButton> _actionButton;
    Ref<Label> _buttonText;
    Ref<Image> _icon;
    Ref<RectTransform> _interactiveWithButtonPanel;
    Ref<RectTransform> _helpBubble;
    Ref<Label> _helpBubbleText;
    Ref<Label> _helpBubbleNameText;
    Ptr<LocalizationTextSetter> _name;  // the unit's own one writes onto its card
    Ref<ReviveSquadUI> _reviveSquadUI;
    Ptr<Sprite> _defaultSprite;
    Ref<HandTutorial> _handTutorial;

    bool _isTutorialPlayed = false;
};

}  // namespace game
