/*
 * Declares the scene component whose one setting decides where the scene's build spots are saved.
 */
#pragma once

namespace game {

enum class TurretBuildSpotSaveContextType { Default = 0, TowerDefense = 1 };
REFLECT_ENUM(TurretBuildSpotSaveContextType, Default, TowerDefense)

/// For each scene with build spots.
class TurretBuildSpotSceneInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    DECLARE_REFLECTION(TurretBuildSpotSceneInstaller)

private:
    // Reflected, so each scene can have its own; left alone, it means the home save.
    TurretBuildSpotSaveContextType _saveContextType = TurretBuildSpotSaveContextType::Default;
};

}  // namespace game
