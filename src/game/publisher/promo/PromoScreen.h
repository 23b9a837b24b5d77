#pragma once

namespace engine {
class AspectFitter;
class RawImage;
class RenderTexture;
class VideoPlayer;
}  // namespace engine

namespace game {

/// Shows a picture or a clip of another game, as large as its place allows. Both are read beside the game; clips are
/// silent. A file that can't be shown is deleted, so that it is fetched anew: it may be a network's login page.
class PromoScreen final : public Component {
public:
    void ShowPicture(const std::filesystem::path& file);
    void ShowClip(const std::filesystem::path& file, bool isRepeated = true);

    Event<> OnShown;
    /// It isn't what it should be.
    Event<> OnFailed;
    /// Of a clip that isn't repeated.
    Event<> OnEnded;

    void OnWake() override;
    void OnDestroy() override;
    DECLARE_REFLECTION(PromoScreen)

private:
    Task<> LoadPicture();
    Task<> PlayClip();
    void HandleClipPrepared();
    void Show(const Ptr<Texture>& texture);
    void Fail();

    Ref<RawImage> _image;
    Ref<AspectFitter> _fitter;
    Optional<VideoPlayer> _player;  // none: only pictures

    std::filesystem::path _file;
    Ptr<RenderTexture> _target;  // of the clip
    int _shows = 0;
};

}  // namespace game
