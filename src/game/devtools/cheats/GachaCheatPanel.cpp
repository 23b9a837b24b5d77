/*
 * Lets a developer pick a squad unit, by arrows or by a drop-down, and give it cards or levels,
 * give cards to all units, add the gacha resource or kill a random squad unit. OnEnable reads the
 * unit list, fills the drop-down in the same order and hooks up the controls; OnDisable unhooks
 * them. The arrows and the drop-down both go through Select, and the actions on one unit read the
 * choice through Current. The two services make the changes, so Construct must have run before the
 * panel is enabled.
 */
#include "engine/interface/controls/DropDown.h"
#include "engine/interface/controls/InputField.h"
#include "engine/math/Parse.h"
#include "game/config/GameConfig.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/SquadsConfig.h"
#include "game/entities/squad/UnitSquadData.h"
#include "game/localization/LocalizationTextSetter.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {
namespace {

/// Cards and levels for the crew.
class GachaCheatPanel final : public Component {
public:
    void Construct(SquadService& squadService, IResourcesService& resourceService) {
        _squadService = &squadService;
        _resourceService = &resourceService;
    }

    void OnEnable() override {
        // The list is read anew at each enable, and the index goes back to 0 with it, since an old
        // index might not fit the new list.
        _allUnits = _squadService->GetAllUnitData();
        std::vector<std::string> names;
        for (const UnitSquadData* unit : _allUnits) names.push_back(NameOf(*unit));
        _unitDropdown->Clear();
        _unitDropdown->Add(names);
        _currentUnitIndex = 0;

        const auto hear = [this](const Ref<BaseButton>& button, Callback press) {
            _subscriptions.Add(button->OnPressOut, std::move(press));
        };
        hear(_prevButton, Bind(this, [this] { Select(_currentUnitIndex - 1); }));
        hear(_nextButton, Bind(this, [this] { Select(_currentUnitIndex + 1); }));
        hear(_addBananasButton, Bind<&GachaCheatPanel::AddBananas>(this));
        hear(_addCardButton, Bind<&GachaCheatPanel::AddCards>(this));
        hear(_addAllCardButton, Bind<&GachaCheatPanel::AddCardsToAll>(this));
        hear(_killUnitButton, Bind(this, [this] { _squadService->KillRandomSquadUnit(); }));
        hear(_upgradeCurrent, Bind<&GachaCheatPanel::UpgradeCurrent>(this));
        _subscriptions.Add(_unitDropdown->OnChanged, Bind<&GachaCheatPanel::Select>(this));
        // Text that is no number, or a number below 1, is replaced with 1 at once. This cannot
        // loop, as ReadCount then gives 1.
        _subscriptions.Add(_unitCardCountField->OnChanged, Bind(this, [this](const std::string&) {
                               if (ReadCount() < 1) _unitCardCountField->SetText("1");
                           }));
        _unitCardCountField->SetText("1");
        ShowUnit();
    }
    // OnEnable subscribes each time, so without this a press would act twice after the panel is
    // reopened.
    void OnDisable() override { _subscriptions.Clear(); }

private:
    static std::string NameOf(const UnitSquadData& unit) { return unit.ShowName()->SimpleText(); }
    const UnitSquadData* Current() const {
        return _allUnits.empty() ? nullptr : _allUnits[static_cast<size_t>(_currentUnitIndex)];
    }
    /// 0: no number.
    int ReadCount() const { return ParseInt(_unitCardCountField->Text()).value_or(0); }
    // The actions use this and not ReadCount, so a bad field still counts as one card: "abc" and
    // "0" both read as 0 and give 1.
    int Count() const { return std::max(ReadCount(), 1); }

    // The arrows may ask for -1 or for the list's size; Wrap has to bring that back into range,
    // because Current indexes the list with no check. The drop-down is set silently so that it
    // does not call Select again.
    void Select(int index) {
        _currentUnitIndex = Wrap(index, static_cast<int>(_allUnits.size()));
        _unitDropdown->SetSilently(_currentUnitIndex);
        ShowUnit();
    }
    void ShowUnit() {
        const UnitSquadData* unit = Current();
        if (!unit) return;
        _unitNameText->SetText(NameOf(*unit));
        _unitImage->SetSprite(unit->CardSprite);
        _unitImage->SetEnabled(unit->CardSprite != nullptr);
        // A unit without a card sprite hides the image, and the background keeps the colour it had
        // before.
        if (!unit->CardSprite) return;
        _bgImage->SetColor(GameConfig::Instance->UI->SquadUI.GetColorByRarity(unit->Rarity));
    }

    void AddBananas() {
        const Ptr<ResourceData>& bananas = GameConfig::Instance->SquadsConfig->Gacha.GachaResourceData;
        if (!bananas) return Log::Warning("Banana resource not found");
        _resourceService->AddResource(bananas, _bananaAmount);
        Log::Info(Format("Added {0} bananas", _bananaAmount));
    }
    void AddCards() {
        const UnitSquadData* unit = Current();
        if (!unit) return;
        _squadService->AddCardToUnit(unit->Id, Count());
        Log::Info(Format("Added {0} cards of {1}", Count(), NameOf(*unit)));
    }
    void AddCardsToAll() {
        for (const UnitSquadData* unit : _allUnits) _squadService->AddCardToUnit(unit->Id, Count());
        Log::Info(Format("Added {0} cards of each unit to inventory", Count()));
    }
    void UpgradeCurrent() {
        constexpr int Levels = 16;
        const UnitSquadData* unit = Current();
        // Asks for 16 upgrades in a row and gives no cards first. The null test sits in the loop's
        // condition, so an empty list asks for none.
        for (int i = 0; unit && i < Levels; ++i) _squadService->UpgradeUnit(unit->Id);
    }

    Ref<Label> _unitNameText;
    Ref<Image> _unitImage;
    Ref<Image> _bgImage;
    Ref<InputField> _unitCardCountField;
    Ref<DropDown> _unitDropdown;
    Ref<BaseButton> _prevButton;
    Ref<BaseButton> _nextButton;
    Ref<BaseButton> _addBananasButton;
    Ref<BaseButton> _addCardButton;
    Ref<BaseButton> _addAllCardButton;
    Ref<BaseButton> _killUnitButton;
    Ref<BaseButton> _upgradeCurrent;
    int _bananaAmount = 150'000;

    SquadService* _squadService = nullptr;
    IResourcesService* _resourceService = nullptr;
    std::vector<const UnitSquadData*> _allUnits;
    int _currentUnitIndex = 0;
    Subscriptions _subscriptions;
    REFLECT(GachaCheatPanel, _unitNameText, _unitImage, _bgImage, _unitCardCountField, _unitDropdown, _prevButton,
            _nextButton, _addBananasButton, _addCardButton, _addAllCardButton, _killUnitButton, _upgradeCurrent,
            _bananaAmount)
};
REGISTER_TYPE(GachaCheatPanel);

}  // namespace
}  // namespace game
