#pragma once

#include "game/core/BaseController.h"

namespace game {

class LootableData;
enum class FXType;

/// One thing that tools break: what it is, how much of it is left, and what its views hear of. Health percentages go
/// from 0 to 100.
class LootableModel : public BaseModel {
public:
    Ptr<LootableData> Data;
    uint32_t ID = 0;        // in saves: unique among all home levels, and never changed
    bool IsPreset = false;  // begins damaged
    int PresetHealthPercentage = 100;

    int CurrentHealth = 0;
    bool IsInited = false;  // the health above holds

    /// As new, or as designers damaged it.
    void CallInitEvent();
    /// As it was left. With no health it goes at once.
    void CallInitEvent(int savedHealth);
    // Nothing once it is broken.
    void CallReceiveDamageEvent(int damage);
    void CallReceiveCritDamageEvent(int damage);
    /// Each stage that is passed, in order.
    void CallStageChangedEvent(int stage);
    /// One after the other; none without any.
    Ptr<AudioData> GetHitAudio();
    float HealthPercentage() const { return PercentageOf(CurrentHealth); }
    float PercentageOf(int health) const;

    Event<> OnHealthInit;             // as new
    Event<int, int> OnHealthRestore;  // maximum and current, as it was left
    Event<float> OnMeshRestore;       // after either, the percentage
    Event<> OnImmediatelyDestroy;     // it was broken long ago
    Event<float> OnHealthUpdate;      // the percentage after a blow
    Event<int> OnStageChanged;        // it has lost another piece
    Event<> OnNewMeshSet;
    Event<int> OnDamaged;  // health before the blow
    Event<> OnHit;         // the health after the blow counts
    Event<> OnHealthOver;  // it breaks
    Event<int> OnDamageVisualize;
    Event<> OnCriticalHit;
    Event<int> OnCritDamageVisualize;
    Event<FXType> OnFxAsked;
    Event<> OnFailHit;  // the tool is too weak
    Event<> OnObserve;  // the player is shown it

private:
    bool ApplyDamage(int damage);

    uint32_t _hitSoundIndex = 0;

public:
    DECLARE_REFLECTION(LootableModel)
};

}  // namespace game
