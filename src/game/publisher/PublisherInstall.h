#pragma once

namespace game {

struct PublisherInfo;

/// The install's identity: taken once, the same at every later start.
struct PublisherInstall {
    /// Counts this start.
    static PublisherInfo Recognise(Device& device, const ApplicationInfo& application);
    /// Only the first start's version is kept.
    static void KeepFirstVersion(PublisherInfo& info);
};

}  // namespace game
