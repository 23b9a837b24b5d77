#include "engine/interface/graphics/Effects.h"
#include "game/raids/map/markers/RaidMapPointMarkerView.h"
#include "game/ui/squad/VisualUnitCard.h"
#include "game/ui/toolkit/buttons/RedDot.h"
#include "support/Regular.h"

namespace game {

bool Regular::AnswerWindow() {
    // She gets up once in each raid. The button over one of the crew has the same name.
    if (_visit.IsShown("Revive/NoThanks") && !IsWorthTrying("Revive/Video", 20)) {
        _hasLost = Scenes::ActiveName() == "DefenseRaid";
        if (_hasLost) PutOffRaids();
        return Tap(*_visit.Element("Revive/NoThanks"));
    }
    for (const char* button : {"GiveUp/Confirm", "UpgradeResultWindow/Continue", "AutoMergeResultWindow/Continue",
                               "MergeResultWindow/Continue", "timeoutWindow/Leave"}) {
        if (_visit.IsShown(button)) return Tap(*_visit.Element(button));
    }
    return Newcomer::AnswerWindow();
}

bool Regular::HasDot(const std::string& button) {
    if (!_visit.IsShown(button + "/Dot")) return false;
    return !_visit.Element(button + "/Dot")->Owner().Get<RedDot>() || _visit.IsShown(button + "/Dot/Mark");
}

/// What has a dot can be done. With nothing more to do there, she knows by now what a cross is for.
bool Regular::UseWindow() {
    struct Window {
        const char* Name;
        std::vector<const char*> Deeds;
        const char* Cross;
    };
    static const std::vector<Window> Windows{
        {"GetPower/Panel",
         {"Ways/Ship", "Ways/Equipment", "Ways/Place", "Ways/Squad", "Ways/Turrets"},
         "GetPower/Panel/Close"},
        {"ItemWindow", {}, "CloseItem"},
        {"MergeWindow", {"MergeAll"}, "CloseMerge"},
        {"InventoryWindow", {"BestGear", "UpgradeAll", "Merge", "GunParts", "Gear"}, "CloseInventory"},
        {"UnitInFull/Content", {}, "CloseUnit"},
        {"SquadWindow", {"Place4/Buy", "Place5/Buy", "EquipBest", "UpgradeAll"}, "CloseSquad"},
        {"JournalWindow/Content", {"Chapter/Header"}, "CloseJournal"},
        {"RecipesWindow", {}, "RecipesWindow/Close"},
        {"TransportWindow", {}, "TransportWindow/Close"}};
    for (const auto& [name, deeds, cross] : Windows) {
        if (!_visit.IsShown(name)) continue;
        if (_visit.IsShown("Pay/Claim")) return Tap(*_visit.Element("Pay/Claim"));
        // Her quest has shown her this one thing: it comes before all others.
        if (_visit.IsShown("ItemWindow/Upgrade")) {
            _savesFor = QuestText();
            if (IsWorthTrying("ItemWindow/Upgrade", 4)) return Tap(*_visit.Element("ItemWindow/Upgrade"));
        }
        if (FillStations() || ImproveShip() || TrainUnit()) return true;
        for (const char* deed : deeds) {
            const std::string button = std::string(name) + "/" + deed;
            if (button == "InventoryWindow/UpgradeAll" && !_savesFor.empty() && _savesFor == QuestText()) continue;
            if (HasDot(button) && IsWorthTrying(button, 5)) return Tap(*_visit.Element(button));
        }
        return Tap(*_visit.Element(cross));
    }
    return false;
}

/// All of them stand in one window. What lies in heaps goes to work.
bool Regular::FillStations() {
    for (const char* craft : {"CraftPlastic", "CraftMetal", "CraftGlass", "CraftMotherboard"}) {
        const std::string recipe = std::string("RecipesWindow/") + craft;
        if (_visit.IsShown(recipe + "/Job/Claim")) return Tap(*_visit.Element(recipe + "/Job/Claim"));
        const std::string order = recipe + "/Enough/Order";
        if (!_visit.IsShown(order) || !IsOrange(order) || !IsWorthTrying(order, 30)) continue;
        constexpr float Much = 0.35f;
        Drag(PixelOf(*_visit.Element(recipe + "/Slider/Handle")), PixelOf(*_visit.Element(recipe + "/Slider"), Much));
        return Tap(*_visit.Element(order));
    }
    for (const auto& [craft, made] : {std::pair("CraftMotherboard", "Nanochip"),
                                      {"CraftGlass", "Lens"},
                                      {"CraftMetal", "Metal"},
                                      {"CraftPlastic", "Panel"}}) {
        const std::string search = std::string("RecipesWindow/") + craft + "/NotEnough/Search";
        if (!_visit.IsShown(search) || _visit.CountOf(made) > 20 || !IsWorthTrying(search, 60)) continue;
        return Tap(*_visit.Element(search));
    }
    return false;
}

namespace {

int LevelOn(SceneObject& card) {
    const std::string text = card.FindBelow("Level")->Get<Label>()->Text();
    const size_t digits = text.find_first_of("0123456789");
    return digits == std::string::npos ? 0 : std::atoi(text.c_str() + digits);
}

}  // namespace

/// When her quest has led her there: whose cards are complete can learn something.
bool Regular::TrainUnit() {
    constexpr const char* Upgrade = "UnitInFull/Upgrade";
    constexpr const char* Ready = "Cards/Owned/Cards/Full";
    if (_visit.IsShown(Upgrade)) {
        const auto grey = _visit.Element(Upgrade)->Owner().Get<GraphicEffect>();
        if (!grey || !grey->IsActiveAndEnabled()) return Tap(*_visit.Element(Upgrade));
        _wantsToTrain = false;
        return false;
    }
    if (!_wantsToTrain || !_visit.IsShown("SquadWindow") || !_visit.IsShown(Ready)) return false;
    const auto cardOf = [](const RectTransform& mark) {
        Ref<SceneObject> card = mark.Owner().Parent();
        while (card->Name() != "Owned") card = card->Parent();
        return card->Parent();
    };
    Ref<SceneObject> chosen = cardOf(*_visit.Element(Ready));
    if (std::exchange(_wantsBeginner, false)) {
        for (const Ref<VisualUnitCard>& each : FindAll<VisualUnitCard>()) {
            const Ref<SceneObject> card(each->Owner());
            if (card->FindBelow("Full") && LevelOn(*card) < LevelOn(*chosen)) chosen = card;
        }
    }
    return Tap(*RectOf(*chosen));
}

/// What her quest asks for, but she can't pay yet, leads her to where there is more.
bool Regular::ImproveShip() {
    for (const bool canPay : {true, false}) {
        if (!canPay && !_isLed) return false;
        for (const char* part : {"Cards/Tank", "Cards/Engine", "Cards/Trunk", "Breakthrough"}) {
            const std::string button = std::string("TransportWindow/") + part + "/Buy";
            if (!_visit.IsShown(button) || IsOrange(button) != canPay) continue;
            if (!canPay) _isLed = false;
            return Tap(*_visit.Element(button));
        }
    }
    return false;
}

/// Whoever has found shards knows what they are for. Chests cost gems, so she buys only where her quest has led her,
/// and first takes the one for a video.
bool Regular::UseShop() {
    if (!_visit.IsShown("CloseShop")) return false;
    for (const std::string kind : {"Premium", "Advanced", "Basic"}) {
        if (_visit.CountOf(kind + " Shard") < 1) continue;
        const std::string button = kind + "/One";
        return Tap(*_visit.Element(_visit.IsShown(button) ? button : "CallsTab"));
    }
    constexpr const char* Free = "ChestsList/Common/Video";
    constexpr const char* Left = "ChestsList/Common/Video/Left";
    if (_visit.IsShown(Free) && _visit.Element(Left)->Owner().Get<Label>()->Text() != "0" && IsWorthTrying(Free, 10)) {
        return Tap(*_visit.Element(Free));
    }
    return Pay("ChestsList/Common/One", "ChestsList/Common/One/Price") || LeaveShop();
}

bool Regular::Pay(const std::string& button, std::string_view price) {
    if (!_visit.IsShown(button) || !IsWorthTrying(button, 10)) return false;
    const int gems = std::atoi(_visit.TextOf(price).c_str());
    return _visit.CountOf("Gems") >= gems && Tap(*_visit.Element(button));
}

bool Regular::UseMap() {
    if (_visit.IsShown("TrunkWindow/Claim")) return FollowHand() || Tap(*_visit.Element("TrunkWindow/Claim"));
    if (_hasLost && _visit.CanPress("CloseMap")) return Tap(*_visit.Element("CloseMap"));
    const int looks = std::exchange(_looksAtMap, 0);
    if (FollowHand()) return true;
    // The Magpie goes alone where she has been often enough: then the hint isn't shown any more.
    if (_visit.IsShown("AutoLoot/Send") && !_visit.IsShown("AutoLoot/Hint") && IsWorthTrying("AutoLoot/Send", 4)) {
        return Tap(*_visit.Element("AutoLoot/Send"));
    }
    if (_visit.IsShown("RaidPanel/Start") && _visit.CountOf("Fuel") < std::stoi(_visit.TextOf("Start/Price"))) {
        return _lacksFuel = true;
    }
    if (_visit.IsShown("RaidPanel/Start") && IsWorthTrying("RaidPanel/Start", 10)) {
        return Tap(*_visit.Element("RaidPanel/Start"));
    }
    if (_visit.IsShown("GetPower/Panel")) return UseWindow();
    if (_visit.IsShown("RaidPanel/Close")) {
        PutOffRaids();
        _isTooWeak = true;
        return Tap(*_visit.Element("RaidPanel/Close"));
    }
    if (_isTooWeak && ChooseRaid()) return true;
    if (_visit.IsShown("Markers/Attention")) {
        const Ref<SceneObject> marker = _visit.Element("Markers/Attention")->Owner().Parent();
        _askedRaid = marker->Parent()->Name();
        return Tap(*RectOf(*marker));
    }
    if (looks >= Patience && _visit.IsShown("CloseMap")) return Tap(*_visit.Element("CloseMap"));
    _looksAtMap = looks + 1;
    return false;
}

void Regular::PutOffRaids() {
    constexpr double LongEnough = 600;
    for (const std::string& raid : {_raid, _askedRaid}) _tried[raid] = Clock::Now(ClockKind::Unscaled) + LongEnough;
}

/// Too weak for what is asked for, she goes on with the defense raid that is open. When that is too hard, too, she
/// flies where there is most of what she has least.
bool Regular::ChooseRaid() {
    constexpr const char* Made[] = {"Panel", "Metal", "Lens", "Nanochip"};  // of what each land's loot raids give
    constexpr int FewCoins = 1000;
    int least = INT_MAX;
    for (const char* made : Made) least = std::min(least, _visit.CountOf(made));
    std::vector<std::pair<int, Ref<RaidMapPointMarkerView>>> choice;
    for (const Ref<RaidMapPointMarkerView>& marker : FindAll<RaidMapPointMarkerView>()) {
        const std::string& raid = marker->Owner().Name();
        if (!marker->IsVisible() || !_visit.IsShown(raid + "/Opened")) continue;
        if (!raid.starts_with("loot_")) {
            choice.emplace_back(INT_MIN, marker);
            continue;
        }
        const int number = std::stoi(raid.substr(5));
        const int count = _visit.CountOf(Made[(number - 1) % 4]);
        // All of them pay for her equipment, too.
        if (count <= 2 * least + 20 || _visit.CountOf("Coins") < FewCoins)
            choice.emplace_back(count - number, marker);  // richer lands first
    }
    std::ranges::sort(choice, {}, [](const auto& each) { return each.first; });
    for (const auto& [_, marker] : choice) {
        if (!_visit.CanPress(marker->Owner().Name()) || !IsWorthTrying(marker->Owner().Name(), 15)) continue;
        _raid = marker->Owner().Name();
        _isTooWeak = false;
        _tried.erase("RaidPanel/Start");
        return Tap(*RectOf(*marker));
    }
    // The first land is farther down.
    constexpr int Turns = 5;
    const Vector2 screen = Vector2(_visit.Get<Screen>().Size());
    if (++_turnsOfMap % Turns != 0) return Drag(screen * 0.4f, screen * Vector2{0.4f, 0.7f});
    _isTooWeak = false;
    return false;
}

}  // namespace game
