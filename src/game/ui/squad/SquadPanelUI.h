#pragma once

namespace game {

class SquadCardsController;
class SquadReplaceController;
class SquadSelectorsController;
class SquadUnitFullscreenCardView;

/// Where the player chooses and trains her squad: cards of all units, the places with those who come along, and one
/// unit in full. It opens and closes with AskSquadPanelOpen and AskSquadPanelClose, also for a trip to the shop.
///
/// What is inside only shows, and tells what was pressed; all changes go through the squad service.
class SquadPanelUI final : public Component {
public:
    struct Services : Dependencies {
        SquadService& Squad;
        UISMController& Screens;
        IMessagingService& Messages;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services.emplace(std::move(services)); }

    void ShowPanel();
    void HidePanel();
    bool IsOpen() const { return _isOpen; }

    // For lessons, which point at them
    const Ref<::game::SquadCardsController>& SquadCardsController() const { return _squadCardsController; }
    const Ref<::game::SquadUnitFullscreenCardView>& SquadUnitFullscreenCardView() const {
        return _squadUnitFullscreenCardView;
    }

    void OnStart() override;

private:
    void ChooseSelector(const std::string& unitId);
    void AskWhomToReplace(const std::string& unitId);
    void PlayWhoosh();

    Ref<SceneObject> _content;
    Ref<BaseButton> _closeButton;
    Ref<::game::SquadCardsController> _squadCardsController;
    Ref<SquadReplaceController> _squadReplaceController;
    Ref<SquadSelectorsController> _squadSelectorsController;
    Ref<::game::SquadUnitFullscreenCardView> _squadUnitFullscreenCardView;
    std::optional<Services> _services;
    Subscriptions _followed;
    bool _isOpen = false;
    DECLARE_REFLECTION(SquadPanelUI)
};

}  // namespace game
