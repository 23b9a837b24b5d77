/*
 * Counts how often a button can still be used for nothing or for a video, and refills both by the
 * server's time. No timer runs: each call to Left or Spend first goes through ChargesOf, which
 * creates a missing entry and adds what has come back since. Pool then works directly on the saved
 * values of one kind.
 */
#include "game/shop/RWButtonsSaveService.h"

#include "game/economy/timers/IServerTimeService.h"

namespace game {

namespace {

/// One of the two kinds that a button has.
struct Pool {
    // Settings, time and count are references, so changes to a pool land in the saved entry, even
    // from a copy of the pool.
    const RwTypeSettings& Settings;
    DateTime& Since;
    int& Left;

    int Max() const { return std::max(Settings.MaxStacks, 0); }
    // A kind that is switched off keeps its stored count but offers none of it.
    int Usable() const { return Settings.IsActive ? Left : 0; }
    bool IsFilling() const {
        return Settings.IsActive && Settings.CanRestore && Left < Max() &&
               (Settings.RestoreEveryDay || Period() > TimeSpan::Zero);
    }
    TimeSpan Period() const {
        const float hours = Settings.ResetHoursPerCharge;
        return hours > 0 ? TimeSpan::FromHours(hours) : TimeSpan::Zero;
    }

    void Fill(DateTime now) {
        Left = std::max(Left, 0);
        Since = std::min(Since, now);  // a clock that was wrong once must not stop it
        if (!Settings.CanRestore) return;
        if (Settings.RestoreEveryDay) {
            // Compares dates, not hours: one spent at 23:50 is back at 00:10.
            if (Since.Date() == now.Date()) return;
            Since = now;
            Left = Max();
        } else if (IsFilling()) {
            // With 2 of 5 left, 6 hours each and 14 hours gone, 2 are gained. Since moves on by 12
            // hours, so the other 2 hours count towards the next one.
            const int64_t gained = std::min<int64_t>((now - Since).Ticks() / Period().Ticks(), Max() - Left);
            Left += static_cast<int>(gained);
            Since = Left == Max() ? now : Since + TimeSpan(gained * Period().Ticks());
        }
    }
    void Spend(DateTime now) {
        // The wait begins when a full pool is first used; later uses leave it running.
        if (Left >= Max()) Since = now;
        --Left;
    }
    TimeSpan NextIn(DateTime now) const {
        // Max stands for nothing on its way, so the minimum in Left picks the other pool; if both
        // say so, Left reports zero.
        if (!IsFilling()) return TimeSpan::Max;
        const DateTime next = Settings.RestoreEveryDay ? now.Date() + TimeSpan::FromDays(1) : Since + Period();
        return next - now;
    }
};

Pool FreeOf(RWSaves& charges, const RwRemoteSettings& settings) {
    return {settings.Free, charges.SaveDataFreeTicks, charges.FreeLeft};
}
Pool VideosOf(RWSaves& charges, const RwRemoteSettings& settings) {
    return {settings.Rw, charges.SaveDataRWTicks, charges.RWLeft};
}

}  // namespace

RWSaves& RWButtonsSaveService::ChargesOf(std::string_view key, const RwRemoteSettings& settings, DateTime now) {
    const auto [entry, isNew] = _record->Entries.try_emplace(std::string(key));
    RWSaves& charges = entry->second;
    if (isNew) {
        charges = {.SaveDataFreeTicks = now,
                   .SaveDataRWTicks = now,
                   .RWLeft = std::max(settings.Rw.MaxStacks, 0),
                   .FreeLeft = std::max(settings.Free.MaxStacks, 0)};
    }
    // Filling may change only the time, so whole entries are compared to decide whether to save.
    const RWSaves before = charges;
    FreeOf(charges, settings).Fill(now);
    VideosOf(charges, settings).Fill(now);
    if (isNew || charges != before) _record.Save();
    return charges;
}

RwCharges RWButtonsSaveService::Left(std::string_view key, const RwRemoteSettings& settings) {
    const DateTime now = _clock.CurrentInterpolatedServerTime();
    RWSaves& charges = ChargesOf(key, settings, now);
    const Pool free = FreeOf(charges, settings);
    const Pool videos = VideosOf(charges, settings);
    const TimeSpan next = std::min(free.NextIn(now), videos.NextIn(now));
    return {.Free = free.Usable(),
            .Rw = videos.Usable(),
            .NextIn = next == TimeSpan::Max ? TimeSpan::Zero : std::max(next, TimeSpan::Zero)};
}

void RWButtonsSaveService::Spend(std::string_view key, const RwRemoteSettings& settings) {
    const DateTime now = _clock.CurrentInterpolatedServerTime();
    RWSaves& charges = ChargesOf(key, settings, now);
    Pool free = FreeOf(charges, settings);
    Pool videos = VideosOf(charges, settings);
    // Videos are touched only when no free one is usable; with neither, no count changes.
    if (Pool& spent = free.Usable() > 0 ? free : videos; spent.Usable() > 0) spent.Spend(now);
    _record.Save();
    _saveService.SaveSoon();
}

}  // namespace game
