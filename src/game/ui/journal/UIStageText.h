#pragma once

namespace game {

class PlotJournalOpenHandler;
struct StageData;

/// A line of the journal, or the note in the place of the one that she writes next.
class UIStageText final : public Component {
public:
    void Construct(Optional<SoundHandler> sounds) { _sounds = std::move(sounds); }
    void Initialize(const PlotJournalOpenHandler& journal, const StageData& stage);
    /// As it is now, in the player's language.
    void Refresh();

    void OnEnable() override;
    DECLARE_REFLECTION(UIStageText)

private:
    void SetColor(Color color);

    Ref<Label> _text;
    Ref<Image> _image;
    Color _defaultColor;
    Color _inProgressColor;
    float _colorTransitionDuration = 0.5f;
    Ptr<AudioClip> _writeSound;

    Ref<SoundHandler> _sounds;
    const PlotJournalOpenHandler* _journal = nullptr;
    const StageData* _stage = nullptr;
    Tween _colorTween;
    bool _isInProgress = false;
};

}  // namespace game
