#pragma once

namespace game {

/// Hands features what the publisher tunes for them, for those that don't read PublisherTuning::remoteConfig
/// themselves.
class RemoteProviderInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
