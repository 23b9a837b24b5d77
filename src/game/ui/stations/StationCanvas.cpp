/*
 * Switches between the offer and the job, so that showing one turns the other off, and moves the
 * canvas to suit. Claims and skips from the job panel are handed to the deriving class.
 */
#include "game/ui/stations/StationCanvas.h"

#include "game/ui/panels/StationPlace.h"
#include "game/ui/stations/JobPanel.h"

namespace game {

DEFINE_REFLECTION(StationCanvas, NoBase, _canvas, _place, _offer, _job)

void StationCanvas::OnWake() {
    _job->OnClaim.Add(Bind(this, [this] { Claim(); }));
    _job->OnSkip.Add(Bind(this, [this] { Skip(); }));
}

void StationCanvas::Show() { _canvas->SetActive(true); }
void StationCanvas::Hide() { _canvas->SetActive(false); }
void StationCanvas::Follow(Vector3 worldPoint) { _place->Follow(worldPoint); }

void StationCanvas::ShowOffer() {
    _job->Owner().SetActive(false);
    _place->JumpBeside();
    _offer->SetActive(true);
}
void StationCanvas::ShowJob(const Ptr<Sprite>& icon) {
    _offer->SetActive(false);
    _job->Owner().SetActive(true);
    _job->SetIcon(icon);
    // She may have come or gone while the offer was up, so the place is taken from what the job
    // panel remembers.
    _place->MoveBeside(_job->IsNear());
}
void StationCanvas::ShowTimer(const Ptr<ITimer>& timer, const Ptr<Sprite>& icon, int freeSkipSeconds) {
    ShowJob(icon);
    _job->ShowTimer(timer, freeSkipSeconds);
}
void StationCanvas::ShowDone(const Ptr<Sprite>& icon) {
    ShowJob(icon);
    _job->ShowDone();
}
void StationCanvas::HidePanels() {
    _offer->SetActive(false);
    _job->Owner().SetActive(false);
}

void StationCanvas::SetNear(bool isNear) {
    _job->SetNear(isNear);
    // The offer keeps the place that ShowOffer gave it; the job panel still learns of the change.
    if (!_offer->IsActive()) _place->MoveBeside(isNear);
}

}  // namespace game
