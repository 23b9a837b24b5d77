#pragma once

#include "game/core/BaseController.h"

namespace game {

class IToolRemoteContainer;
class IToolX2BoostService;
class TriggerToolView;

struct ToolModel final : BaseModel {
    Ptr<ToolData> Data;  // none before she has a tool
    Event<> OnActivate;  // what it touches from now on is hit
    Event<> OnDeactivate;
    Event<Ref<LootableController>> OnTouched;
    Event<> OnPutToHand;
    Event<> OnPutToBack;
    Event<bool> OnShown;
    Event<> OnUpdateVisual;  // another level
    Event<> OnBoostedStart;
    Event<> OnBoostedComplete;

    REFLECT(ToolModel)
};
using ToolView = Initiable<ToolModel>;

/// The tool with which a character breaks things, as that character uses it. The hero's has the level that she has
/// reached. It is always at work, also while its shape is hidden.
class ToolController : public BaseController<ToolModel, ToolView> {
public:
    struct Services : Dependencies {
        Optional<IToolProgressService> ToolProgress;
        Optional<IToolRemoteContainer> RemoteContainer;
        Optional<IToolX2BoostService> X2Boost;
        Optional<::game::PerksBonusProvider> PerksBonusProvider;
    };
    void Construct(Services services) { this->services = std::move(services); }

    /// The swing touched something that this tool can break; once for each thing and swing.
    Event<Ref<LootableController>> OnLootableCatched;

    /// 0 before she has one; it does no damage then.
    int Level() const;
    virtual int Damage() const;
    virtual int CritDamage() const;
    /// As a weapon, where no gun serves.
    virtual int WeaponDamage() const;
    /// Ordinary hits before a critical one.
    int BeforeCritHitCount() const;
    /// For a while it hits harder.
    virtual bool IsMultiply() const;
    Ref<TriggerToolView> TriggerToolView() const;

    void ActivateToolTrigger() { model.OnActivate(); }
    /// Forgets too what the swing touched.
    void DeactivateToolTrigger();
    void ResetLootables() { _caught.clear(); }
    void OnShow() { model.OnShown(true); }
    void OnHide() { model.OnShown(false); }
    void PutToHand() { model.OnPutToHand(); }
    void PutToBack() { model.OnPutToBack(); }
    /// Its places on the figure.
    void SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand);

protected:
    void OnControllerEnable() override;
    virtual void HandleLevelChanged();
    void SetData(const Ptr<ToolData>& data);

    Services services;

private:
    int Boosted(int damage) const;
    void Catch(const Ref<LootableController>& thing);

    std::unordered_set<const LootableController*> _caught;  // in this swing

public:
    REFLECT_DERIVED(ToolController, ControllerBase)
};

}  // namespace game
