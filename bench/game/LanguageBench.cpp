// A change of language with 300 labels on the screen may cost 10 ms, up to the finished picture.
#include "engine/interface/Canvas.h"
#include "engine/interface/layout/LayoutPass.h"
#include "game/localization/LocalizationService.h"
#include "support/TestGame.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

// The time covers setting the language, the layout and the quads of the canvas.
void ChangeLanguage(benchmark::State& state) {
    TestGame game;
    game.UseContent();
    const auto table = Assets::Load<LocalizationTable>("Texts");
    std::string labels;
    // The 300 labels share the first 100 texts, three labels to each, so the table must hold at
    // least 100. The comma goes before each label but the first, to keep the JSON valid.
    for (size_t i = 0; i < 300; ++i) {
        labels += std::string(i == 0 ? "" : ",") + R"({ "components": [{ "type": "Label", "Font": "@Fonts/Text" },
            { "type": "LocalizationSelfInitializer", "Localization": "@Texts/)" +
                  table->Texts[i % 100]->Code() + R"(" }] })";
    }
    const auto page = game.Build(R"({ "rect": { "at": "Fill" }, "components": [{ "type": "Canvas" }], "children": [
        { "rect": { "size": [900, 20000] }, "components": [{ "type": "LinearLayout", "Direction": "Y" }], "children": [)" +
                                 labels + "] }] }");
    const auto changeTo = [&](GameLanguage language) {
        Localization::Instance()->SetLanguages(language);
        LayoutPass::Run();
        // Asking for the quads makes the picture part of the measured work, and DoNotOptimize
        // keeps the compiler from dropping the result.
        benchmark::DoNotOptimize(page->Get<Canvas>()->Picture().Quads.size());
    };
    // Each language is shown once untimed, so that first-time work isn't counted. German comes
    // last because the loop begins with Japanese: each iteration is then a real change.
    changeTo(Language::Japanese);
    changeTo(Language::German);
    bool isJapanese = false;
    for (auto _ : state) changeTo((isJapanese = !isJapanese) ? Language::Japanese : Language::German);
}
BENCHMARK(ChangeLanguage)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
