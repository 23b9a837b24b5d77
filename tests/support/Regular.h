#pragma once

#include "support/Newcomer.h"

namespace game {

class Lootbox;
class TurretBuildSpotController;

/// Has learnt what hands can teach, and comes every day. She follows red dots, opens chests, fills stations, calls with
/// every shard, builds turrets before she starts a wave, and flies where there is something to gain when she is too
/// weak. Still she uses nothing but what is shown.
class Regular final : public Newcomer {
public:
    using Newcomer::Newcomer;

    void ComeBack(TimeSpan later = TimeSpan::FromSeconds(1)) override;
    void BreakDown() override;

    /// She wanted to fly, and the tank is too empty for that: time for bed.
    bool LacksFuel() const { return _lacksFuel; }

private:
    bool AnswerWindow() override;
    bool UseMap() override;
    bool Choose() override;
    float KeepsAway() override;

    bool HasDot(const std::string& button);
    /// False when she has tried it within so many seconds: it is of no use for now.
    bool IsWorthTrying(const std::string& what, double seconds);
    std::string QuestText();
    /// Only when she really can.
    bool Pay(const std::string& button, std::string_view price);

    // Windows

    bool FollowDots();
    bool UseWindow();
    bool FillStations();
    bool TrainUnit();
    bool ImproveShip();
    bool UseShop();
    bool ChooseRaid();
    /// She leaves both alone until she is stronger, or has a better ship.
    void PutOffRaids();

    // On her way

    bool Fight();
    bool StepBack();
    bool IsHurt();
    void RunTo(Vector3 place);
    bool AwaitWave();
    bool WaitForJob();
    bool AskTask();
    bool GrowAfterLoss();
    bool GrowForBoss();
    bool FindCrew();
    bool SkipForFree();
    bool AskForMissing();
    bool OpenChest();
    bool BuildTurrets();
    bool ImproveTurretKinds();
    bool CanPay(const TurretBuildSpotController& spot);
    bool CanReach(Vector3 place);
    /// As far as she gets.
    bool Approach(Vector3 place, float near);

    std::map<std::string, double> _tried;
    std::vector<Ref<Lootbox>> _seen;  // chests that cost too much
    std::string _quest;
    std::string _savesFor;   // the quest for which she keeps her coins together
    std::string _raid;       // to which she has last thought of flying
    std::string _askedRaid;  // to which her quest leads
    int _wave = 0;
    double _enemyCame = 0;  // to her turrets
    int _turnsOfMap = 0;
    int _looksAtMap = 0;
    int _looksAtTask = 0;
    int _asked = 0;
    bool _wantsToTrain = false;
    bool _wantsBeginner = false;  // not the best of those who can learn something
    bool _isLed = false;          // by her quest, to some window
    bool _lacksFuel = false;
    bool _hasLost = false;    // a defense raid: she sees first what can be made better at home
    bool _isTooWeak = false;  // for the raid that her quest asks for
};

}  // namespace game
