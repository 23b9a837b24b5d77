#pragma once

namespace game {

/// What is remembered of stations and tools, and their rules.
class StationsProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
