#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Enum.h"
#include "engine/data/Reflect.h"
#include "engine/events/Delegate.h"
#include "game/Engine.h"

#include <string>

namespace engine {
class Sprite;
}

namespace game {

class IMessagingService;
class LocalizationTextSetter;

/// What tells that a feature is there from now on. Each keeps by itself that it has told so.
enum class FeatureUnlockSource { None, Crafting, Inventory, PlotJournal, RaidMap, SquadPanel, Transport };
REFLECT_ENUM(FeatureUnlockSource, None, Crafting, Inventory, PlotJournal, RaidMap, SquadPanel, Transport)

/// For the whole run. Not for what a developer unlocked.
void HearUnlock(FeatureUnlockSource source, IMessagingService& messages, const Delegate<void()>& onUnlocked);

/// How a new feature presents itself.
class FeatureUnlockData final : public Asset {
public:
    std::string ID;
    Ptr<LocalizationTextSetter> Name;
    Ptr<Sprite> Icon;
    FeatureUnlockSource Source = FeatureUnlockSource::None;
    DECLARE_REFLECTION(FeatureUnlockData)
};

}  // namespace game
