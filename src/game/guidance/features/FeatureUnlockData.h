#pragma once

namespace game {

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
    Ptr<LocalizationTextSetter> Use;  // what she may do with it now
    Ptr<Sprite> Icon;
    FeatureUnlockSource Source = FeatureUnlockSource::None;
    DECLARE_REFLECTION(FeatureUnlockData)
};

}  // namespace game
