#pragma once

namespace game {

struct PellmarkInfo;

/// The install's identity: taken once, the same at every later start.
struct PellmarkInstall {
    /// Counts this start.
    static PellmarkInfo Recognise(Device& device, const ApplicationInfo& application);
    /// Only the first start's version is kept.
    static void KeepFirstVersion(PellmarkInfo& info);
};

}  // namespace game
