#pragma once

namespace game {

class BuildingConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Configs/BuildingConfig";
    float ReEnableDelay = 1;  // seconds from when she has left to when the roof is back
    REFLECT(BuildingConfig, ReEnableDelay)
};

}  // namespace game
