#pragma once

#include "engine/objects/Object.h"
#include "engine/phone/IAdverts.h"

namespace engine {

/// There is nothing to watch on a desktop: showing a rewarded advert gives its reward, so that everything that adverts
/// give can be had. Interstitials and banners are never ready and send nothing.
class DesktopAdverts final : public Object, public IAdverts {
public:
    void Start() override;
    bool IsStarted() const override { return _isStarted; }
    std::vector<AdNetwork> Networks() const override { return {}; }
    void OpenDebugger() override {}
    void SetVerbose(bool) override {}

    void Load(AdKind kind, const std::string& unit) override;
    bool IsReady(AdKind kind, const std::string& unit) const override;
    void Show(AdKind kind, const std::string& unit, const std::string& placement) override;

    void CreateBanner(const std::string&, Color) override {}
    void ShowBanner() override {}
    void HideBanner() override {}
    void DestroyBanner() override {}
    void SetBannerBackground(Color) override {}
    void SetBannerRefresh(bool) override {}

    bool NeedsConsent() const override { return false; }
    void ShowConsent(Delegate<void()> whenDone) override;
    void SetConsent(bool) override {}

private:
    /// In the next frame.
    void Send(std::vector<AdStep> steps, const std::string& unit, const std::string& placement = {});

    bool _isStarted = false;
    std::set<std::string> _loaded;  // rewarded units
};

}  // namespace engine
