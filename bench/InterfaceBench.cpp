/*
 * Measures the interface on a panel of 50 rows: rebuilt whole, with one changed label, without a
 * change, and switched off and on. A last benchmark lays out a single word without any panel. Each
 * panel benchmark builds its own Panel before the timed loop. Where a picture is wanted, the
 * change comes first, then the layout, then Picture(), whose size is handed to DoNotOptimize so
 * that the work can't be dropped.
 */
#include "engine/drawing/Texture.h"
#include "engine/interface/Canvas.h"
#include "engine/interface/Font.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/layout/LayoutPass.h"
#include "engine/interface/layout/LinearLayout.h"
#include "engine/time/FrameLoop.h"

#include <benchmark/benchmark.h>

using namespace engine;

namespace {

/// A list of 50 rows with a picture, a name, a price and a button with its caption: 300 elements.
struct Panel {
    // The fields below are initialised before this body runs, so AddRow finds the sprite and the
    // font ready. The layout pass at the end keeps the first layout of the new panel out of the
    // measured rounds.
    Panel() {
        Screen = CreateObject("Panel")->Add<Canvas>();
        List = Add<LinearLayout>(*Screen);
        List->SetDirection(Axis::Y);
        RectOf(*List)->SetSize({800, 5000});
        for (int i = 0; i < 50; ++i) AddRow(i);
        LayoutPass::Run();
    }
    // Runs before the fields are destroyed, so the elements go while the loop, the sprite and the
    // font still exist.
    ~Panel() { DestroyNow(Screen->Owner()); }

    // Makes a child object under the parent's owner. The RectTransform and the parent are set
    // before T is added.
    template <class T>
    static Ref<T> Add(const Component& parent) {
        const Ref<SceneObject> object = CreateObject("Element");
        object->Add<RectTransform>();
        object->SetParent(Ref<SceneObject>(parent.Owner()), KeepWorld::No);
        return object->Add<T>();
    }

    void AddRow(int number) {
        const Ref<LinearLayout> row = Add<LinearLayout>(*List);
        row->SetSpacing(10);
        const Ref<Image> icon = Add<Image>(*row);
        icon->SetSprite(White);
        icon->Owner().Add<LayoutElement>()->SetPreferredWidth(80);
        const Ref<Image> button = Add<Image>(*row);
        button->SetSprite(White);
        // The row stands here twice for the name and the price, the button once for its caption.
        // With the row, the icon and the button that makes 6 elements, 300 for 50 rows. The casts
        // give the list one element type.
        for (const Component* parent : {static_cast<Component*>(row.Get()), static_cast<Component*>(row.Get()),
                                        static_cast<Component*>(button.Get())}) {
            const Ref<Label> label = Add<Label>(*parent);
            label->SetFont(Letters);
            label->SetText("Row " + std::to_string(number));
            Labels.push_back(label);
        }
    }

    Ptr<FrameLoop> Loop = New<FrameLoop>();
    Ptr<Sprite> White = MakeSprite(Texture::White());
    Ptr<Font> Letters = New<Font>();
    Ref<Canvas> Screen;
    Ref<LinearLayout> List;
    std::vector<Ref<Label>> Labels;
};

void RebuildPanel(benchmark::State& state) {
    Panel panel;
    for (auto _ : state) RebuildNow(*RectOf(*panel.List));
}
BENCHMARK(RebuildPanel)->Unit(benchmark::kMicrosecond);

/// One changed counter: laid out anew and drawn anew with the rest of its canvas.
void ChangeLabel(benchmark::State& state) {
    Panel panel;
    int number = 0;
    for (auto _ : state) {
        // The text differs from the last one in each round, and the remainder keeps it at four
        // digits or fewer: after 9999 comes 0.
        panel.Labels[0]->SetText(std::to_string(++number % 10000));
        LayoutPass::Run();
        benchmark::DoNotOptimize(panel.Screen->Picture().Quads.size());
    }
}
BENCHMARK(ChangeLabel)->Unit(benchmark::kMicrosecond);

void FrameWithoutChange(benchmark::State& state) {
    Panel panel;
    // The first picture is made here, so that the loop sees only frames in which nothing has
    // changed.
    panel.Screen->Picture();
    for (auto _ : state) {
        panel.Loop->Frame(0.01);
        benchmark::DoNotOptimize(panel.Screen->Picture().Quads.size());
    }
}
BENCHMARK(FrameWithoutChange)->Unit(benchmark::kMicrosecond);

void OpenPanel(benchmark::State& state) {
    Panel panel;
    for (auto _ : state) {
        // Both switches belong to the measured work. The panel is active again at the end, so each
        // round starts from the same state.
        panel.Screen->Owner().SetActive(false);
        panel.Screen->Owner().SetActive(true);
        LayoutPass::Run();
        benchmark::DoNotOptimize(panel.Screen->Picture().Quads.size());
    }
}
BENCHMARK(OpenPanel)->Unit(benchmark::kMicrosecond);

void LayOutWord(benchmark::State& state) {
    int number = 0;
    for (auto _ : state) {
        // The number goes up in each round, 1/100, 2/100 and so on, so no round asks for the same
        // text as the one before.
        benchmark::DoNotOptimize(
            LayOutText(std::to_string(++number) + "/100", {.Family = "Noto Sans", .Look = {.Size = 36}}));
    }
}
BENCHMARK(LayOutWord)->Unit(benchmark::kMicrosecond);

}  // namespace
