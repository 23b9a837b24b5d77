/*
 * Draws figures with transparent surroundings and either writes them as image files or compares
 * them with those the game loads. A figure is placed far from the scene and drawn once on black
 * and once on white; the difference between the two tells how solid each pixel is. One test takes
 * a picture of each crew member, the other poses the hero's face nine times per clip and joins the
 * pictures into a sheet. Both end in the same check, where one environment variable decides
 * between writing and comparing.
 */
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/RenderTexture.h"
#include "game/entities/squad/SquadService.h"
#include "game/entities/squad/UnitSquadData.h"
#include "support/Visit.h"

#include <cstdlib>

// The cards of the crew show their figures, and the display shows the hero's face. `make portraits` draws them anew
// after a figure has changed.

namespace game {
namespace {

constexpr int Finer = 2;  // drawn at twice the size, for smooth edges
// Only the presence of the variable counts, not its value.
const bool IsDrawnAnew = std::getenv("PORTRAITS") != nullptr;

using Pixels = std::vector<std::byte>;

/// Whoever stands there, before that colour.
Pixels Draw(Camera& camera, float brightness) {
    camera.SetBackground({brightness, brightness, brightness, 1});
    // The studio's camera is switched off, so it has to be told to draw, after its background is
    // set and before the pixels are read.
    camera.RenderNow();
    return camera.Target()->ReadPixels();
}

/// What is as bright before black as before white is solid, and the rest shows through.
Pixels CutOut(int side, const Pixels& onBlack, const Pixels& onWhite) {
    const auto value = [](const Pixels& from, size_t i) { return std::to_integer<int>(from[i]); };
    const size_t last = onWhite.size() - 4;  // nobody reaches up to that corner
    // How far an empty pixel differs between the two pictures is the measure for all others. A
    // figure that covered this corner would bring it down to 0, by which the loop then divides.
    const float empty = static_cast<float>(value(onWhite, last) - value(onBlack, last));
    Pixels picture(static_cast<size_t>(side) * side * 4);
    for (int y = 0; y < side; ++y) {
        for (int x = 0; x < side; ++x) {
            float sum[3] = {}, cover = 0;
            for (int part = 0; part < Finer * Finer; ++part) {
                // The parts run through a block of two by two: part 3 is its second row and second
                // column. With side 128, x 5 and y 2 it lies in row 5 and column 11, at byte 4 *
                // (5 * 256 + 11) = 5164.
                const size_t from = 4 * (static_cast<size_t>(y * Finer + part / Finer) * side * Finer +
                                         static_cast<size_t>(x * Finer + part % Finer));
                // Green alone stands for all channels, as both backgrounds are grey. With empty at
                // 255, a pixel of 100 on black and 151 on white lets 51 / 255 = 0.2 through and
                // covers 0.8.
                const float through = static_cast<float>(value(onWhite, from + 1) - value(onBlack, from + 1)) / empty;
                cover += 1 - std::clamp(through, 0.f, 1.f);
                for (size_t channel = 0; channel < 3; ++channel) {
                    // On black the background adds nothing, so this is the figure's colour already
                    // weighted by its cover.
                    sum[channel] += static_cast<float>(value(onBlack, from + channel));
                }
            }
            const size_t to = 4 * (static_cast<size_t>(y) * side + static_cast<size_t>(x));
            for (size_t channel = 0; channel < 3 && cover > 0.01f; ++channel) {
                // Dividing by the cover takes that weight out again. Two solid samples of 200
                // beside two empty ones give 400 / 2 = 200, with an alpha of 128. Without cover
                // the colour stays 0 and nothing is divided by zero; the limit keeps the value
                // within a byte.
                picture[to + channel] = static_cast<std::byte>(std::min(255.f, std::round(sum[channel] / cover)));
            }
            picture[to + 3] = static_cast<std::byte>(std::round(cover / (Finer * Finer) * 255));
        }
    }
    return picture;
}

/// 0..255, on the average.
double Difference(const Pixels& a, const Pixels& b) {
    // Pictures of different sizes count as wholly different.
    if (a.size() != b.size()) return 255;
    double sum = 0;
    for (size_t i = 0; i < a.size(); i += 4) {
        const int coverA = std::to_integer<int>(a[i + 3]), coverB = std::to_integer<int>(b[i + 3]);
        for (size_t channel = 0; channel < 3; ++channel) {
            // Colours are weighted by their alpha, so what is stored under transparent pixels
            // makes no difference.
            sum += std::abs(std::to_integer<int>(a[i + channel]) * coverA -
                            std::to_integer<int>(b[i + channel]) * coverB) /
                   255.0;
        }
    }
    // Three of four bytes are colour, hence the 0.75.
    return sum / (static_cast<double>(a.size()) * 0.75);
}

/// Far above the camp, with nothing around.
class Studio {
public:
    static constexpr Vector3 Place{0, 300, 0};

    explicit Studio(int side) : _side(side), _camera(CreateObject("Studio")->Add<Camera>()) {
        // Switched off so that it draws only when Draw asks for it.
        _camera->SetEnabled(false);
        // The background must be one plain colour, because CutOut reads the cover from it.
        _camera->SetClear(ClearMode::SolidColor);
        _camera->SetAllowHdr(false);
        // Take reckons with half of this angle, 6 degrees, so the two must change together.
        _camera->SetFieldOfView(12);
        _camera->SetNearClip(1);
        _camera->SetFarClip(20);
        _camera->SetTarget(RenderTexture::Make({.Width = side * Finer, .Height = side * Finer}));
    }
    /// So much of what stands around that point, in metres.
    Pixels Take(Vector3 middle, float height) {
        // At this distance the given height just fills the view: 1.36 gives 0.68 / tan(6°), about
        // 6.5, and 0.86 about 4.1. Both lie between the clip distances of 1 and 20.
        const float away = height / 2 / std::tan(6 * DegreesToRadians);
        _camera->Owner().Transform().SetPosition(middle + Vector3{0, 0, -away});
        // The two may be drawn in either order, as each sets its own background first.
        return CutOut(_side, Draw(*_camera, 0), Draw(*_camera, 1));
    }

private:
    int _side;
    Ref<Camera> _camera;
};

/// Writes the picture, or holds it against the one that the game shows.
void Check(const std::string& key, int side, const Pixels& picture) {
    if (IsDrawnAnew) {
        EXPECT_TRUE(WritePng("content/" + key + ".png", side, side, picture));
    } else {
        // Allows for slight differences in drawing: less than 4 of 255 on average.
        EXPECT_LT(Difference(Assets::Load<Sprite>(key)->Texture()->ReadPixels(), picture), 4)
            << "the figure has changed: make portraits";
    }
}

TEST(Portraits, ShowTheCrewAsItIs) {
    constexpr int Side = 256;
    Visit visit({.HasPictures = true});
    Studio studio(Side);
    for (const UnitSquadData* unit : visit.Get<SquadService>().GetAllUnitData()) {
        SCOPED_TRACE(unit->Id);
        ASSERT_TRUE(unit->VisualPrefab);
        const Ref<SceneObject> figure = Scenes::ActiveContainer().Instantiate(
            *unit->VisualPrefab, {.Position = Studio::Place, .Rotation = Euler(0, 160, 0)});
        // Read before a frame is played, so that no movement of the figure shifts the frame of the
        // picture.
        const Vector3 head = figure->FindBelow("Head")->Transform().Position();
        visit.Play(0.05);
        constexpr float Height = 1.36f;  // from the chest to the tip of the highest hat
        // The middle is 0.2 above the head's origin, so the picture reaches from 0.48 below that
        // origin to 0.88 above it.
        Check("Units/Portraits/" + unit->Id, Side, studio.Take(head + Vector3{0, 0.2f, 0}, Height));
        // Gone at once, because the next figure stands on the same spot and would be drawn
        // together with this one.
        DestroyNow(*figure);
    }
}

/// What her face does in one picture.
struct Look {
    // A factor on the height of the eye; Mouth works likewise, and Smile on the mouth's width.
    float Eyes = 1;   // how far they are open
    float Aside = 0;  // where they look, -1..1
    float Brows = 0;  // up, in centimetres
    float Frown = 0;  // degrees
    float Mouth = 0.2f;
    float Smile = 1;  // how wide the mouth is
    Vector3 Turn{};   // of the head
};
using Looks = std::array<Look, 9>;

constexpr Look Calm{};
// Each entry sets only Eyes, the first field, and keeps the calm values for the rest.
constexpr Looks Blinks{{{0.7f}, {0.35f}, {0.12f}, {0.12f}, {0.12f}, {0.3f}, {0.6f}, {0.9f}, Calm}};

/// Nine pictures for each clip, in the order in which they are shown.
std::vector<std::pair<std::string, Looks>> HerClips() {
    Looks idle, moving, talk, blow, pain, around;
    constexpr std::array<float, 9> Words{0.2f, 0.7f, 1, 0.5f, 0.2f, 0.9f, 0.6f, 0.3f, 0.8f};
    constexpr std::array<float, 9> Sides{0.5f, 1, 1, 0.6f, -0.4f, -1, -1, -0.6f, 0};
    for (size_t i = 0; i < idle.size(); ++i) {
        // Divided by nine, so a tenth picture would equal the first and the clip can repeat
        // without a jump.
        const float wave = std::sin(static_cast<float>(i) / 9 * 2 * static_cast<float>(M_PI));
        // Divided by eight, so it falls from 1 in the first picture to exactly 0 in the last; a
        // blow or pain has then worn off.
        const float fading = 1 - static_cast<float>(i) / 8;
        idle[i].Turn = {wave * 1.5f, 0, 0};
        moving[i] = {
            .Eyes = 0.8f, .Brows = 1, .Frown = -6, .Mouth = 0.75f + wave * 0.3f, .Turn = {wave * 5, 0, wave * 2}};
        talk[i] = {.Brows = Words[i] * 1.5f, .Mouth = Words[i], .Smile = 0.9f, .Turn = {-Words[i] * 3, 0, wave * 3}};
        blow[i] = {
            .Eyes = 0.65f, .Brows = -2.5f, .Frown = 16, .Mouth = 0.3f, .Smile = 1.35f, .Turn = {fading * 12, 0, -3}};
        pain[i] = {.Eyes = 0.14f,
                   .Brows = -1.5f,
                   .Frown = -18,
                   .Mouth = 0.5f + fading * 0.6f,
                   .Smile = 1.15f,
                   .Turn = {-fading * 12, 0, fading * 14}};
        around[i] = {.Aside = Sides[i], .Brows = 1, .Turn = {0, -Sides[i] * 22, 0}};
    }
    return {{"Idle", idle},     {"LootHit", blow}, {"Damaged", pain}, {"IdleAction", around},
            {"Moving", moving}, {"Talk", talk},    {"Blink", Blinks}};
}

// Sets every part to a full value and adds nothing to what was there, so no look leaves a trace in
// the next.
void Wear(SceneObject& face, const Look& look) {
    face.Transform().SetLocalRotation(Euler(look.Turn));
    for (const float side : {-1.f, 1.f}) {
        const std::string end = side < 0 ? ".L" : ".R";
        Transform& eye = face.FindBelow("Eye" + end)->Transform();
        eye.SetLocalScale({1, look.Eyes, 1});
        eye.SetLocalPosition({side * 0.115f + look.Aside * 0.02f, 0.25f, 0.245f});
        Transform& brow = face.FindBelow("Brow" + end)->Transform();
        brow.SetLocalPosition({side * 0.115f, 0.345f + look.Brows * 0.01f, 0.25f});
        // Mirrored for the two sides: a frown of 16 turns the left brow by -16 and the right one
        // by 16.
        brow.SetLocalRotation(Euler(0, 0, side * look.Frown));
    }
    face.FindBelow("Mouth")->Transform().SetLocalScale({look.Smile, look.Mouth, 1});
}

TEST(Portraits, ShowTheHeroInEachMood) {
    constexpr int Side = 128;
    constexpr int Columns = 3;
    Visit visit({.HasPictures = true, .HasTestScenes = true});
    Studio studio(Side);
    const Ref<SceneObject> figure = Scenes::ActiveContainer().Instantiate(
        *Assets::Load<SceneObject>("Figures/Juno"), {.Position = Studio::Place, .Rotation = Euler(0, 165, 0)});
    const Ref<SceneObject> head = figure->FindBelow("Head");
    // Only the drawing of the head is switched off, not the object, since the face hangs below it
    // and must stay visible.
    head->Get<MeshRenderer>()->SetEnabled(false);
    for (const char* arm : {"Arm.L", "Arm.R"}) figure->FindBelow(arm)->SetActive(false);  // so she ends round
    const Ref<SceneObject> face = Instantiate(*Assets::Load<SceneObject>("Portrait/Face"), {.Parent = head});
    visit.Play(0.05);
    const Vector3 middle = head->Transform().Position() + Vector3{0, 0.29f, 0};
    for (const auto& [clip, looks] : HerClips()) {
        SCOPED_TRACE(clip);
        Pixels sheet(static_cast<size_t>(Side) * Side * looks.size() * 4);
        for (size_t i = 0; i < looks.size(); ++i) {
            // No frame has to be played between looks, as the studio draws on demand.
            Wear(*face, looks[i]);
            const Pixels picture = studio.Take(middle, 0.86f);
            constexpr size_t Row = static_cast<size_t>(Side) * 4;
            for (size_t y = 0; y < Side; ++y) {
                // The first one is top left, and pixels begin at the bottom.
                const size_t to = ((Columns - 1 - i / Columns) * Side + y) * Columns + i % Columns;
                std::copy_n(picture.begin() + static_cast<ptrdiff_t>(y * Row), Row,
                            sheet.begin() + static_cast<ptrdiff_t>(to * Row));
            }
        }
        Check("UI/Portrait/Sheets/" + clip, Side * Columns, sheet);
    }
}

}  // namespace
}  // namespace game
