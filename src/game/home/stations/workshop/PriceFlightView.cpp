/*
 * Sends resource icons flying from the active resource counter to a target here, as a picture of a
 * price. Play asks CountIcons how many icons each part gets and starts one motion for each,
 * staggered within a resource. Duration gives the wait that goes with it.
 */
#include "game/home/stations/workshop/PriceFlightView.h"

#include "game/audio/SoundHandler.h"
#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/ui/toolkit/flights/IconMotions.h"
#include "game/ui/toolkit/flights/MotionConfigs.h"

namespace game {

DEFINE_REFLECTION(PriceFlightView, NoBase, _target)
REGISTER_TYPE(PriceFlightView);

std::vector<int> PriceFlightView::CountIcons(const std::vector<ResourceCapacity>& price) {
    constexpr int MaxIcons = 15;
    int64_t total = 0;
    for (const ResourceCapacity& part : price) total += std::max(part.Capacity, 0);
    std::vector<int> counts;
    for (const ResourceCapacity& part : price) {
        const int64_t amount = std::max(part.Capacity, 0);
        // Up to 15 in total, each unit has its own icon. Above that the shares round down: 20 and
        // 10 give 10 and 5, but 100 and 1 give 14 and 0.
        counts.push_back(static_cast<int>(total > MaxIcons ? amount * MaxIcons / total : amount));
    }
    // A part without icons still has its 0 here, because Play reads the counts by the index of the
    // price.
    return counts;
}

float PriceFlightView::Duration() const {
    if (!_services.Settings || !_services.Icons) return 0;
    return _services.Settings->Radius.RadiusDuration + _services.Settings->Radius.MotionDuration;
}

void PriceFlightView::Play(const std::vector<ResourceCapacity>& price) {
    if (!_services.Icons || !_services.Settings || !_services.Counters || !_target) return;
    const CounterTarget counter = _services.Counters->GetActiveCounter(ResourceCounterType::Resource);
    if (counter.IsNowhere()) return;
    const std::vector<int> counts = CountIcons(price);
    for (size_t i = 0; i < price.size(); ++i) {
        const Ptr<ResourceData> resource = price[i].Data;
        const Callback land = Bind([sounds = _services.SoundHandler, resource] {
            if (sounds && resource->InteractSound) sounds->PlayResource(resource->InteractSound);
        });
        for (int icon = 0; icon < counts[i]; ++icon) {
            // The first icon of each resource has no delay, so Duration can leave delays out.
            const float delay = static_cast<float>(icon) * _services.Settings->RoundSpawnDelay;
            _services.Icons->Play(resource->Icon,
                                  WorldRadiusMotion(counter, _target->Position(), delay, _services.Settings->Radius),
                                  land);
        }
    }
}

}  // namespace game
