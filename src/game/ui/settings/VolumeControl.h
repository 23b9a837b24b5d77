#pragma once

namespace game {

/// How loud music or sounds are, and whether they are heard at all. Silence is the same as off: the slider at 0 turns
/// the toggle off, and what is switched on again is never silent.
class VolumeControl final : public Component {
public:
    enum class Channel { Music, Sound };

    void Construct(ISettingsService& settings, SoundHandler& sounds);

    void OnWake() override;
    void OnEnable() override;
    DECLARE_REFLECTION(VolumeControl)

private:
    bool IsOn() const;
    /// 0 while it is off.
    float HeardVolume() const;
    void HandleToggle(bool isOn);
    void HandleSlider(float volume);

    Channel _channel = Channel::Music;
    Ref<Toggle> _toggle;
    Ref<Slider> _slider;
    ISettingsService* _settings = nullptr;
    SoundHandler* _sounds = nullptr;
};
REFLECT_ENUM(VolumeControl::Channel, Music, Sound);

}  // namespace game
