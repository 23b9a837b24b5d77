/*
 * Turns the source named in a feature's data into a permanent subscription to the one message type
 * that announces it. HearUnlock picks the type, and the Hear template subscribes, drops forced
 * unlocks and calls back without arguments, so callers needn't know the message types.
 */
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

namespace {

template <class T>
void Hear(IMessagingService& messages, const Delegate<void()>& onUnlocked) {
    // The callback is captured by copy: the subscription outlives this call, and a captured
    // reference would dangle.
    const auto handle = [onUnlocked](const T& message) {
        // For a message type without this flag the check is compiled out, and each such message
        // counts as an unlock.
        if constexpr (requires { message.IsForcedUnlock; }) {
            if (message.IsForcedUnlock) return;
        }
        onUnlocked();
    };
    messages.Subscribe<T>(Bind(handle), SubscriptionType::Permanent);
}

}  // namespace

void HearUnlock(FeatureUnlockSource source, IMessagingService& messages, const Delegate<void()>& onUnlocked) {
    // None subscribes to nothing, so its callback isn't called.
    switch (source) {
        case FeatureUnlockSource::None:
            break;
        case FeatureUnlockSource::Crafting:
            return Hear<CraftEvent::OnFeatureUnlocked>(messages, onUnlocked);
        case FeatureUnlockSource::Inventory:
            return Hear<InventoryEvents::General::OnFeatureUnlocked>(messages, onUnlocked);
        case FeatureUnlockSource::PlotJournal:
            return Hear<PlotJournalFeatureUnlockedMessage>(messages, onUnlocked);
        case FeatureUnlockSource::RaidMap:
            return Hear<RaidMapEvents::OnFeatureUnlocked>(messages, onUnlocked);
        case FeatureUnlockSource::SquadPanel:
            return Hear<SquadEvents::OnFeatureUnlocked>(messages, onUnlocked);
        case FeatureUnlockSource::Transport:
            return Hear<TransportEvents::OnFeatureUnlocked>(messages, onUnlocked);
    }
}

}  // namespace game
