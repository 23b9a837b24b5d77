#pragma once

namespace game {

/// The raid map's flights between three virtual cameras: one at the raid that is next, where the map opens and closes,
/// one that sees the whole planet, and one close to the raid that was pressed.
class RaidMapTransitionController final : public Component {
public:
    /// Already there, without a flight. Without an anchor it looks where it looked last.
    void PrepareOpenPose(const Ref<Transform>& raidAnchor);
    // Both end with the flight.
    Task<> PlayOpenAsync(CancelToken token = {});
    Task<> PlayCloseAsync(CancelToken token = {});
    float CloseBlendDuration() const { return _closeBlendDuration; }

    void EnterPointDetails(const Ref<Transform>& pointAnchor);
    void ExitPointDetails();

    void OnWake() override;
    void OnUpdate() override;
    DECLARE_REFLECTION(RaidMapTransitionController)

private:
    void SetBlend(float seconds);
    void Activate(const Ref<VirtualCamera>& camera);
    Task<> FlyTo(Ref<VirtualCamera> camera, float seconds, CancelToken token);

    Ref<VirtualCamera> _entryVirtualCamera;
    Ref<VirtualCamera> _overviewVirtualCamera;
    Ref<VirtualCamera> _detailsVirtualCamera;
    int _activePriority = 20;
    int _inactivePriority = 1;
    float _openBlendDuration = 0.28f;
    float _closeBlendDuration = 0.22f;
    float _overviewAngle = 0;  // of the picture's height, on a wide screen
};

}  // namespace game
