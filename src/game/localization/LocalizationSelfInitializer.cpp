/*
 * Two components that put a localized text on a label once the localization service is set up. On
 * waking they run their SetUp at once or, while remote texts are awaited, hang it on the service's
 * OnSetup event. The first gets its text from the service and subscribes Redraw for later changes
 * of language; the second leaves both to its text setter.
 */
#include "game/localization/LocalizationSelfInitializer.h"

#include "game/localization/LocalizationService.h"

namespace game {

DEFINE_REFLECTION(LocalizationSelfInitializer, NoBase, _textToSet, _localization, _key, _format, _formatOverrides)
REGISTER_TYPE(LocalizationSelfInitializer);
DEFINE_REFLECTION(LocalizationSelfInitializerWithTextFormats, NoBase, _textToSet, _localization)
REGISTER_TYPE(LocalizationSelfInitializerWithTextFormats);

namespace {

/// Until remote texts are there, labels show what the designer wrote.
void WhenReady(const Delegate<void()>& setUp) {
    const Ref<LocalizationService> service = Localization::Instance();
    service->IsSetuped() ? setUp() : service->OnSetup.Add(setUp);
}

}  // namespace

void LocalizationSelfInitializer::FillUnset() {
    if (!_textToSet) _textToSet = Owner().Get<Label>();
}
void LocalizationSelfInitializer::OnWake() { WhenReady(Bind<&LocalizationSelfInitializer::SetUp>(this)); }

void LocalizationSelfInitializer::SetUp() {
    // An assigned object wins; the key counts only without one.
    const std::string& code = _localization ? _localization->Code() : _key;
    if (code.empty() || !_textToSet) return;
    LocalizationService& service = *Localization::Instance();
    // GetText subscribes Redraw but doesn't call it, so the first drawing is done here with the
    // returned data.
    Redraw(service.GetText(code, _textToSet->Text(), service.GetFontTag(*_textToSet),
                           Bind<&LocalizationSelfInitializer::Redraw>(this)));
}

void LocalizationSelfInitializer::Redraw(const LocalizationSetData& data) {
    if (_textToSet) data.Setup(*_textToSet, FormatInForce(_format, _formatOverrides));
}

void LocalizationSelfInitializerWithTextFormats::FillUnset() {
    if (!_textToSet) _textToSet = Owner().Get<Label>();
}
void LocalizationSelfInitializerWithTextFormats::OnWake() {
    WhenReady(Bind<&LocalizationSelfInitializerWithTextFormats::SetUp>(this));
}
void LocalizationSelfInitializerWithTextFormats::SetUp() {
    if (_localization && !_localization->IsLocalizationTextNull()) _localization->SetupText(_textToSet);
}

}  // namespace game
