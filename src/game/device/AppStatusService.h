#pragma once

#include "game/device/IAppStatusService.h"

namespace game {

class IChangeListener {
public:
    virtual ~IChangeListener() = default;
    virtual void OnFocusChanged(bool hasFocus) = 0;
    virtual void OnPauseChanged(bool pauseStatus) = 0;
};

/// Hears the engine's notices through a component of its own, which survives scene changes.
class BaseAppStatusService : public Object, public IAppStatusService, public IChangeListener, public IDisposable {
public:
    explicit BaseAppStatusService(std::string bridgeName);
    void Dispose() override;
    void OnFocusChanged(bool hasFocus) override;

protected:
    void UpdateAppState();
    bool _isFocus = true;

private:
    Ref<engine::SceneObject> _bridge;
    bool _isAppAtFocus = false;  // as told last
};

/// Where a hidden game is paused.
class MobileAppStatusService final : public BaseAppStatusService {
public:
    MobileAppStatusService() : BaseAppStatusService("MobileAppStatusBridge") {}
    bool IsFocus() const override { return _isFocus && !_isPause; }
    void OnPauseChanged(bool pauseStatus) override;

private:
    bool _isPause = false;
};

/// Where only the focus counts.
class WindowsAppStatusService final : public BaseAppStatusService {
public:
    WindowsAppStatusService() : BaseAppStatusService("WindowsAppStatusBridge") {}
    bool IsFocus() const override { return _isFocus; }
    void OnPauseChanged(bool) override {}
};

/// On the project object.
class AppStatusServiceInstaller final : public InstallerComponent {
public:
    void Install(Container& container) override;
    REFLECT(AppStatusServiceInstaller)
};

}  // namespace game
