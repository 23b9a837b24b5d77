/*
 * Two buttons for raids: one picks a raid from a list and loads it, the other finishes the tower
 * defense raid that is under way. The first keeps an index into _raidData, which Turn moves and
 * which Show and StartRaid read through Selected. The second leaves the work to the raid's handler
 * when there is one, and otherwise writes the completion into the save. Both use Require on the
 * references they cannot do without before they hook anything up.
 */
#include "game/raids/RaidSessionController.h"
#include "game/raids/towerdefense/TowerDefenseRaidHandler.h"
#include "game/raids/towerdefense/TowerDefenseRaidSaveHandler.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {
namespace {

// Turns a missing reference into an error that names the component and the field, before the
// reference is first used.
void Require(const Ref<Object>& reference, std::string_view owner, std::string_view name) {
    if (!reference) throw std::logic_error(Format("{0}: {1} is required.", owner, name));
}

/// Flies to any raid, whatever it asks for.
class CheatRaidButton final : public Component {
public:
    void Construct(RaidSessionController& raidSessionController) { _raidSessionController = &raidSessionController; }
    // The checks come here because OnEnable uses the three buttons without testing them.
    void OnWake() override {
        Require(_startButton, "CheatRaidButton", "_startButton");
        Require(_prevButton, "CheatRaidButton", "_prevButton");
        Require(_nextButton, "CheatRaidButton", "_nextButton");
    }
    void OnEnable() override {
        _subscriptions.Add(_startButton->OnPressOut, Bind<&CheatRaidButton::StartRaid>(this));
        _subscriptions.Add(_prevButton->OnPressOut, Bind(this, [this] { Turn(-1); }));
        _subscriptions.Add(_nextButton->OnPressOut, Bind(this, [this] { Turn(1); }));
        Show();
    }
    void OnDisable() override { _subscriptions.Clear(); }

private:
    Ptr<RaidMainInfo> Selected() const {
        return _raidData.empty() ? nullptr : _raidData[static_cast<size_t>(_selectedIndex)];
    }
    void StartRaid() {
        // An empty list, or an empty place in it, gives null here, and nothing is loaded.
        if (const Ptr<RaidMainInfo> raid = Selected()) _raidSessionController->LoadRaid(raid);
    }
    void Turn(int step) {
        _selectedIndex = Wrap(_selectedIndex + step, static_cast<int>(_raidData.size()));
        Show();
    }
    void Show() {
        const Ptr<RaidMainInfo> raid = Selected();
        if (_previewText) _previewText->SetText(raid ? raid->RaidId : "—");
    }

    Optional<BaseButton> _startButton;
    Optional<BaseButton> _prevButton;
    Optional<BaseButton> _nextButton;
    Optional<Label> _previewText;
    std::vector<Ptr<RaidMainInfo>> _raidData;
    RaidSessionController* _raidSessionController = nullptr;
    int _selectedIndex = 0;
    Subscriptions _subscriptions;
    REFLECT(CheatRaidButton, _startButton, _prevButton, _nextButton, _previewText, _raidData)
};
REGISTER_TYPE(CheatRaidButton);

/// Wins the defense raid in which the hero is.
class CheatCompleteTowerDefenseRaidButton final : public Component {
public:
    void Construct(Ref<RaidSessionController> raidSessionController,
                   Ref<TowerDefenseRaidSaveHandler> towerDefenseRaidSaveHandler,
                   Optional<TowerDefenseRaidHandler> towerDefenseRaidHandler) {
        _raidSessionController = std::move(raidSessionController);
        _towerDefenseRaidSaveHandler = std::move(towerDefenseRaidSaveHandler);
        _towerDefenseRaidHandler = towerDefenseRaidHandler;
    }
    // The handler is left out of the checks, as it may be absent: CompleteRaid tests for it on
    // each press.
    void OnStart() override {
        constexpr std::string_view Name = "CheatCompleteTowerDefenseRaidButton";
        Require(_button, Name, "_button");
        Require(_raidSessionController, Name, "_raidSessionController");
        Require(_towerDefenseRaidSaveHandler, Name, "_towerDefenseRaidSaveHandler");
        _button->Subscribe(Bind<&CheatCompleteTowerDefenseRaidButton::CompleteRaid>(this));
    }

private:
    void CompleteRaid() {
        const bool isOnRaid = _raidSessionController->IsOnTowerDefenseRaid();
        // With a handler at hand the raid ends through it, and the save is not touched here.
        if (isOnRaid && _towerDefenseRaidHandler) return _towerDefenseRaidHandler->CompleteRaid();
        // Off a tower defense raid the id stays empty, which leads to the warning below and leaves
        // the save alone.
        const std::string id = isOnRaid ? _raidSessionController->CurrentRaidInfo()->RaidId : "";
        if (id.empty()) {
            return Log::Warning(
                "[CheatCompleteTowerDefenseRaidButton] Cannot complete raid: no active TD raid and fallback raid is "
                "not set.");
        }
        TowerDefenseRaidSaveHandler& save = *_towerDefenseRaidSaveHandler;
        // An open session is dropped before the raid is counted, and Save comes last so that it
        // follows both changes.
        if (save.HasActiveSession()) save.ClearSession();
        save.IncrementCompleted(id);
        save.Save();
    }

    Optional<BaseButton> _button;
    Ref<RaidSessionController> _raidSessionController;
    Ref<TowerDefenseRaidSaveHandler> _towerDefenseRaidSaveHandler;
    Ref<TowerDefenseRaidHandler> _towerDefenseRaidHandler;
    REFLECT(CheatCompleteTowerDefenseRaidButton, _button)
};
REGISTER_TYPE(CheatCompleteTowerDefenseRaidButton);

}  // namespace
}  // namespace game
