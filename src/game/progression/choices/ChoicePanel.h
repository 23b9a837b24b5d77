#pragma once

namespace game {

class ChoiceCard;
class IChoiceScenario;

/// The screen of one choice. Its cards come in one after the other; once one was chosen and paid for, it goes.
class ChoicePanel : public Component {
public:
    void Construct(Container& container, Optional<SoundHandler> soundHandler);

    Event<> PanelShown;
    Event<const std::string&> OptionSelected;
    Event<const std::string&> SelectionConfirmed;

    /// False when there is nothing to choose.
    bool Show(Ref<IChoiceScenario> scenario);
    const Ref<IChoiceScenario>& Scenario() const { return _scenario; }

    // For whoever leads the player. Empty if there is none.
    Ref<ChoiceCard> CardOf(const std::string& optionId) const;
    std::string FirstPremiumOptionId() const;
    std::vector<std::string> SelectableOptionIds() const;
    /// The button that confirms what is selected now.
    Ref<BaseButton> ConfirmButton() const;
    /// Whichever card is confirmed next costs nothing.
    void GiveNextForFree();

    DECLARE_REFLECTION(ChoicePanel)

protected:
    virtual void OnPanelShown() {}
    /// What the selected card offers, where the panel tells more of it.
    virtual void UpdatePreview(const std::string& /*optionId*/) {}
    /// It costs a video.
    bool IsPremium(const std::string& optionId) const;

private:
    struct SpawnedCard {
        std::string OptionId;
        Ref<ChoiceCard> Card;
        bool IsPremium = false;
    };
    void SpawnCards();
    void SelectOnceShown(const std::string& optionId);
    void HandleSelected(const std::string& optionId);
    void ShowConfirmButtons();
    void Close();
    Task<> ConfirmAsync();
    bool IsPaidByVideo() const;

    Ref<SceneObject> _cardHolder;
    Ref<BaseButton> _commonConfirmButton;
    Ref<BaseButton> _premiumConfirmButton;
    float _cardStaggerDelay = 0.1f;  // seconds between cards
    Ptr<AudioData> _openSound;
    Ptr<AudioData> _selectSound;
    Ptr<AudioData> _confirmSound;

    Container* _container = nullptr;
    Ref<SoundHandler> _soundHandler;
    Ref<IChoiceScenario> _scenario;
    Subscriptions _subscriptions;
    std::vector<SpawnedCard> _cards;
    std::string _selectedId;
    bool _isConfirmInProgress = false;
};

}  // namespace game
