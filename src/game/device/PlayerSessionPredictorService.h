/*
 * Offers the session prediction behind an interface, with an installer that binds it to its
 * implementation. Initialize should come before the predictions, for it repairs the record that
 * they read.
 */
#pragma once

#include "game/device/PlayerSessionPredictor.h"
#include "game/save/SavedRecord.h"

namespace game {

class IPlayerSessionPredictorService {
public:
    virtual ~IPlayerSessionPredictorService() = default;
    /// Takes note of the first start of a day.
    virtual void Initialize() = 0;
    virtual bool IsInitialized() const = 0;
    /// In local time, for reminders; Sunday is 0.
    virtual DateTime GetPredictedFireTime(int targetDayOfWeek) const = 0;
};

class PlayerSessionPredictorService final : public Object, public IPlayerSessionPredictorService {
public:
    explicit PlayerSessionPredictorService(ISaveService& saveService) : _record(saveService) {}

    void Initialize() override;
    bool IsInitialized() const override { return _isInitialized; }
    DateTime GetPredictedFireTime(int targetDayOfWeek) const override;

private:
    // Mutable, because the const GetPredictedFireTime hands the data to a predictor that takes it
    // by non-const reference.
    mutable SavedRecord<PlayerSessionData> _record;
    bool _isInitialized = false;
};

class PlayerSessionPredictorProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
