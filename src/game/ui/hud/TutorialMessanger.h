#pragma once

namespace game {

/// A box that pops open, types a message and folds away.
class TutorialMessanger final : public Component {
public:
    void Activate();
    void Deactivate();
    void Appear(const Callback& onComplete = {});
    void Disappear(const Callback& onComplete = {});
    /// Takes the place of what is still being typed.
    void SetText(const Ptr<LocalizationTextSetter>& textSetter);
    void CleanText();

private:
    void Scale(Vector3 scale, const Callback& onComplete);

    Ref<Label> _messageVisualizer;
    Tween _appearanceTween;
    Tween _textTween;

public:
    DECLARE_REFLECTION(TutorialMessanger)
};

}  // namespace game
