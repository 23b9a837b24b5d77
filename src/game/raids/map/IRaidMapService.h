#pragma once

namespace game {

/// The map from which the player flies to raids. The game waits while it is shown.
class IRaidMapService {
public:
    virtual ~IRaidMapService() = default;

    /// In full: neither before its way in has ended, nor after its way out has.
    virtual bool IsOpen() const = 0;
    /// She has seen the button that opens it. Stays so for good.
    virtual bool IsFutureButtonUnlocked() const = 0;
    virtual void SetFutureButtonUnlocked() = 0;

    // Both end when the map has come or gone, at once if there is nothing to do or it is on its way already. They never
    // throw.

    /// At the raid that is next, or at another one that she asked for: `raidId` is called when the map knows them all.
    virtual Task<> OpenAsync(CancelToken token = {}, Delegate<std::string()> raidId = {}) = 0;
    virtual Task<> CloseAsync(CancelToken token = {}) = 0;
};

/// What the player pressed on her way to a raid. The map raises these, lessons listen.
class IRaidMapTutorialFlowService {
public:
    virtual ~IRaidMapTutorialFlowService() = default;
    Event<> OnOpenButtonClicked;
    Event<> OnMapOpened;
    // With the raid's id
    Event<const std::string&> OnRaidPointClicked;
    Event<const std::string&> OnStartRaidClicked;

    /// Whose panel she sees; empty for none.
    const std::string& ShownRaidId() const { return _shownRaidId; }
    void SetShownRaid(const std::string& raidId) {
        if (std::exchange(_shownRaidId, raidId) != raidId) OnShownRaidChanged();
    }
    Event<> OnShownRaidChanged;

    /// The map opens by itself, since she came home from a raid.
    void ReportMapOpenRequestedAfterRaidReturn() { _isMapOpenRequestedAfterRaidReturn = true; }
    /// True once after each of those.
    bool TryConsumeMapOpenRequestedAfterRaidReturn() {
        return std::exchange(_isMapOpenRequestedAfterRaidReturn, false);
    }

private:
    bool _isMapOpenRequestedAfterRaidReturn = false;
    std::string _shownRaidId;
};

}  // namespace game
