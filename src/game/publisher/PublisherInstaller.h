#pragma once

namespace game {

/// Must come first: from its start on, every service can read the publisher's tuning. Components of the project's
/// object are there before, and read it once the start has come to its remote half (ProjectInitializer).
class PublisherInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
