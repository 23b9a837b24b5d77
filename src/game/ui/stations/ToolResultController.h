/*
 * Turns an upgrade event into a timed show of the old and the new tool, and keeps what that needs
 * between calls: the running tweens, the timings and the label's own colour. Construct has to come
 * before the first event, because the services are used without a check for null.
 */
#pragma once

namespace game {

class BreakableObjectVisualizer;
struct ToolUpgradeBlock;

/// The screen after an upgrade: the old tool turns into the new one, then comes what is better about it.
class ToolResultController final : public Component {
public:
    void Construct(SoundHandler& sounds, UISMController& screens, IToolProgressService& toolProgress);

    void OnWake() override;
    void OnDestroy() override { Stop(); }
    DECLARE_REFLECTION(ToolResultController)

private:
    void Open();
    void Close();
    void Play(const ToolData& previous, const ToolData& next);
    // In seconds from the start of Play, as is Settled; both are worked out from _timing at each
    // call.
    float Changed() const;
    float Settled() const;
    void ShakeIcon(const ToolData& previous, const ToolData& next);
    void RaiseLevel(const ToolData& previous, const ToolData& next);
    void ShowGain(const ToolData& previous, const ToolData& next);
    void PartDamages(const ToolData& previous, const ToolData& next);
    void ShowBreakables(const ToolData& next);
    void ShowLevel(int level);
    void Stop();
    Tween& Add(Tween tween, float delay);

    SoundHandler* _sounds = nullptr;
    UISMController* _screens = nullptr;
    IToolProgressService* _toolProgress = nullptr;
    Subscriptions _subscriptions;
    // All tweens of the current run, finished ones too, so that Stop can end them together.
    std::vector<Tween> _tweens;
    // Points into the shared config and is not owned; null until OnWake.
    const ToolUpgradeBlock* _timing = nullptr;
    Color _levelColor;

    Ref<SceneObject> _content;
    Ref<BaseButton> _hide;
    Ref<Image> _icon;
    Ref<Label> _level;
    Ref<Label> _previousDamage;
    Ref<Label> _newDamage;
    Ref<CanvasGroup> _newDamageGroup;
    Ref<Label> _gain;
    Ref<Label> _headline;
    std::vector<Ref<BreakableObjectVisualizer>> _breakables;
};

}  // namespace game
