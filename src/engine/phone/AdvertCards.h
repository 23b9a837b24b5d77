#pragma once

#include "engine/data/Reflect.h"
#include "engine/objects/Component.h"
#include "engine/phone/DesktopAdverts.h"

namespace engine {

class Button;
class Label;

/// Stands in for an advert that fills the screen: it names its kind and its place, and waits for a press.
class AdvertCard final : public Component {
public:
    void Show(const AdEvent& advert);
    void OnEnable() override;

    /// Whether it was watched to its end.
    Event<bool> OnClosed;
    DECLARE_REFLECTION(AdvertCard)

private:
    void Close(bool isWatched);

    Ref<Label> _kind;
    Ref<Label> _place;
    Ref<Button> _watched;
    Ref<Button> _close;
};

/// Adverts that can be looked at and pressed, for trials: they are there a moment after they were asked for.
class AdvertCards final : public DesktopAdverts {
public:
    bool CanBeSeen() const override { return true; }
    void Load(AdKind kind, const std::string& unit) override;
    void Show(AdKind kind, const std::string& unit, const std::string& placement) override;

    void CreateBanner(const std::string& unit, Color) override { Load(AdKind::Banner, unit); }
    void ShowBanner() override;
    void HideBanner() override;
    void DestroyBanner() override;

private:
    Ref<SceneObject> _banner;
};

}  // namespace engine
