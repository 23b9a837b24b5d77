/*
 * Holds the data of the tool's present level and answers from it how hard the tool hits. A change
 * of level comes from the progress service, is exchanged for its tuned data where there is a
 * remote container, and reaches the views through the model's events. Touches travel the other
 * way: the model's OnTouched leads to Catch, which passes on what this tool can break. The
 * services are optional, and without one its part is left out.
 */
#include "game/entities/tools/ToolController.h"

#include "game/config/GameConfig.h"
#include "game/entities/tools/IToolProgressService.h"
#include "game/entities/tools/ToolConfig.h"
#include "game/entities/tools/ToolData.h"
#include "game/entities/tools/ToolRemoteContainer.h"
#include "game/entities/tools/ToolViews.h"
#include "game/entities/weapons/IX2BoostService.h"
#include "game/loot/LootableController.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

REGISTER_TYPE(ToolController);

int ToolController::Level() const { return model.Data ? model.Data->Level : 0; }
int ToolController::Damage() const { return model.Data ? Boosted(model.Data->Damage) : 0; }
int ToolController::CritDamage() const { return model.Data ? Boosted(model.Data->CritDamage) : 0; }
int ToolController::WeaponDamage() const { return model.Data ? Boosted(model.Data->WeaponDamage) : 0; }
int ToolController::BeforeCritHitCount() const {
    constexpr int WithoutTool = 3;
    return model.Data ? model.Data->BeforeCritHitCount : WithoutTool;
}

bool ToolController::IsMultiply() const { return services.X2Boost && services.X2Boost->IsBoostActive(); }
// The boost multiplies first, so the perks work on the larger number: with a multiplier of 2, a
// damage of 10 reaches them as 20.
int ToolController::Boosted(int damage) const {
    if (IsMultiply()) damage *= PublisherTuning::remoteConfig.Current().ToolMultiplyValue;
    return services.PerksBonusProvider ? services.PerksBonusProvider->ModifyToolDamageByPerks(damage) : damage;
}

Ref<TriggerToolView> ToolController::TriggerToolView() const { return GetView<::game::TriggerToolView>(); }
void ToolController::SetPoints(const Ref<Transform>& back, const Ref<Transform>& hand) {
    GetView<PositionerToolView>()->SetPoints(back, hand);
}

// Clearing the set lets the next swing catch the same things again.
void ToolController::DeactivateToolTrigger() {
    model.OnDeactivate();
    ResetLootables();
}
// The level is compared before the insertion, so a thing that is too hard isn't remembered. The
// insertion succeeds only once until the set is cleared, which drops repeated touches.
void ToolController::Catch(const Ref<LootableController>& thing) {
    if (thing->Level() <= Level() && _caught.insert(thing.Get()).second) OnLootableCatched(thing);
}

void ToolController::OnControllerEnable() {
    subscriptions.Add(model.OnTouched, Bind<&ToolController::Catch>(this));
    if (services.X2Boost) {
        subscriptions.Add(services.X2Boost->OnBoostStarted, Bind(this, [this] { model.OnBoostedStart(); }));
        subscriptions.Add(services.X2Boost->OnBoostCompleted, Bind(this, [this] { model.OnBoostedComplete(); }));
        // A boost that is already running has raised its event before this subscription, so the
        // views are told here.
        if (IsMultiply()) model.OnBoostedStart();
    }
    if (services.ToolProgress) {
        subscriptions.Add(services.ToolProgress->OnLevelChanged, Bind(this, [this](int) { HandleLevelChanged(); }));
        // The event tells only of later changes; the present level has to be fetched once.
        HandleLevelChanged();
    }
}

void ToolController::HandleLevelChanged() {
    const ToolLevelContainer& levels = GameConfig::Instance->Tool->ToolLevelContainer;
    const Ptr<ToolData> level = levels.TryGetToolBy(services.ToolProgress->Level());
    // A level without an entry, such as 0, gives null, which goes on as it is and leaves her
    // without a tool.
    SetData(level && services.RemoteContainer ? services.RemoteContainer->GetData(level) : level);
}

void ToolController::SetData(const Ptr<ToolData>& data) {
    // The new data is in place before the event is raised, because its listeners read it from the
    // model. The same pointer again raises nothing.
    if (std::exchange(model.Data, data) != data) model.OnUpdateVisual();
}

}  // namespace game
