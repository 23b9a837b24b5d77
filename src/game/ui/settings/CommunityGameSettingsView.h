#pragma once

namespace game {

class ISettingsRemoteProvider;

/// Leads to where the players meet, if the remote configuration names such a place. The first visit pays gems.
class CommunityGameSettingsView final : public Component {
public:
    struct Services : Dependencies {
        Device& Machine;
        IHardCurrencyService& Currency;
        IMilestonesService& Milestones;
        ISettingsRemoteProvider& Remote;
    };
    void Construct(Services services) { _services.emplace(services); }

    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(CommunityGameSettingsView)

private:
    void Visit();
    bool IsBonusOffered() const;

    std::optional<Services> _services;
    Ref<BaseButton> _button;
    Ref<SceneObject> _bonus;
    Ref<Label> _bonusLabel;
    Ptr<LocalizationTextFormatToLocalizationText> _bonusText;
    int _gems = 0;
};

}  // namespace game
