/*
 * Shows one file at a time on _image, either a picture decoded by a worker or a clip that the
 * player draws into a texture. Each call of ShowPicture or ShowClip raises _shows, and work that
 * was waiting compares its number and gives up if a newer call has come. A clip takes two steps:
 * it is prepared without a target to learn its size, then played into a texture of that shape.
 * Both ways end in Show, or in Fail, which deletes the file.
 */
#include "game/publisher/promo/PromoScreen.h"

#include "engine/data/Files.h"
#include "engine/drawing/ImageFiles.h"
#include "engine/interface/layout/Fitters.h"
#include "engine/tasks/Worker.h"
#include "engine/video/VideoPlayer.h"

namespace game {

DEFINE_REFLECTION(PromoScreen, NoBase, _image, _fitter, _player)
REGISTER_TYPE(PromoScreen);

namespace {

constexpr int MostPixels = 1920 * 1080;
constexpr int ClipHeight = 540;
constexpr float WidestClip = 4;

}  // namespace

void PromoScreen::OnWake() {
    // Nothing is drawn until Show has a texture for it.
    _image->SetEnabled(false);
    if (!_player) return;
    _player->OnPrepared.Add(Bind<&PromoScreen::HandleClipPrepared>(this));
    _player->OnError.Add(Bind<&PromoScreen::Fail>(this));
}
void PromoScreen::OnDestroy() {
    if (_target) _target->Release();
}

void PromoScreen::ShowPicture(const std::filesystem::path& file) {
    _file = file;
    LoadPicture().Forget();
}
Task<> PromoScreen::LoadPicture() {
    const int show = ++_shows;
    if (_player) _player->Stop();
    // The path is copied, since _file may change while the worker reads.
    const auto picture = co_await Worker::Run([file = _file] { return ReadPicture(file, MostPixels); });
    if (show != _shows) co_return;  // another one was wanted meanwhile
    if (!picture) co_return Fail();
    Show(MakePicture(std::move(*picture)));
}

void PromoScreen::ShowClip(const std::filesystem::path& file, bool isRepeated) {
    // Makes a picture that is still loading drop its result instead of covering the clip.
    ++_shows;
    _file = file;
    _player->Stop();
    // No target marks the first step for HandleClipPrepared.
    _player->SetTarget(nullptr);
    _player->SetLoop(isRepeated);
    _player->SetUrl("file://" + file.string());
    _player->Prepare();
}

// First it tells its size, then it is shown in it.
void PromoScreen::HandleClipPrepared() {
    // With a target the size is known already; preparing again must not start the clip a second
    // time.
    if (_player->Target()) return;
    // A height of 0 would also divide by zero below.
    if (_player->Width() <= 0 || _player->Height() <= 0) return Fail();
    const float ratio = static_cast<float>(_player->Width()) / static_cast<float>(_player->Height());
    // A clip of 1920 by 1080 has a ratio of 1.78 and gets 960 by 540. Ratios are kept between 0.25
    // and 4, so the width stays between 135 and 2160 whatever the file claims.
    const int width = RoundToInt(ClipHeight * std::clamp(ratio, 1 / WidestClip, WidestClip));
    if (_target) _target->Release();
    _target = RenderTexture::Make({.Width = width, .Height = ClipHeight, .Name = "Promotion"});
    _player->Stop();
    _player->SetTarget(_target);
    PlayClip().Forget();
}
Task<> PromoScreen::PlayClip() {
    const int show = _shows;
    co_await NextFrame();  // the player is still telling of its preparation
    if (show != _shows) co_return;
    _player->Play();
    Show(_target);
    if (_player->Loop()) co_return;
    co_await Until([this] { return !_player->IsPlaying(); });
    // The player also stops when something else is shown; then the number differs, and no end is
    // reported.
    if (show == _shows) OnEnded();
}

void PromoScreen::Fail() {
    Files::Delete(_file);
    OnFailed();
}

void PromoScreen::Show(const Ptr<Texture>& texture) {
    _image->SetTexture(texture);
    _image->SetEnabled(true);
    _fitter->SetRatio(static_cast<float>(texture->Width()) / static_cast<float>(texture->Height()));
    OnShown();
}

}  // namespace game
