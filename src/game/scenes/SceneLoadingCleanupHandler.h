#pragma once

namespace game {

/// Ends all tweens and takes pooled objects back when a scene goes, behind the closed curtain.
class SceneLoadingCleanupHandler final : public Object, public IInitializable, public IDisposable {
public:
    explicit SceneLoadingCleanupHandler(IMessagingService& messaging) : _messaging(messaging) {}
    void Initialize() override;
    void Dispose() override;

private:
    void HandleSceneUnloading();
    IMessagingService& _messaging;
};

}  // namespace game
