#pragma once

namespace game {

class EggStaticEnemy;
class VisualDestroyPieceController;

/// The shell flies apart when the egg dies.
class EggDeathVisualDestroyHandler final : public Component {
public:
    void OnStart() override;
    void FillUnset() override;
    DECLARE_REFLECTION(EggDeathVisualDestroyHandler)

private:
    void BreakUp();

    Ref<EggStaticEnemy> _eggStaticEnemy;
    Ptr<VisualDestroyPieceController> _piecesPrefab;
    Optional<Transform> _spawnPoint;  // without it the egg's place
};

}  // namespace game
