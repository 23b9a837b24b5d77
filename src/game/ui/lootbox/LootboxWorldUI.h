#pragma once

#include "game/lootbox/LootboxType.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

class AdsButton;
class GemsPayButton;
class LocalizationTextSetter;
class LootboxData;
class StationPlace;
struct LootboxWorldUIShowMessage;

/// Hangs over a chest in the world while she stands there, and opens it: for nothing, for gems or for a video.
class LootboxWorldUI final : public Component {
public:
    void Show(const LootboxData& data, const LootboxWorldUIShowMessage& chest);
    /// For good. The video that she watches still opens her chest.
    Task<> Hide();

    void OnWake() override;
    DECLARE_REFLECTION(LootboxWorldUI)

private:
    void Choose(LootboxOpenContext context);

    Ref<StationPlace> _place;
    Ref<SceneObject> _content;
    Ref<CanvasGroup> _presses;
    Ref<Image> _icon;
    Ref<Label> _header;
    Ref<BaseButton> _free;
    Ref<GemsPayButton> _gems;
    Ref<AdsButton> _video;

    Ptr<LocalizationTextSetter> _name;
    Ref<Transform> _target;
    Delegate<void(LootboxOpenContext)> _open;
    ScreenUIPositioner _positioner;
};

}  // namespace game
