#pragma once

namespace engine {
class AspectFitter;
class RawImage;
class RenderTexture;
class VideoPlayer;
}  // namespace engine

namespace game {

/// Shows a picture or a clip of another game, as large as its place allows. Both are read beside the game; clips are
/// silent.
class PromoScreen final : public Component {
public:
    void ShowPicture(std::filesystem::path file) { LoadPicture(std::move(file)).Forget(); }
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
    Task<> LoadPicture(std::filesystem::path file);
    Task<> PlayClip();
    void HandleClipPrepared();
    void Show(const Ptr<Texture>& texture);

    Ref<RawImage> _image;
    Ref<AspectFitter> _fitter;
    Optional<VideoPlayer> _player;  // none: only pictures

    Ptr<RenderTexture> _target;  // of the clip
    int _shows = 0;
};

}  // namespace game
