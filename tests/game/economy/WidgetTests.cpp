/*
 * Drives three kinds of widgets: a counter that bounces on change, price widgets made from
 * prefabs, and a countdown label fed by a time service that stands still. The counter and the
 * countdown get their references through Set, which writes fields by their description, and both
 * must be wired before they are used. Stepping the world or refreshing a widget then moves it on,
 * and the tests read back text, colour and scale.
 */
#include "engine/assets/AssetStore.h"
#include "engine/data/Json.h"
#include "game/economy/BigNumberFormatter.h"
#include "game/economy/payment/PaymentInstallers.h"
#include "game/economy/payment/PaymentPrefabCreatorService.h"
#include "game/economy/resources/IResourcesService.h"
#include "game/economy/stats/AttributeCounter.h"
#include "game/economy/timers/IServerTimeService.h"
#include "game/economy/timers/UIServerTimeTimer.h"
#include "game/save/ISaveService.h"
#include "support/EconomyGame.h"

namespace game {
namespace {

/// Sets the fields that a content file would.
template <class T>
void Set(T& component, std::string_view name, Object& value) {
    // The offset counts from the start of T, so T must be the type that describes the field; for
    // PowerCounter the base is therefore named outright. The name has to be one that Find knows,
    // and its field a reference.
    const Field* field = T::Describe().Find(name);
    field->Type->Reference->Set(reinterpret_cast<std::byte*>(&component) + field->Offset, &value);
}

template <class T>
Ref<T> AddElement(const char* name) {
    const auto object = CreateObject(name);
    object->Add<RectTransform>();
    return object->Add<T>();
}

struct PowerCounter final : AttributeCounter {
    void SetNumber(int current) override { _counter->SetText(std::to_string(current)); }
    // Bounces on each call, even with an unchanged number, as the old one isn't compared.
    void SetNumber(int, int current) override {
        SetNumber(current);
        PlayBounceAnimation(0.2f);
    }
};

TEST(AttributeCounters, BounceOnceForEachChangeAlsoInAPause) {
    TestWorld world;
    const auto counter = AddElement<PowerCounter>("Power");
    const auto label = AddElement<Label>("Number");
    Set<AttributeCounter>(*counter, "Counter", *label);
    const auto scale = [](const auto& component) { return component->Owner().Transform().LocalScale().X; };
    Clock::SetTimeScale(0);
    counter->SetNumber(5, 7);
    world.Step(0.18f);
    EXPECT_GT(scale(counter), 1.1f);
    EXPECT_GT(scale(counter), scale(label));
    counter->SetNumber(7, 9);  // begins anew, from its own size
    EXPECT_EQ(scale(counter), 1);
    world.Step(0.2f);
    // The bounce is near its peak of 1 + 0.2 about 0.2 seconds after the restart and then ends at
    // exactly 1, so repeated changes don't make the counter grow.
    EXPECT_NEAR(scale(counter), 1.2f, 0.03f);
    world.Step(0.4f);
    EXPECT_EQ(scale(counter), 1);
    EXPECT_EQ(scale(label), 1);
    EXPECT_EQ(label->Text(), "9");
}

class PriceWidgets : public testing::Test {
protected:
    struct UnknownPrefab final : BasePaymentPrefab {
        const std::type_info& IdentificationType() const override { return typeid(UnknownPrefab); }
        void Refresh() override {}
    };

    // The creator is initialized once its installer has run, and both roots must be known before
    // the prefabs are loaded from them.
    PriceWidgets() {
        Game.Get<ISaveService>().WipeAll();
        Game.Get<IResourcesService>().RemoveAllResources();
        auto& container = ProjectContainer();
        container.Install<BigNumberFormatterProjectInstaller>();
        New<PaymentPrefabCreatorInstaller>()->Install(container);
        Creator().Initialize();
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        Game.Get<IBigNumberFormatter>().Initialize();
        GemPrice = Assets::Load<SceneObject>("UI/Toolkit/GemPrice");
        ResourcePrice = Assets::Load<SceneObject>("UI/Toolkit/ResourcePrice");
    }
    IPaymentPrefabCreatorService& Creator() { return Game.Get<IPaymentPrefabCreatorService>(); }
    static Ref<Label> LabelOf(const Ref<IPaymentPrefab>& widget) { return widget->Widget().GetBelow<Label>(); }

    // Declared first, so it is made before the row and destroyed after the row and the prefabs.
    EconomyGame Game;
    Ptr<SceneObject> GemPrice;
    Ptr<SceneObject> ResourcePrice;
    Ref<SceneObject> Row = CreateObject("Row");
};

TEST_F(PriceWidgets, ShowEachEntryAndWhetherItCanBePaid) {
    auto& store = Game.Get<IResourcesService>();
    store.AddResource(Game.Wood, 40);
    const auto unknown = AddElement<UnknownPrefab>("Unknown");
    const auto lost = New<ResourceData>();
    lost->ID = 999;
    std::string errors;
    Log::OnLine.Add(Bind([&](const LogLine& line) { errors += line.Text + "\n"; }));
    // Widgets come in the order of the prefabs, and within a prefab in that of the entries: 50 and
    // 12480 as "12.5k" for the resources, then 0 gems. The lost resource and the prefab without a
    // unit are logged and skipped, so four entries leave three widgets.
    const PaymentPrefabs widgets = Creator().CreatePrefabs(
        {ResourcePrice->Get<ResourcePaymentPrefab>(), unknown, GemPrice->Get<GemPaymentPrefab>()},
        {New<ResourcePayData>(Game.Wood, 50), New<GemPayData>(0), New<ResourcePayData>(lost, 1),
         New<ResourcePayData>(Game.Iron, 12480)},
        Row);
    // The listener writes to a local string, so it must not stay behind after the test.
    Log::OnLine.Clear();
    EXPECT_THAT(errors, testing::StartsWith("[ResourcePaymentPrefabCreatorUnit] ResourceData not found for Id: 999\n"
                                            "[PaymentPrefabCreatorService] No unit registered for prefab type "));

    ASSERT_EQ(widgets.size(), 3u);
    EXPECT_EQ(Row->Children().size(), 3u);
    std::string texts;
    for (const auto& widget : widgets) texts += LabelOf(widget)->Text() + " ";
    EXPECT_EQ(texts, "50 12.5k 0 ");
    const Color no = LabelOf(widgets[0])->Color();
    const Color yes = LabelOf(widgets[2])->Color();
    EXPECT_NE(no, yes);
    // 40 + 10 covers the price of 50, but the widget doesn't follow the store: its colour stays
    // until Refresh.
    store.AddResource(Game.Wood, 10);
    EXPECT_EQ(LabelOf(widgets[0])->Color(), no);
    widgets[0]->Refresh();
    EXPECT_EQ(LabelOf(widgets[0])->Color(), yes);
}

struct Sentence final : LocalizationTextFormatToLocalizationText {
    void SetupText(const Ref<Label>& label) override {
        std::string text = "ends in";
        for (const auto& part : AdditionalFormatObjectsToText) text += " " + part->TextToField;
        label->SetText(text);
    }
};
struct Waiting final : LocalizationTextSetter {
    void SetupText(const Ref<Label>& label) override { label->SetText("wait"); }
};
struct StillTime final : Object, IServerTimeService {
    DateTime CurrentInterpolatedServerTime() const override { return *DateTime::Parse("2031-04-05"); }
    IReactiveField<bool>& IsInitialized() override { return Valid; }
    IReactiveField<bool>& IsTimerValid() override { return Valid; }
    IReactiveField<DateTime>& OnServerTimeUpdated() override { return Updated; }
    Task<DateTime> UpdateServerTime() override { return Task<DateTime>::Done(CurrentInterpolatedServerTime()); }
    void Initialize() override {}
    void SwitchToLocal() override {}
    void SwitchToServer() override {}
    void AddOneHour() override {}
    void AddOneDay() override {}
    void AddOneMinute() override {}
    // Serves as both IsInitialized and IsTimerValid, so one Notify reaches the listeners of
    // either.
    ReactiveField<bool> Valid{true};
    ReactiveField<DateTime> Updated;
};

TEST(CountdownLabels, ShowTheTimeLeftOrThatItIsBeingAskedFor) {
    TestWorld world;
    const auto label = AddElement<Label>("Label");
    const auto view = label->Owner().Add<UIServerTimeTimer>();
    const auto sentence = New<Sentence>();
    Set(*view, "TimerLocalization", *sentence);
    Set(*view, "RefreshingLocalization", *New<Waiting>());
    Set(*view, "Text", *label);
    Json::ReadInto(R"({"LocalizationTimeParam": ["Hours", "Minutes"], "UseTotalHoursWhenNoDays": true})", *view,
                   Json::Mode::Content);

    const auto time = New<StillTime>();
    auto countdown = New<ServerTimeTimerWithUpdate>(*time);
    // That is 1 day, 2 hours and 5 minutes. Days aren't among the parameters, so the total of 26
    // hours is shown instead of 2.
    countdown->SetupNewTargetTime(time->CurrentInterpolatedServerTime() + TimeSpan::FromMinutes(26 * 60 + 5));
    view->Initialize(countdown);
    EXPECT_THAT(label->Text(), testing::StartsWith("wait"));
    std::set<std::string> texts;
    for (int i = 0; i < 10; ++i) {
        world.Step(0.1f);
        // Hearing the same again must not begin the dots anew, or the set couldn't gather all four
        // texts.
        time->Valid.Notify(false);
        texts.insert(label->Text());
    }
    EXPECT_EQ(texts.size(), 4u) << "the dots";
    time->Valid.Notify(true);
    world.Step(0.5f);
    EXPECT_EQ(label->Text(), "ends in <size=100%>26<size=80%> <size=100%>5<size=80%>");

    // The sentence outlives the view, so the view has to take its parts out again when it goes.
    Destroy(view);
    world.Frame();
    EXPECT_TRUE(sentence->AdditionalFormatObjectsToText.empty());
}

}  // namespace
}  // namespace game
