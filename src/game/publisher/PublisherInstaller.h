#pragma once

namespace game {

/// Must come first: from its start on, every service can read the publisher's tuning.
class PublisherInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
