#pragma once

namespace game {

/// Beside an animator and a trigger for the hero: turns away from her when she comes near, and lets the graph know by
/// `IsScared`.
class ShyAnimal final : public Component {
public:
    void OnStart() override;
    REFLECT(ShyAnimal)

private:
    void OnSheComes();
    void OnSheHasGone();
};

}  // namespace game
