#pragma once

namespace game {

class BodyPartID final : public Asset {
public:
    int ID = 0;
    REFLECT(BodyPartID, ID)
};

/// Body parts that an enemy wears together.
class BakingPreset final : public Asset {
public:
    std::vector<Ptr<BodyPartID>> IDs;
    REFLECT(BakingPreset, IDs)
};

}  // namespace game
