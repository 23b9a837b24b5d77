#pragma once

#include "engine/objects/Object.h"
#include "engine/phone/IAdverts.h"

namespace engine {

/// There is nothing to watch on a desktop: showing a rewarded advert gives its reward, so that everything that adverts
/// give can be had. Interstitials and banners are never ready and send nothing.
class DesktopAdverts : public Object, public IAdverts {
public:
    void Start() override;
    bool IsStarted() const override { return _isStarted; }
    bool CanBeSeen() const override { return false; }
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

protected:
    /// What they say of one advert, in the next frame.
    void Send(std::vector<AdStep> steps, AdEvent advert);
    /// False when there is none.
    bool Take(AdKind kind, const std::string& unit) { return _loaded.erase({kind, unit}) > 0; }

private:
    bool _isStarted = false;
    std::set<std::pair<AdKind, std::string>> _loaded;
};

/// No advert is ever loaded, as without a network.
class FailingAdverts final : public DesktopAdverts {
public:
    bool CanBeSeen() const override { return true; }
    void Load(AdKind kind, const std::string& unit) override;
    void CreateBanner(const std::string& unit, Color) override { Load(AdKind::Banner, unit); }
};

}  // namespace engine
