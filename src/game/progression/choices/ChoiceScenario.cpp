/*
 * Keeps what is selected in one choice and turns a confirmation into a payment. Ids come in as
 * texts, and GetOption looks them up in the asset; an unknown one raises no event and is never
 * paid for. The events of a confirmation follow only after the option was carried out with
 * success.
 */
#include "game/progression/choices/ChoiceScenario.h"

#include "game/progression/choices/ChoicePanel.h"

#include <charconv>

namespace game {

DEFINE_REFLECTION(ChoiceScenarioAsset, NoBase, Panel, Options)
REGISTER_TYPE(ChoiceScenarioAsset);

int ChoiceScenarioAsset::IndexOf(std::string_view optionId) {
    // Without an underscore rfind gives npos, and npos + 1 wraps to 0, so the whole id is read as
    // the number.
    const std::string_view number = optionId.substr(optionId.rfind('_') + 1);
    int index = -1;
    const auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), index);
    return error == std::errc() && end == number.data() + number.size() && index >= 0 ? index : -1;
}

const ChoiceOptionAsset* ChoiceScenario::GetOption(const std::string& optionId) const {
    const int index = ChoiceScenarioAsset::IndexOf(optionId);
    const auto place = static_cast<size_t>(index);
    // The number alone isn't enough: "camp_02" reads as 2, but OptionId(2) is "camp_2", so it is
    // refused, as is an id of another scenario.
    const bool isKnown = index >= 0 && place < _asset->Options.size() && _asset->OptionId(place) == optionId;
    return isKnown ? &_asset->Options[place] : nullptr;
}

void ChoiceScenario::SelectOption(const std::string& optionId) {
    _currentSelectedId = optionId;
    if (!GetOption(optionId)) return;
    OnOptionSelected(optionId);
    OnOptionPreviewed(optionId);
}

void ChoiceScenario::PreviewOption(const std::string& optionId) {
    if (GetOption(optionId)) OnOptionPreviewed(optionId);
}

Task<bool> ChoiceScenario::ConfirmSelectionAsync() {
    // A copy, since another card may be selected while the payment is awaited.
    const std::string id = _currentSelectedId;
    const ChoiceOptionAsset* option = GetOption(id);
    if (!option) co_return false;
    // An unknown id has returned above and leaves the bypass for the next attempt.
    const bool bypass = std::exchange(_bypassPaymentOnce, false);
    const ChoiceOutcome result = co_await ChoiceOptionAsset::ExecuteAsync(*option, _context, bypass, _container);
    if (!result.Success) co_return false;
    OnClosed();
    OnSelectionConfirmed(id);
    co_return true;
}

}  // namespace game
