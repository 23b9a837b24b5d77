#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/RenderTexture.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "support/Visit.h"

#include <cstdlib>

// The cards of the crew show their figures. `make portraits` draws them anew after a figure has changed.

namespace game {
namespace {

constexpr int Side = 256;
constexpr int Finer = 2;  // drawn at twice the size, for smooth edges

using Pixels = std::vector<std::byte>;

/// Head and shoulders of whoever stands there, before that colour.
Pixels Draw(Camera& camera, float brightness) {
    camera.SetBackground({brightness, brightness, brightness, 1});
    camera.RenderNow();
    return camera.Target()->ReadPixels();
}

/// What is as bright before black as before white is solid, and the rest shows through.
Pixels CutOut(const Pixels& onBlack, const Pixels& onWhite) {
    const auto value = [](const Pixels& from, size_t i) { return std::to_integer<int>(from[i]); };
    const float empty = static_cast<float>(value(onWhite, 0) - value(onBlack, 0));
    Pixels picture(static_cast<size_t>(Side) * Side * 4);
    for (int y = 0; y < Side; ++y) {
        for (int x = 0; x < Side; ++x) {
            float sum[3] = {}, cover = 0;
            for (int part = 0; part < Finer * Finer; ++part) {
                const size_t from = 4 * (static_cast<size_t>(y * Finer + part / Finer) * Side * Finer +
                                         static_cast<size_t>(x * Finer + part % Finer));
                const float through = static_cast<float>(value(onWhite, from + 1) - value(onBlack, from + 1)) / empty;
                cover += 1 - std::clamp(through, 0.f, 1.f);
                for (size_t channel = 0; channel < 3; ++channel) {
                    sum[channel] += static_cast<float>(value(onBlack, from + channel));
                }
            }
            const size_t to = 4 * (static_cast<size_t>(y) * Side + static_cast<size_t>(x));
            for (size_t channel = 0; channel < 3 && cover > 0.01f; ++channel) {
                picture[to + channel] = static_cast<std::byte>(std::min(255.f, std::round(sum[channel] / cover)));
            }
            picture[to + 3] = static_cast<std::byte>(std::round(cover / (Finer * Finer) * 255));
        }
    }
    return picture;
}

/// 0..255, on the average.
double Difference(const Pixels& a, const Pixels& b) {
    if (a.size() != b.size()) return 255;
    double sum = 0;
    for (size_t i = 0; i < a.size(); i += 4) {
        const int coverA = std::to_integer<int>(a[i + 3]), coverB = std::to_integer<int>(b[i + 3]);
        for (size_t channel = 0; channel < 3; ++channel) {
            sum += std::abs(std::to_integer<int>(a[i + channel]) * coverA -
                            std::to_integer<int>(b[i + channel]) * coverB) /
                   255.0;
        }
    }
    return sum / (static_cast<double>(a.size()) * 0.75);
}

TEST(Portraits, ShowTheCrewAsItIs) {
    const bool isDrawnAnew = std::getenv("PORTRAITS") != nullptr;
    Visit visit({.HasPictures = true});
    const Vector3 studio{0, 300, 0};
    const Ref<Camera> camera = CreateObject("Studio")->Add<Camera>();
    camera->SetEnabled(false);
    camera->SetClear(ClearMode::SolidColor);
    camera->SetAllowHdr(false);
    camera->SetFieldOfView(12);
    camera->SetNearClip(1);
    camera->SetFarClip(20);
    camera->SetTarget(RenderTexture::Make({.Width = Side * Finer, .Height = Side * Finer}));

    for (const UnitSquadData* unit : visit.Get<SquadService>().GetAllUnitData()) {
        SCOPED_TRACE(unit->Id);
        ASSERT_TRUE(unit->VisualPrefab);
        const Ref<SceneObject> figure = Scenes::ActiveContainer().Instantiate(
            *unit->VisualPrefab, {.Position = studio, .Rotation = Euler(0, 160, 0)});
        const Vector3 head = figure->FindBelow("Head")->Transform().Position();
        constexpr float Height = 1.36f;  // from the chest to the tip of the highest hat
        const float away = Height / 2 / std::tan(6 * static_cast<float>(M_PI) / 180);
        camera->Owner().Transform().SetPosition(head + Vector3{0, 0.2f, -away});
        visit.Play(0.05);
        const Pixels picture = CutOut(Draw(*camera, 0), Draw(*camera, 1));
        const std::string file = "content/Units/Portraits/" + unit->Id + ".png";
        if (isDrawnAnew) {
            EXPECT_TRUE(WritePng(file, Side, Side, picture));
        } else {
            ASSERT_TRUE(unit->CardSprite);
            EXPECT_LT(Difference(unit->CardSprite->Texture()->ReadPixels(), picture), 4)
                << "the figure has changed: make portraits";
        }
        DestroyNow(*figure);
    }
}

}  // namespace
}  // namespace game
