#pragma once

#include "engine/container/Injection.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "engine/time/Timers.h"
#include "game/core/Subscriptions.h"
#include "game/save/SavedRecord.h"

#include <optional>

namespace engine {
class Image;
class InterfaceParticles;
class Label;
}  // namespace engine

namespace game {

class IMessagingService;
class LocalizationTextFormatToLocalizationText;
struct GraffitiFoundMessage;

struct GraffitiSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GraffitiData";
    int GraffitiCount = 0;
    REFLECT_DERIVED(GraffitiSaveData, RootSaveData, GraffitiCount)
};

/// Counts the crew's pictures, and shows each one that she finds for a moment.
class GraffitiUIController final : public Component {
public:
    void Construct(ISaveService& saveService, IMessagingService& messagingService);
    DECLARE_REFLECTION(GraffitiUIController)

private:
    void ShowGraffiti(const GraffitiFoundMessage& found);
    void Show();
    void Hide();

    Ref<SceneObject> _content;
    Ref<Image> _image;
    Ref<Label> _text;
    Ref<InterfaceParticles> _particle;
    Ptr<LocalizationTextFormatToLocalizationText> _localizationText;
    int _maxGraffiti = 11;

    std::optional<SavedRecord<GraffitiSaveData>> _record;
    TimerHandle _showing;  // or hiding
    Subscriptions _finds;
};

}  // namespace game
