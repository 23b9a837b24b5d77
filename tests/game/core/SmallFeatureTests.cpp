/*
 * Follows one order from a button to storage and back. The panel raises events on the model, the
 * controller passes them to the service, and the service moves resources and saves whether an
 * order stands. The switcher listens to the same model, so the phase follows what was granted, and
 * the panel shows the button that suits the phase. Only the order is saved, not the phase, so
 * after a restart the controller has to announce it again.
 */
#include "game/core/BaseController.h"
#include "game/core/StateSwitcherView.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/save/SavedRecord.h"
#include "game/ui/toolkit/buttons/BaseButton.h"
#include "support/TestWorld.h"
#include "support/Visit.h"

// The example of docs/architecture.md: a press that turns scrap into panels, with its own panel of buttons. In the game
// each section is a file or two of the feature's folder, and the tree at the end is a prefab.

namespace game {
namespace {

// What is stored

struct PressSaveData : RootSaveData {
    static constexpr std::string_view SaveKey = "PressData";
    // Stays at 0 or 1, since Order refuses while one stands.
    int Orders = 0;  // paid, and not claimed yet
    REFLECT_DERIVED(PressSaveData, RootSaveData, Orders)
};

// The rules

struct PressRecipe {
    ResourceCapacity Input;
    ResourceCapacity Output;
    float Seconds = 0;
    REFLECT(PressRecipe, Input, Output, Seconds)
};

class PressService final : public Object {
public:
    PressService(ISaveService& saveService, IResourcesService& resources) : _data(saveService), _resources(resources) {}

    bool HasOrder() const { return _data->Orders > 0; }
    bool CanOrder(const PressRecipe& recipe) const { return !HasOrder() && _resources.IsResourceEnough(recipe.Input); }
    /// Takes the input at once.
    void Order(const PressRecipe& recipe) {
        // Checked again here, because the button can be pressed without enough input. A refusal
        // takes nothing and saves nothing.
        if (!CanOrder(recipe)) return;
        _resources.RemoveResource({recipe.Input});
        SetOrders(1);
    }
    void Claim(const PressRecipe& recipe) {
        if (!HasOrder()) return;
        // The order is cleared and saved before the output is added, so a second Claim that
        // arrives during AddResource finds nothing to pay for.
        SetOrders(0);
        _resources.AddResource(recipe.Output.Data, recipe.Output.Capacity);
    }

private:
    // Both changes of the count come through here, which keeps the saved record in step with the
    // one in memory.
    void SetOrders(int count) {
        _data->Orders = count;
        _data.Save();
    }

    SavedRecord<PressSaveData> _data;
    IResourcesService& _resources;
};

// The station

struct PressModel : BaseModel {
    PressRecipe Recipe;
    Event<> OnOrderAsked;
    Event<> OnOrdered;
    Event<> OnClaimAsked;
    REFLECT(PressModel, Recipe)
};
using PressView = Initiable<PressModel>;

class PressController final : public BaseController<PressModel, PressView> {
public:
    // Has to run before the controller is enabled, as OnControllerEnable uses the service without
    // a check.
    void Construct(PressService& service) { _service = &service; }

private:
    void OnControllerEnable() override {
        subscriptions.Add(model.OnOrderAsked, Bind<&PressController::Order>(this));
        // The service doesn't know whether the work is done. The wait is kept by the states, so
        // OnClaimAsked should be raised only in Ready, when the panel shows its button.
        subscriptions.Add(model.OnClaimAsked, Bind(this, [this] { _service->Claim(model.Recipe); }));
        // An order from an earlier session is announced as if just paid, which takes the press
        // from Idle to Work without charging for it again.
        if (_service->HasOrder()) model.OnOrdered();
    }
    void Order() {
        _service->Order(model.Recipe);
        // Order returns nothing, so the outcome is read back. With 1 scrap against a price of 2
        // there is no order, no event, and the press stays Idle.
        if (_service->HasOrder()) model.OnOrdered();
    }

    PressService* _service = nullptr;
    REFLECT_DERIVED(PressController, ControllerBase)
};
REGISTER_TYPE(PressController);

// What it is doing

enum class PressPhase { Idle, Work, Ready };
using PressState = ModelState<PressModel, PressPhase>;

struct IdlePressState final : PressState {
    using PressState::PressState;
    // Waits for OnOrdered and not for OnOrderAsked, or a refused order would start the work too.
    void Enter() override { SwitchOn(model->OnOrdered, PressPhase::Work); }
};
struct WorkPressState final : PressState {
    using PressState::PressState;
    // The wait is the full time of the recipe at every entry. Progress isn't stored, so a restart
    // begins the work anew.
    void Enter() override {
        DoAfter(model->Recipe.Seconds, Bind(this, [this] { SetState(PressPhase::Ready); }));
    }
};
struct ReadyPressState final : PressState {
    using PressState::PressState;
    // The controller hears the same event and hands out the output; this side only changes the
    // phase.
    void Enter() override { SwitchOn(model->OnClaimAsked, PressPhase::Idle); }
};
class StateSwitcherPressView final : public StateSwitcherView<PressView, PressState, PressPhase> {
    void AddStates() override {
        AddState<IdlePressState>(PressPhase::Idle);
        AddState<WorkPressState>(PressPhase::Work);
        AddState<ReadyPressState>(PressPhase::Ready);
    }
};
REGISTER_TYPE(StateSwitcherPressView);

// The panel

class PanelPressView final : public PressView {
    void OnInitializing() override {
        _order->Subscribe(Bind(this, [this] { Model->OnOrderAsked(); }));
        _claim->Subscribe(Bind(this, [this] { Model->OnClaimAsked(); }));
    }
    void OnSubscribeEvents() override {
        subscriptions.Add(_states->StateChanged, Bind<&PanelPressView::Show>(this));
        // StateChanged tells of later changes only, so the buttons are set once for the phase that
        // already holds.
        Show(_states->CurrentState());
    }
    // At most one button is active; in Work both are hidden.
    void Show(PressPhase phase) {
        _order->Owner().SetActive(phase == PressPhase::Idle);
        _claim->Owner().SetActive(phase == PressPhase::Ready);
    }

    // The tree below fills these three under the keys Order, Claim and States.
    Ref<BaseButton> _order;
    Ref<BaseButton> _claim;
    Ref<StateSwitcherPressView> _states;
    REFLECT(PanelPressView, _order, _claim, _states)
};
REGISTER_TYPE(PanelPressView);

// Both buttons lie at the same place, which works because Show never activates them together.
constexpr std::string_view Press = R"({
    "id": "press", "rect": { "at": "Fill" },
    "components": [
        { "type": "Canvas", "SortingOrder": 50 },
        { "type": "PressController", "Model": { "Recipe": {
            "Input": { "Data": "@Resources/Scrap", "Capacity": 2 },
            "Output": { "Data": "@Resources/Panel", "Capacity": 1 }, "Seconds": 4 } } },
        { "type": "StateSwitcherPressView" },
        { "type": "PanelPressView", "Order": "#press/OrderButton", "Claim": "#press/ClaimButton", "States": "#press" }
    ],
    "children": [
        { "prefab": "@UI/Toolkit/Button", "name": "OrderButton", "rect": { "at": "Center", "size": [300, 90] },
          "set": { "Text/Label.Text": "Press" } },
        { "prefab": "@UI/Toolkit/Button", "name": "ClaimButton", "rect": { "at": "Center", "size": [300, 90] },
          "set": { "Text/Label.Text": "Claim" } }
    ] })";

void BuildPress() {
    // Bound before the tree is built, as the controller in it asks for the service.
    Scenes::ActiveContainer().Bind<PressService>().ToSelf().Single();
    Build(Press);
}

TEST(SmallFeature, KeepsWhatWasPaidAndDeliversItAfterARestart) {
    Visit visit;
    visit.Give("Scrap", 3);
    BuildPress();
    visit.Play(0.1);
    visit.Press("OrderButton");
    EXPECT_EQ(visit.CountOf("Scrap"), 1);
    EXPECT_FALSE(visit.IsShown("OrderButton"));
    // One of the four seconds of work passes before the restart.
    visit.Play(1);

    visit.ComeBack();
    BuildPress();
    // The work started over: three seconds aren't enough, though four have passed in both sessions
    // together. The button has to appear within the next two.
    visit.Play(3);
    EXPECT_FALSE(visit.IsShown("ClaimButton"));
    EXPECT_TRUE(visit.PlayUntil([&] { return visit.IsShown("ClaimButton"); }, 2));
    visit.Press("ClaimButton");
    EXPECT_EQ(visit.CountOf("Panel"), 1);
    // One scrap is left of three and the recipe wants two, so this press is refused and the button
    // stays.
    visit.Press("OrderButton");
    EXPECT_EQ(visit.CountOf("Scrap"), 1) << "it isn't enough";
    EXPECT_TRUE(visit.IsShown("OrderButton"));
}

}  // namespace
}  // namespace game
