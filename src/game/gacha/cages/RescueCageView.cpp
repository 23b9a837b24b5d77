/*
 * Turns a stored cage into something the repair system can handle: Fill builds repair data with
 * the price, duration and gem cost, and hands it to the RepairableController on the same object.
 * From then on the model's events drive the view, and Free gives out the cards. Fill has to run
 * before that, since it sets the unit and card count that GiveCards reads.
 */
#include "game/gacha/cages/RescueCageView.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/MeshRenderer.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/gacha/ApeRescueCageInfo.h"
#include "game/gacha/GachaDropResult.h"
#include "game/home/repairs/RepairableController.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/progression/PerksBonusProvider.h"
#include "game/publisher/PublisherTuning.h"

namespace game {

REGISTER_TYPE(ApeRepairableData);
DEFINE_REFLECTION(RescueCageView::Look, NoBase, Rare, Shape, CageAudioClip)
DEFINE_REFLECTION(RescueCageView, NoBase, _template, _cageByRare, _shape, _cageAudioSource, _broken, _prisoner)
REGISTER_TYPE(RescueCageView);

// A multiplier above 1 shortens the wait, and zero or less counts as 1. Fractions are cut off: 100
// seconds at a multiplier of 3 become 33. Perks are applied after that, if there are any.
TimeSpan ApeRepairableData::Duration() const {
    const RemoteGameConfigVariant& remote = PublisherTuning::remoteConfig.Current();
    const float multiplier = remote.TimersMultiplier > 0 ? remote.TimersMultiplier : 1;
    const auto seconds = static_cast<float>(remote.ApeCageResqueTimeByRarity[static_cast<int>(Rarity)]);
    const TimeSpan duration = TimeSpan::FromSeconds(std::trunc(seconds / multiplier));
    return Perks ? Perks->ModifySavingApesSpeedByPerks(duration) : duration;
}

void RescueCageView::Fill(const UnitSquadData& unit, const ApeRescueCageInfo& info, int cageId) {
    // A copy, because the id, price and rarity set below belong to this cage and must not end up
    // in the shared template.
    const Ptr<ApeRepairableData> data = Clone(*_template);
    data->ID = "cage_" + std::to_string(cageId);
    data->Icon = unit.CardSprite;
    data->Rarity = unit.Rarity;
    data->Perks = _services.PerksBonusProvider;
    data->Resources.clear();
    for (const ResourceLeftEntry& part : info.Resources) {
        // What no longer exists since the zone stored its price can't be asked for.
        if (const Ptr<ResourceData> resource = _services.Resources->GetResource(part.Id)) {
            data->Resources.push_back({.Data = resource, .Capacity = std::max(0, part.Count), .IsPerkAffect = true});
        }
    }
    const int price = PublisherTuning::remoteConfig.Current().GachaBonusGemPriceByRarity[static_cast<int>(unit.Rarity)];
    // Divides the price by 0.65 and rounds up to a multiple of 5: 100 gives about 153.8, so 155.
    data->StaticGemPrice = 5 * static_cast<int>(std::ceil(static_cast<float>(price) / 0.65f / 5));
    Owner().Get<RepairableController>()->SetData(data);
    _unit = Ref<const UnitSquadData>(unit);
    if (unit.VisualPrefab) Instantiate(*unit.VisualPrefab, {.Parent = _prisoner->Owner()});
    _cardCount = info.CardCount;

    const auto look = std::ranges::find(_cageByRare, unit.Rarity, &Look::Rare);
    // Looked up last, so a rarity without an entry costs the cage its own mesh and sound but not
    // its data, prisoner or cards.
    if (look == _cageByRare.end()) return Log::Error("There is no cage for the rarity of " + unit.Id);
    _shape->SetMesh(look->Shape);
    _cageAudioSource->SetClip(look->CageAudioClip);
}

void RescueCageView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnShowRequests, Bind(this, [this] { _cageAudioSource->Play(); }));  // to be let out
    subscriptions.Add(Model->OnRepair, Bind<&RescueCageView::Free>(this));
    // No cards are given on this path; the zone listens to the same event and destroys the cage.
    subscriptions.Add(Model->OnImmediatelyRepair, Bind(this, [this] { _broken->SetActive(false); }));
}

void RescueCageView::Free() {
    GiveCards();
    _broken->SetActive(false);
    // The cards are handed over before this delay, so they don't depend on the cage lasting
    // through it.
    After(3, Bind(this, [this] { Model->OnDestroy(); }));
}

// Without the gacha controller the cards are added directly, with no call shown.
void RescueCageView::GiveCards() {
    if (_services.Gacha) {
        _services.Gacha->SimpleOpenChest({.CardSquadDrop = {_unit, _cardCount}});
    } else {
        _services.SquadService->AddCardToUnit(_unit->Id, _cardCount);
    }
}

}  // namespace game
