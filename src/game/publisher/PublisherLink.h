#pragma once

namespace game {

/// The game's side of the publisher layer: turns what happens into the publisher's events, and asks for adverts.
struct PublisherLink {
    /// The player has bought her way past the videos: all that they give is hers at once.
    static bool HasAdSkip();
    /// Adverts can be seen in this run: on a desktop there are none, and what they would pay for costs nothing.
    static bool HasAdverts();
    /// She has to watch one for what videos pay for: buttons show their sign.
    static bool TakesVideos() { return HasAdverts() && !HasAdSkip(); }
    static bool IsRewardAvailable(std::string_view placement);
    /// Tells, mostly later, whether an advert was watched to its end. When there is none, the player hears that.
    static void ShowReward(std::string_view placement, const Delegate<void(bool)>& onResult);

    // Adverts that only interrupt: on desktops there are none, and nowhere for who has paid for a game without them.

    static bool IsInterstitialAvailable(std::string_view placement);
    /// False when there is none. Else it tells, always later, that the game goes on.
    static bool ShowInterstitial(std::string_view placement, const Delegate<void()>& onClosed);
    static void ShowBanner();
    static void HideBanner();

    /// The player has paid for a game without adverts; and the way back, for testers.
    static void NoAds();
    static void CleanNoAds();

    // Analytics. Indices count from 0.

    static void StartTaskEvent(int taskIndex, std::string_view context);
    static void CompleteTaskEvent(int taskIndex, std::string_view context);
    static void UpgradeToolEvent(int level);
    static void TransportUpgrade(int level, std::string_view category, int step, int stepCount);
    static void TransportBreakthrough(int level);  // the new one
    static void LevelUp(int level, int perkId);
    static void RaidStart(std::string_view raidId);
    static void RaidCompleted(std::string_view raidId);
    static void StartWave(int territoryIndex, int waveIndex);
    static void CompleteWave(int territoryIndex, int waveIndex);
    static void FailedWave(int territoryIndex, int waveIndex);
    static void DeadEvent();    // in the open
    static void DeadTDEvent();  // while she defended the transport
    static void GachaInfo(std::string_view name, std::string_view context);
    static void SessionStartFromNotification(std::string_view source);
    static void SessionStartFromIcon();

    // Money. Developers give themselves as much as they like: theirs isn't counted.

    static void SoftIncome(int amount, int total, std::string_view place);
    static void SoftOutcome(int amount, int total, std::string_view place);
    static void HardIncome(int amount, int total, std::string_view place);
    static void HardOutcome(int amount, int total, std::string_view place);
};

}  // namespace game
