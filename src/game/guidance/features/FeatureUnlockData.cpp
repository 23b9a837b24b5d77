#include "game/guidance/features/FeatureUnlockData.h"

#include "game/entities/squad/SquadEvents.h"
#include "game/home/stations/CraftEvent.h"
#include "game/home/stations/TransportEvents.h"
#include "game/inventory/InventoryEvents.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/messaging/IMessagingService.h"
#include "game/raids/loot/LootRaidEvents.h"
#include "game/story/PlotJournalMessages.h"

namespace game {

DEFINE_REFLECTION(FeatureUnlockData, NoBase, ID, Name, Use, Icon, Source)
REGISTER_TYPE(FeatureUnlockData);

void HearUnlock(FeatureUnlockSource source, IMessagingService& messages, const Delegate<void()>& onUnlocked) {
    const auto hear = [&]<class T>(std::type_identity<T>) {
        const auto handle = [onUnlocked](const T& message) {
            if constexpr (requires { message.IsForcedUnlock; }) {
                if (message.IsForcedUnlock) return;
            }
            onUnlocked();
        };
        messages.Subscribe<T>(Bind(handle), SubscriptionType::Permanent);
    };
    switch (source) {
        case FeatureUnlockSource::None:
            break;
        case FeatureUnlockSource::Crafting:
            return hear(std::type_identity<CraftEvent::OnFeatureUnlocked>());
        case FeatureUnlockSource::Inventory:
            return hear(std::type_identity<InventoryEvents::General::OnFeatureUnlocked>());
        case FeatureUnlockSource::PlotJournal:
            return hear(std::type_identity<PlotJournalFeatureUnlockedMessage>());
        case FeatureUnlockSource::RaidMap:
            return hear(std::type_identity<RaidMapEvents::OnFeatureUnlocked>());
        case FeatureUnlockSource::SquadPanel:
            return hear(std::type_identity<SquadEvents::OnFeatureUnlocked>());
        case FeatureUnlockSource::Transport:
            return hear(std::type_identity<TransportEvents::OnFeatureUnlocked>());
    }
}

}  // namespace game
