#pragma once

namespace game {

/// How many times something can be had, and how that comes back.
struct RwTypeSettings {
    bool IsActive = false;
    int MaxStacks = 0;
    bool CanRestore = false;
    bool RestoreEveryDay = false;  // all of it with each new day, instead of one after so many hours
    float ResetHoursPerCharge = 6;
    REFLECT(RwTypeSettings, IsActive, MaxStacks, CanRestore, RestoreEveryDay, ResetHoursPerCharge)
};
/// For nothing, which comes first, and for a video.
struct RwRemoteSettings {
    RwTypeSettings Free;
    RwTypeSettings Rw;
    REFLECT(RwRemoteSettings, Free, Rw)
};

struct RwCharges {
    int Free = 0;
    int Rw = 0;
    TimeSpan NextIn;  // zero when none is missing
    bool IsAny() const { return Free > 0 || Rw > 0; }
};

/// What is left of everything that can be had so many times for a video: a CountableRWButton for each. On the server's
/// time.
class IRWButtonsSaveService {
public:
    virtual ~IRWButtonsSaveService() = default;
    /// A key that is new has all of them.
    virtual RwCharges Left(std::string_view key, const RwRemoteSettings& settings) = 0;
    /// One less, a free one if there is one.
    virtual void Spend(std::string_view key, const RwRemoteSettings& settings) = 0;
};

}  // namespace game
