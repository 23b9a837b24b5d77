#pragma once

namespace game {

/// How the extra shots of the hero's gun differ from the first.
class MultishotConfig final : public Asset {
public:
    static constexpr std::string_view Key = "MultishotConfig";
    float OffsetRadius = 0.05f;  // to each side, and up and down
    // Each one comes later than the last by something between these.
    float DelayMin = 0.033f;
    float DelayMax = 0.066f;
    REFLECT(MultishotConfig, OffsetRadius, DelayMin, DelayMax)
};

}  // namespace game
