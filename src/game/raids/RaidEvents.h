#pragma once

namespace game {

class BaseLootRaidInfo;

struct RaidEvents {
    /// A place in the world from which a raid begins: a panel with a button may be shown there.
    struct RaidLoader {
        struct OnShowWorldUI {
            Ref<Transform> UiAnchor;
            Delegate<void()> OnLoadClick;
            Ptr<BaseLootRaidInfo> RaidData;
        };
        struct OnHideUI {};
    };
    /// A place from which she may leave one.
    struct RaidUnloader {
        struct OnShowUI {
            Ref<Transform> UiAnchor;
            Delegate<void()> OnUnloadClick;
        };
        struct OnHideUI {};
    };
};

}  // namespace game
