#pragma once

namespace game {

class JobPanel;
class StationPlace;

/// Floats over a station and shows one of two panels: what she can order there, or the job that was ordered. The panels
/// of one kind of station derive from it and follow its events.
class StationCanvas : public Component {
public:
    void OnWake() override;
    void OnDisable() override { subscriptions.Clear(); }
    DECLARE_REFLECTION(StationCanvas)

protected:
    virtual void Claim() = 0;
    virtual void Skip() = 0;

    void Show();
    void Hide();
    void Follow(Vector3 worldPoint);
    void ShowOffer();
    /// The icon is what the job makes, the seconds those for which a skip is free.
    void ShowTimer(const Ptr<ITimer>& timer, const Ptr<Sprite>& icon, int freeSkipSeconds = -1);
    void ShowDone(const Ptr<Sprite>& icon);
    void HidePanels();
    /// An open panel lies beside the station, a folded one over it.
    void SetNear(bool isNear);

    SceneObject& Offer() const { return *_offer; }
    JobPanel& Job() const { return *_job; }

    Subscriptions subscriptions;

private:
    void ShowJob(const Ptr<Sprite>& icon);

    Ref<SceneObject> _canvas;
    Ref<StationPlace> _place;
    Ref<SceneObject> _offer;
    Ref<JobPanel> _job;
};

}  // namespace game
