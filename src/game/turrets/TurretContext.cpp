/*
 * Answers for a turret's stats, with a fallback for those it lacks, and keeps its ammo count. The
 * registry is built from Config at the first question and then kept, so Config has to be set
 * before that.
 */
#include "game/turrets/TurretContext.h"

#include "game/turrets/TurretConfig.h"
#include "game/turrets/TurretPresentationViews.h"

namespace game {

DEFINE_REFLECTION(TurretContext, BaseModel, Config)

TurretContext::~TurretContext() = default;

StatsRegistry& TurretContext::Stats() {
    if (!_stats) _stats = New<StatsRegistry>(Config ? std::span<const StatData>(Config->Stats) : std::span<StatData>());
    return *_stats;
}

float TurretContext::FloatStat(StatID id, float otherwise) {
    const Ref<Stat> stat = Stats().GetStat(id);
    return stat ? stat->TotalFloatValue() : otherwise;
}

int TurretContext::IntStat(StatID id, int otherwise) {
    const Ref<Stat> stat = Stats().GetStat(id);
    return stat ? stat->TotalIntValue() : otherwise;
}

float TurretContext::FullReloadDuration() {
    return std::max(0.f, ReloadDuration() + (Config->Reload ? Config->Reload->ReloadStartDelay : 0));
}

float TurretContext::AmmoRatio() {
    const int capacity = AmmoCapacity();
    // A turret without capacity counts as full, which also avoids a division by zero.
    return capacity < 1 ? 1 : Clamp01(static_cast<float>(_currentAmmo) / static_cast<float>(capacity));
}

void TurretContext::SetAmmo(int value) {
    // The new value is stored before the event, so listeners already read it. Setting the same
    // value tells nobody.
    if (std::exchange(_currentAmmo, value) != value) OnAmmoChanged();
}

}  // namespace game
