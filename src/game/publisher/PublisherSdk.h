#pragma once

namespace game {

struct PublisherEvent;
struct PublisherInfo;

/// The publisher's SDK. The rest of the game talks to it through PublisherLink.
struct PublisherSdk {
    /// The start-up sequence is over, however it went: configuration, identity and session are what they will be.
    static inline bool initialized = false;
    /// Developers' tools are open: the publisher's configuration says so for this device.
    static inline bool debug = false;
    static PublisherInfo info;

    // Nothing of what follows is sent before the start-up sequence is over.

    /// An event of the game's own, which the publisher can switch off. Without a level: the one that the player is in.
    static void SendEvent(std::string_view eventName, std::string_view context);
    static void SendEvent(std::string_view eventName, int level, int stage, std::string_view context);

    /// One of the publisher layer's: it can't be switched off alone.
    static void SendOwnEvent(std::string_view eventName, std::string_view context);
    /// With more than a context. Level and stage are those that the player is in.
    static void SendOwnEvent(PublisherEvent event);

    static void LevelStart(int level, std::string_view context);
    static void LevelComplete(int level, std::string_view context);
    static void LevelFail(int level, std::string_view context);
    static void LevelUp(int level, std::string_view context);
    static void StageStart(int level, int stage, std::string_view context);
    static void StageComplete(int level, int stage, std::string_view context);
    static void StageFail(int level, int stage, std::string_view context);
    static void SoftIncome(int amount, int total, std::string_view place);
    static void SoftOutcome(int amount, int total, std::string_view place);
    static void HardIncome(int amount, int total, std::string_view place);
    static void HardOutcome(int amount, int total, std::string_view place);
    static void ProgressionStart(std::string_view world, std::string_view stage, int seq);
    static void ProgressionCompleted(std::string_view world, std::string_view stage, int seq, int duration);
    static void ProgressionFailed(std::string_view world, std::string_view stage, int seq);
    static void SendEventPromoShow(std::string_view promoTargetAppName, std::string_view placement);
    static void SendEventPromoClick(std::string_view promoTargetAppName, std::string_view placement);

    /// The last one that was begun.
    static int CurrentLevel();
    /// How long the start took: sent once, when the first level begins.
    static void LogGameLoadTime();
    /// Reported like one that nobody caught.
    static void LogException(std::string_view exception, std::string_view stackTrace);

    /// Asks the player for her consent to adverts that are chosen for her.
    static void ShowGDPRPopup();

    // Whether the player has paid for a game without adverts.

    static bool IsNoAds();
    static void NoAds();
    static void DisableNoAds();
};

}  // namespace game
