/*
 * Declares the panel that shows frame cost; Toggle is its public switch, and each switch starts
 * the record over.
 */
#pragma once

namespace game {

/// What the frames cost now, and on average since it was opened.
class FrameStatsTracker final : public Component {
public:
    void Construct(IMessagingService& messages, Screen& screen, const Device& device);
    void Toggle() { SetVisible(!_visible); }

    void OnWake() override;
    DECLARE_REFLECTION(FrameStatsTracker)

private:
    // The totals behind the averages; a new one is put in place whenever the panel is shown or
    // hidden.
    struct Record {
        double Start = 0;
        int Samples = 0;
        // Samples that had CPU or GPU times, at most Samples; the divisor for CpuSum and GpuSum.
        int TimingSamples = 0;
        float FpsSum = 0;
        float FpsMin = 0;
        float FpsMax = 0;
        double BatchesSum = 0;
        double CpuSum = 0;
        double GpuSum = 0;
    };

    void SetVisible(bool isVisible);
    void HandleTick(const TickData& tick);
    void AddSample(float fps, const FrameStats& stats);
    void WriteTexts(float fps, const FrameStats& stats);

    Ref<Label> _liveText;
    Ref<Label> _recordText;
    Ref<Button> _toggleButton;
    Ref<Image> _toggleImage;
    Ref<SceneObject> _panel;
    bool _visible = true;
    float _refreshInterval = 0.25f;  // seconds

    IMessagingService* _messages = nullptr;
    Screen* _screen = nullptr;
    const Device* _device = nullptr;
    Subscriptions _subscriptions;
    Record _record;
    double _nextUpdate = 0;
    // Sum of the rates since the last sample, to be divided by _fpsFrames.
    float _fpsAccum = 0;
    int _fpsFrames = 0;
};

}  // namespace game
