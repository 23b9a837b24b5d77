#pragma once

#include "game/progression/ICharacterLevelSystem.h"

namespace game {

class LevelsRoad;
class PerkCard;
class SkillsWindow;

/// The screen of the road of levels: what she chose, what comes, and how to change her mind. It opens and closes with
/// the events of UIEvents::LevelsRoadmap, and the game waits behind it.
class LevelsRoadmapController final : public Component {
public:
    struct Services : Dependencies {
        Ref<ICharacterLevelSystem> Levels;
        Ref<UISMController> Screens;
        Optional<SoundHandler> Sounds;
    };
    void Construct(Services services) { _services = std::move(services); }

    void OnWake() override;
    DECLARE_REFLECTION(LevelsRoadmapController)

private:
    void Open();
    void Close();
    void ReInitialize();
    void ShowScrollButtons();
    void HandlePress(const VirtualCharacterLevel& pressed, const PerkCard& card);
    void SwitchPerk(const VirtualCharacterLevel& level, const Ptr<Perk>& perk);
    void AskForSwitch(const VirtualCharacterLevel& level, const Ptr<Perk>& perk);
    void AskForReset();

    Ref<SceneObject> _content;
    Ref<LevelsRoad> _road;
    Ref<BaseButton> _exitButton;
    Ref<BaseButton> _resetButton;
    // Back to the present level
    Ref<BaseButton> _scrollUpButton;
    Ref<BaseButton> _scrollDownButton;
    Ref<SkillsWindow> _switchSkillsWindow;
    Ref<Label> _switchedLevel;
    Ptr<LocalizationTextFormatToLocalizationText> _levelText;
    Ref<PerkCard> _switchedPerk;  // what she would get
    Ref<SkillsWindow> _resetSkillsWindow;
    Ptr<AudioData> _switchAudio;
    Ptr<AudioData> _resetAudio;

    Services _services;
    Subscriptions _subscriptions;
};

}  // namespace game
