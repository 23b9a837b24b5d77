#pragma once

namespace game {

class AdsButton;
class GemsPayButton;

/// Beside a JobPanel, for jobs that can be ended at once: for a fixed price in gems, or for one video. They take the
/// place of the usual skips.
class InstantSkips final : public Component {
public:
    void Construct(Ref<ITimerService> timers) { _timers = timers; }

    /// For the jobs to come. 0 gems: they have the usual skips.
    void SetPrice(int gems, std::string videoPlacement);
    /// False when this job has the usual skips.
    bool Offer(const Ptr<ITimer>& timer);

    void OnWake() override;
    DECLARE_REFLECTION(InstantSkips)

private:
    void Complete();

    Ref<ITimerService> _timers;
    Ptr<ITimer> _timer;
    int _gems = 0;
    std::string _videoPlacement;

    Ref<AdsButton> _video;
    Ref<GemsPayButton> _price;
};

}  // namespace game
