/*
 * Keeps the journal's button and its dot in step with the journal service. Both events lead to
 * Refresh, which asks the service for the whole state anew, so it doesn't matter which of them
 * came or in what order. A tap only passes the wish to open on to the service.
 */
#include "game/story/journal/IPlotJournalService.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "game/ui/toolkit/buttons/RedDot.h"

namespace game {

/// The button of the journal, from the moment on that there is one. Its dot tells that a chapter pays.
class PlotJournalHUDController final : public Component {
public:
    void Construct(IPlotJournalService& journal) { _journal = &journal; }

    void OnWake() override {
        _button->Subscribe(Bind(this, [this] { _journal->ShowUI(); }));
    }
    void OnEnable() override {
        _subscriptions.Add(_journal->OnAvailabilityChanged, Bind<&PlotJournalHUDController::Refresh>(this));
        _subscriptions.Add(_journal->OnUnclaimedRewardStateChanged, Bind<&PlotJournalHUDController::Refresh>(this));
        // Changes that came while this was disabled were not heard, so the state is read once on
        // enabling.
        Refresh();
    }
    void OnDisable() override { _subscriptions.Clear(); }

private:
    void Refresh() {
        _button->Owner().SetActive(_journal->IsAvailable());
        _journal->HasUnclaimedReward() ? _dot->Show() : _dot->Hide();
    }

    Ref<BaseButton> _button;
    Ref<RedDot> _dot;
    IPlotJournalService* _journal = nullptr;
    Subscriptions _subscriptions;

public:
    REFLECT(PlotJournalHUDController, _button, _dot)
};
REGISTER_TYPE(PlotJournalHUDController);

}  // namespace game
