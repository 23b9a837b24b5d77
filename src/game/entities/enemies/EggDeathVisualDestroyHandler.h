#pragma once

namespace game {

class StaticEnemyBase;
class VisualDestroyPieceController;

/// The shell flies apart when the egg dies, or whatever else stands still.
class EggDeathVisualDestroyHandler final : public Component {
public:
    void OnStart() override;
    void FillUnset() override;
    DECLARE_REFLECTION(EggDeathVisualDestroyHandler)

private:
    void BreakUp();

    Ref<StaticEnemyBase> _eggStaticEnemy;
    Ptr<VisualDestroyPieceController> _piecesPrefab;
    Optional<Transform> _spawnPoint;  // without it the enemy's own place
};

}  // namespace game
