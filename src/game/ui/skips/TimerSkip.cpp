/*
 * Ends a timer at once for a bought ad skip or a whole free skip. Otherwise it takes TimeSkip
 * seconds off, right away when free, else after a video.
 */
#include "game/ui/skips/TimerSkip.h"

#include "game/economy/timers/ITimerService.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

void SkipTimer(ITimerService& timers, const Ptr<ITimer>& timer, const TimerSkipRule& rule) {
    // It may be over by the time that a video has ended.
    const auto takeOffPart = [&timers, timer] {
        timers.SkipTime(timer, TimeSpan::FromSeconds(PublisherTuning::remoteConfig.Current().TimeSkip));
    };
    // With a MaxFreeSeconds of 300, 300 seconds left are free and 301 are not.
    const bool isFree = timer->TimeInSeconds() <= rule.MaxFreeSeconds;
    if (PublisherLink::HasAdSkip() || (isFree && rule.IsFreeSkipWhole)) {
        timers.CompleteTimer(timer);
    } else if (isFree) {
        takeOffPart();
    } else {
        // takeOffPart holds its own Ptr, as the caller's reference may be gone when the video
        // ends.
        PublisherLink::ShowReward(rule.Placement, Bind(&timers, [takeOffPart](bool isWatched) {
                                      if (isWatched) takeOffPart();
                                  }));
    }
}

}  // namespace game
