/*
 * Picks the words and the panel for a short message to the player. Resolve turns a message type
 * and a context into text, and PanelOf finds the panel, either one bound to the type or the
 * default. ShowNoResource first asks the source provider how the resource is got, which leads to a
 * pickup, a recipe or a plain shortage. Paths that bring their own text end in ShowOnContextPanel,
 * except for a recipe on a panel made for conversions.
 */
#include "game/ui/toolkit/informer/UIInformer.h"

#include "game/audio/SoundHandler.h"
#include "game/localization/LocalizationService.h"
#include "game/loot/IResourceSourceProvider.h"
#include "game/ui/toolkit/informer/UIInformerMessage.h"

namespace game {

DEFINE_REFLECTION(UIInformer::PanelBinding, NoBase, Type, Message)
DEFINE_REFLECTION(UIInformer, NoBase, _panelBindings, _defaultMessage)
REGISTER_TYPE(UIInformer);

namespace {

// English texts, handed to Localization::Text along with the key. A {0} marks the place where
// Resolve puts the context; a type without a case here gets its name as text.
std::string_view TextOf(UIInformerMessageType messageType) {
    switch (messageType) {
        case UIInformerMessageType::NoResources:
            return "Not enough";
        case UIInformerMessageType::NoCard:
            return "No card available";
        case UIInformerMessageType::NoEnergy:
            return "Not enough fuel";
        case UIInformerMessageType::NoAds:
            return "No ads available";
        case UIInformerMessageType::IncreaseTransportLevel:
            return "Upgrade other parts first";
        case UIInformerMessageType::NoGems:
            return "Not enough gems";
        case UIInformerMessageType::SquadDead:
            return "Squad defeated";
        case UIInformerMessageType::SquadEmpty:
            return "No squad selected";
        case UIInformerMessageType::NeedMorePower:
            return "Need more power";
        case UIInformerMessageType::OneMoreToAutoLoot:
            return "{0} more until she flies alone";
        case UIInformerMessageType::ConvertResource:
            return "Convert more";
        case UIInformerMessageType::PickupResource:
            return "Pick up";
        case UIInformerMessageType::CompletePreviousPlanet:
            return "Complete previous planet";
        case UIInformerMessageType::NoUnitsAvailable:
            return "Nobody is available";
        case UIInformerMessageType::CompletePreviousRaid:
            return "Complete previous raid";
        case UIInformerMessageType::InventionCraftable:
            return "A new invention can be made";
        case UIInformerMessageType::NeedShipLevel:
            return "Raise the Magpie to level {0}";
        case UIInformerMessageType::NotSaved:
            return "Progress can't be saved. Is the disk full?";
    }
    return NameOf(messageType);
}

/// The others drop a context for which their text has no place.
bool EndsWithContext(UIInformerMessageType messageType) {
    // These two texts read on into a name, as in "Not enough Wood".
    return messageType == UIInformerMessageType::NoResources || messageType == UIInformerMessageType::PickupResource;
}

}  // namespace

// Either may be absent: without the provider a resource counts as Default, and without the handler
// messages make no sound.
void UIInformer::Construct(Optional<IResourceSourceProvider> resourceSourceProvider,
                           Optional<SoundHandler> soundHandler) {
    _resourceSourceProvider = resourceSourceProvider;
    _soundHandler = soundHandler;
}

std::string UIInformer::Resolve(UIInformerMessageType messageType, std::string_view context) {
    const std::string text = Localization::Text(Format("informer.{0}", messageType), TextOf(messageType));
    // An empty context returns the text untouched, so a text with {0} needs a context from its
    // caller.
    if (context.empty()) return text;
    // With the English texts, "3" turns NeedShipLevel into "Raise the Magpie to level 3" and
    // "Wood" turns NoResources into "Not enough Wood", while NoGems drops whatever it is given.
    if (text.contains("{0}")) return Format(text, context);
    return EndsWithContext(messageType) ? Format("{0} {1}", text, context) : text;
}

void UIInformer::ShowMessage(UIInformerMessageType messageType, std::string_view context, const Ptr<Sprite>& icon) {
    if (_soundHandler && messageType != UIInformerMessageType::SquadDead) _soundHandler->PlayBlockedAction();
    const Ref<UIInformerBaseMessage> panel = PanelOf(messageType);
    // Show() without arguments relies on what the panel was made with. The default panel stands in
    // for many types, so it has to be given its text, and so does a bound panel once there is a
    // context or an icon.
    if (context.empty() && !icon && panel && panel != _defaultMessage) {
        panel->Show();
    } else {
        ShowOnContextPanel(messageType, Resolve(messageType, context), icon);
    }
}

void UIInformer::ShowOnContextPanel(UIInformerMessageType messageType, std::string_view text, const Ptr<Sprite>& icon) {
    if (const Ref<UIInformerBaseMessage> panel = PanelOf(messageType)) {
        panel->Show(text, icon);
    } else {
        Log::Warning(Format("UIInformer: no panel or default message for '{0}'.", messageType), *this);
    }
}

Ref<UIInformerBaseMessage> UIInformer::PanelOf(UIInformerMessageType messageType) const {
    // The loop runs to its end, so a later binding of the same type wins. A binding without a
    // Message is passed over and leaves the earlier panel or the default in place. The result is
    // null only if there is neither.
    Ref<UIInformerBaseMessage> panel = _defaultMessage;
    for (const PanelBinding& binding : _panelBindings) {
        if (binding.Type == messageType && binding.Message) panel = binding.Message;
    }
    return panel;
}

void UIInformer::ShowNoResource(const Ptr<ResourceData>& resource) {
    if (!resource) return;
    const ResourceSourceType source =
        _resourceSourceProvider ? _resourceSourceProvider->GetSourceType(resource->ID) : ResourceSourceType::Default;
    if (source == ResourceSourceType::PickupOnly) {
        constexpr auto PickUp = UIInformerMessageType::PickupResource;
        // Goes past ShowMessage, so the sound of a blocked action isn't played for a pickup.
        return ShowOnContextPanel(PickUp, Resolve(PickUp, resource->ShownName()), resource->Icon);
    }
    if (source == ResourceSourceType::Crafted) {
        // Crafted can only have come from the provider, so the provider is there. If it has no
        // recipe, the player is told of a plain shortage below.
        if (const auto recipe = _resourceSourceProvider->TryGetCraftRecipe(resource->ID)) {
            return ShowCraftedMessage(*recipe);
        }
    }
    ShowMessage(UIInformerMessageType::NoResources, resource->ShownName(), resource->Icon);
}

void UIInformer::ShowCraftedMessage(const CraftRecipeInfo& recipe) {
    constexpr auto Convert = UIInformerMessageType::ConvertResource;
    // Both resources have to be set in the recipe, as they are dereferenced here.
    const ResourceData& input = *recipe.Input;
    const ResourceData& output = *recipe.Output;
    // The cast fails if the panel is of another class, as a plain default panel would be. Then one
    // line such as "Convert more Ore to Iron" takes the place of the two names and icons, with the
    // icon of the output.
    if (const auto panel = Cast<UIInformerConvertMessage>(PanelOf(Convert))) {
        panel->Show(input.ShownName(), input.Icon, output.ShownName(), output.Icon);
    } else {
        ShowOnContextPanel(Convert, Format("Convert more {0} to {1}", input.ShownName(), output.ShownName()),
                           output.Icon);
    }
}

}  // namespace game
