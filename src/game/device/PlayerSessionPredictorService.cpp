/*
 * Counts the first start of each local day as a session and saves it, then answers predictions
 * from the same record.
 */
#include "game/device/PlayerSessionPredictorService.h"

namespace game {

void PlayerSessionPredictorService::Initialize() {
    // Has to come first, since RecordSession indexes the vectors without checking their sizes.
    _record->EnsureInitialized();
    const DateTime now = DateTime::LocalNow();
    if (DateTime(_record->LastSessionTicks).Date() != now.Date()) {
        PlayerSessionPredictor(*_record).RecordSession(now);
        // Makes the test above skip later starts on this date.
        _record->LastSessionTicks = now.Ticks();
        _record.Save();
    }
    _isInitialized = true;
}

DateTime PlayerSessionPredictorService::GetPredictedFireTime(int targetDayOfWeek) const {
    return PlayerSessionPredictor(*_record).GetPredictedFireTime(targetDayOfWeek, DateTime::LocalNow());
}

void PlayerSessionPredictorProjectInstaller::Install(Container& container) {
    container.Bind<IPlayerSessionPredictorService>().To<PlayerSessionPredictorService>().Single();
}

}  // namespace game
