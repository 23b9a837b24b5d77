/*
 * Films the home scene picture by picture, in fixed steps instead of real time. For each film in
 * the list, Shooting prepares a visit, hides what is absent and starts the timeline; its loop then
 * sets the stage, plays one step, renders the camera and hands picture and sound to a FilmWriter.
 * Without a writer it saves stills instead. Pictures and sound advance by the same step, which
 * keeps them together.
 */
#include "FilmWriter.h"
#include "engine/animation/Timeline.h"
#include "engine/audio/AudioOutput.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/drawing/RenderSettings.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/interface/Canvas.h"
#include "game/audio/MusicController.h"
#include "game/audio/SoundHandler.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/home/repairs/RepairableController.h"
#include "game/raids/RaidEnvironmentConfig.h"
#include "game/rendering/lighting/ILightingService.h"
#include "support/Visit.h"

#include <cstdlib>

// `make films` draws the films anew: timelines in the home scene (content/Films/Scenes), seen through their own
// cameras and heard with all that sounds there. FILM=Landing draws only that one; STILLS=/tmp/stills draws each
// tenth picture there, and no film.

namespace game {
namespace {

constexpr int PicturesPerSecond = 30;
constexpr Vector2Int Size{1280, 720};

/// What the home scene shows otherwise than the film tells it.
struct Film {
    std::string Name;
    double Seconds;
    struct Absence {
        std::string Object;
        // In seconds of the film. 100 lies beyond the end of these films, so such an object stays
        // away throughout.
        double Until;
    };
    std::vector<Absence> Absent = {};
    struct Land {
        double From;
        std::string Environment;
    };
    // In order of From, since SetStage applies each one whose time has come and the last one wins.
    std::vector<Land> Lands = {};
    std::string Repaired = {};  // long before
    bool IsHeroLying = false;
};
const std::vector<Film> All{
    {.Name = "Landing", .Seconds = 9, .Absent = {{"Repair_Dropship", 6.7}, {"Hero", 6.7}}, .IsHeroLying = true},
    {.Name = "Flight", .Seconds = 7, .Absent = {{"Repair_Dropship", 100}, {"Hero", 100}}},
    {.Name = "Portal",
     .Seconds = 8,
     .Absent = {{"Hero", 100}},
     .Lands = {{3.2, "Raids/Environments/Verdance"}, {5.7, "Raids/Environments/Rimefall"}},
     .Repaired = "Repair_PortalGenerator"},
};

Ref<SceneObject> Named(std::string_view name) {
    for (const Ref<Transform>& place : FindAll<Transform>()) {
        if (place->Owner().Name() == name) return place->Owner();
    }
    // A wrong name ends the film with an error instead of drawing it without the object.
    throw std::invalid_argument("The home scene has no " + std::string(name));
}

/// One picture after the other, with what sounds meanwhile.
class Shooting {
public:
    /// Without a writer only drafts are made.
    Shooting(const Film& film, FilmWriter* writer) : _film(film), _writer(writer) {}

    void Run() {
        // Declared before the visit and so destroyed after it.
        AudioOutput output(FilmWriter::SoundRate);
        Visit visit({.HasPictures = true, .FramesPerSecond = PicturesPerSecond});
        Prepare(visit);
        // The sound of one picture: 48000 / 30 = 1600 frames.
        std::vector<AudioStream::Frame> sound(FilmWriter::SoundRate / PicturesPerSecond);
        visit.Play(2.0 / PicturesPerSecond);  // the first camera takes its place
        // This first sound isn't written, as no picture goes with it.
        output.Render(sound);
        // Landing has 9 * 30 = 270 pictures.
        const int count = static_cast<int>(_film.Seconds * PicturesPerSecond);
        for (int i = 0; i < count; ++i) {
            // The stage is set for the time that the coming step reaches, so that an object due
            // then is already in that picture.
            SetStage(_timeline->Time() + 1.0 / PicturesPerSecond);
            visit.Play(1.0 / PicturesPerSecond);
            // Drafts still play each step, since the scene depends on it, but render just pictures
            // 0, 10, 20 and so on, three a second.
            if (!_writer && i % 10 != 0) continue;
            _camera->RenderNow();
            const std::vector<std::byte> picture = _camera->Target()->ReadPixels();
            if (!_writer) {
                // Pads to three digits so that the files sort in order: picture 20 gives 1020 and
                // then "020". That holds up to picture 999.
                const std::string number = std::to_string(1000 + i).substr(1);
                WritePng(std::getenv("STILLS") + ("/" + _film.Name) + number + ".png", Size.X, Size.Y, picture);
                continue;
            }
            _writer->AddPicture(picture);
            // Rendered once for each picture written, so the sound track grows by 1600 frames
            // while the picture track grows by one.
            output.Render(sound);
            _writer->AddSound(sound);
        }
    }

private:
    // Brings the scene into the state in which the film begins. The timeline starts last, so that
    // none of its time passes during the preparation.
    void Prepare(Visit& visit) {
        visit.Play(3);
        visit.Get<SoundHandler>().MusicController().MuteMusic();
        for (const Ref<Canvas>& canvas : FindAll<Canvas>()) canvas->SetEnabled(false);
        if (!_film.Repaired.empty()) Named(_film.Repaired)->Get<RepairableController>()->RepairableCheat();
        if (_film.IsHeroLying) visit.Hero().OnWrithingAction();
        for (const Film::Absence& absence : _film.Absent) {
            const Ref<SceneObject> object = Named(absence.Object);
            // Kept in the order of _film.Absent, because SetStage pairs the two by index.
            _absent.push_back(object);
            Show(*object, false);
        }
        _lighting = visit.Get<ILightingService>();
        _camera = Camera::Main();
        // The camera draws into a texture of the film's size, from which Run reads the pixels.
        _camera->SetTarget(RenderTexture::Make({.Width = Size.X, .Height = Size.Y}));
        const Ref<SceneObject> scene =
            Scenes::ActiveContainer().Instantiate(*Assets::Load<SceneObject>("Films/Scenes/" + _film.Name), {});
        // The film's cameras follow each other by hard cuts, without a blend between them. The
        // search includes inactive objects, as a camera may be switched off until its shot.
        CameraBrain::For(*scene->GetBelow<VirtualCamera>(Inactive::Include))->SetDefaultBlend({BlendStyle::Cut, 0});
        _timeline = scene->Get<Timeline>();
        _timeline->Play();
    }

    /// The camera of the game follows the hero, so she is only made too small to be seen.
    static void Show(SceneObject& object, bool isShown) {
        if (object.Get<PlayerCharacterController>()) {
            object.Transform().SetLocalScale(Vector3::One * (isShown ? 1 : 0.0001f));
        } else {
            object.SetActive(isShown);
        }
    }

    void SetStage(double time) {
        for (size_t i = 0; i < _absent.size(); ++i) {
            // From then on this runs again for each picture, which sets the same state once more.
            if (time >= _film.Absent[i].Until) Show(*_absent[i], true);
        }
        for (const Film::Land& land : _film.Lands) {
            // Earlier lands are applied again as well: at second 6 of Portal, Verdance is set
            // first and Rimefall then replaces it.
            if (time < land.From) continue;
            const auto environment = Assets::Load<RaidEnvironmentConfig>(land.Environment);
            RenderSettings& settings = RenderSettings::Current();
            settings.Sky = environment->Sky;
            settings.FogColor = environment->FogColor;
            settings.FogStart = environment->FogStartDistance;
            settings.FogEnd = environment->FogEndDistance;
            _lighting->ApplyPreset(environment->LightPreset);
        }
    }

    // Refers to the caller's film, which has to outlive the shooting.
    const Film& _film;
    // Null for drafts; otherwise owned by the caller, who also finishes it.
    FilmWriter* _writer;
    Ref<ILightingService> _lighting;
    Ref<Camera> _camera;
    std::vector<Ref<SceneObject>> _absent;
    Ref<Timeline> _timeline;
};

TEST(Films, AreDrawnAnew) {
    // Skipped in a usual test run, as it replaces files in the content folder.
    if (!std::getenv("FILMS")) GTEST_SKIP() << "only for make films";
    const char* only = std::getenv("FILM");
    for (const Film& film : All) {
        if (only && film.Name != only) continue;
        SCOPED_TRACE(film.Name);
        if (const char* stills = std::getenv("STILLS")) {
            std::filesystem::create_directories(stills);
            Shooting(film, nullptr).Run();
            continue;
        }
        const std::string file = "build/" + film.Name + ".webm";  // the game may want to show the old one meanwhile
        FilmWriter writer(file, Size, PicturesPerSecond);
        Shooting(film, &writer).Run();
        // Needed before the file is measured and moved: the encoders still hold back frames, and
        // the end of the file is missing until then.
        writer.Finish();
        std::printf("%s: %zu kB\n", file.c_str(), static_cast<size_t>(std::filesystem::file_size(file) / 1000));
        std::filesystem::rename(file, "content/Films/Videos/" + film.Name + ".webm");
    }
}

}  // namespace
}  // namespace game
