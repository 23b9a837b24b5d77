#pragma once

namespace game {

class GemsPayButton;
class InstantSkipButton;

/// Beside a JobPanel, for jobs that can be ended at once: for a fixed price in gems, or for one video. They take the
/// place of the usual skips.
class InstantSkips final : public Component {
public:
    struct Services : Dependencies {
        Ref<ITimerService> Timers;
        Optional<IAdSkipStateService> AdSkips;
    };
    void Construct(Services services) { _services = std::move(services); }

    /// For the jobs to come. 0 gems: they have the usual skips.
    void SetPrice(int gems, std::string videoPlacement);
    /// False when this job has the usual skips.
    bool Offer(const Ptr<ITimer>& timer);

    void OnWake() override;
    DECLARE_REFLECTION(InstantSkips)

private:
    void Watch();
    void Complete();

    Services _services;
    Ptr<ITimer> _timer;
    int _gems = 0;
    std::string _videoPlacement;

    Ref<InstantSkipButton> _video;
    Ref<GemsPayButton> _price;
};

}  // namespace game
