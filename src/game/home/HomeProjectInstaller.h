#pragma once

namespace game {

/// What is remembered of stations, repairs and tools, and their rules.
class HomeProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
