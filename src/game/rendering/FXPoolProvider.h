#pragma once

#include "game/core/BasePoolObject.h"

namespace game {

class FXSystem;
using FXPoolObject = BasePoolObject<FXSystem>;

/// On the root of an effect's template: brings the effect back to its pool when the last particle has gone.
class FXSystem final : public Component {
public:
    const Ref<ParticleSystem>& GetFX() const { return _fx; }
    void Initialize(Ref<FXPoolObject> pool) { _pool = std::move(pool); }
    void Play();

    void OnWake() override;
    void FillUnset() override;
    DECLARE_REFLECTION(FXSystem)

private:
    void GiveBack();

    Ref<ParticleSystem> _fx;
    Ref<FXPoolObject> _pool;
};

class FXPoolData final : public BasePoolObjectData<FXSystem> {};

enum class FXType { Hit, Destroy, CriticalLoot, MultipliedHit };
REFLECT_ENUM(FXType, Hit, Destroy, CriticalLoot, MultipliedHit);

struct FXPoolUnit {
    Ptr<::game::FXPoolData> FXPoolData;
    FXType PoolType = FXType::Hit;
    DECLARE_REFLECTION(FXPoolUnit)

    Ptr<FXPoolObject> Pool;
};

/// The effects of hits on things, for one scene.
class FXPoolProvider final : public InstallerComponent {
public:
    void Install(Container& container) override;

    /// Inactive, for the caller to place, activate and play; it comes back by itself. None if there is no such effect.
    Ref<FXSystem> TryGetFXSystem(FXType fxType);
    /// Before its time.
    void Release(FXType fxType, const Ref<FXSystem>& fx);

    DECLARE_REFLECTION(FXPoolProvider)

private:
    FXPoolUnit* Find(FXType fxType);

    std::vector<FXPoolUnit> _fxPools;
    Ref<PoolParent> _poolParent;
};

/// Effects that play once, wherever somebody has a template for one.
struct PooledVfxSpawner {
    /// Nothing without a template.
    static void Play(const Ptr<ParticleSystem>& source, Vector3 position, Quaternion rotation);
};

}  // namespace game
