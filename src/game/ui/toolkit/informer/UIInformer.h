#pragma once

#include "game/ui/toolkit/informer/UIInformerMessageType.h"

namespace game {

class IResourceSourceProvider;
class UIInformerBaseMessage;
struct CraftRecipeInfo;

/// On the message bus, from whoever answers a press on something locked with an informer message: offers may follow.
struct UIInformerClickedBroadcast {
    UIInformerMessageType MessageType = UIInformerMessageType::NoResources;
};

/// Tells the player in a few words why something can't be done now. One for the whole run.
class UIInformer final : public Component {
public:
    void Construct(Optional<IResourceSourceProvider> resourceSourceProvider, Optional<SoundHandler> soundHandler);

    /// With the sound of a blocked action. What the context says is put into the text, or behind it, if the message has
    /// a place for it. The message's own panel shows what it was made with, unless there is a context or an icon.
    void ShowMessage(UIInformerMessageType messageType, std::string_view context = {}, const Ptr<Sprite>& icon = {});
    /// What is missing and how to get it: pick it up, make it of something else, or simply not enough.
    void ShowNoResource(const Ptr<ResourceData>& resource);
    void ShowCraftedMessage(const CraftRecipeInfo& recipe);
    /// Any text, on the panel of that message.
    void ShowOnContextPanel(UIInformerMessageType messageType, std::string_view text, const Ptr<Sprite>& icon = {});

    static std::string Resolve(UIInformerMessageType messageType, std::string_view context = {});

    struct PanelBinding {
        UIInformerMessageType Type = UIInformerMessageType::NoResources;
        Ref<UIInformerBaseMessage> Message;
        DECLARE_REFLECTION(PanelBinding)
    };

private:
    Ref<UIInformerBaseMessage> PanelOf(UIInformerMessageType messageType) const;

    std::vector<PanelBinding> _panelBindings;  // the last one of a kind counts
    Ref<UIInformerBaseMessage> _defaultMessage;
    Ref<IResourceSourceProvider> _resourceSourceProvider;
    Ref<SoundHandler> _soundHandler;

public:
    DECLARE_REFLECTION(UIInformer)
};

}  // namespace game
