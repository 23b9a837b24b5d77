/*
 * Declares the saved count of found pictures and the component that raises it and shows the latest
 * picture on a panel.
 */
#pragma once

#include "game/save/SavedRecord.h"

namespace game {

struct GraffitiFoundMessage;

struct GraffitiSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "GraffitiData";
    // Raised before it is shown, so the first find reads as 1.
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
    // May be left unset; Show then goes without it.
    Ref<InterfaceParticles> _particle;
    Ptr<LocalizationTextFormatToLocalizationText> _localizationText;
    // Only goes into the text as the total; the count is not compared with it.
    int _maxGraffiti = 11;

    // Empty until Construct brings the save service that the record needs.
    std::optional<SavedRecord<GraffitiSaveData>> _record;
    TimerHandle _showing;  // or hiding
    Subscriptions _finds;
};

}  // namespace game
