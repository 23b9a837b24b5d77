#pragma once

namespace game {

class IBigNumberFormatter;

/// Icon and number of a resource. It shows what it is told, and tells when the player taps it.
class ResourceCounter : public Component {
public:
    void Construct(IBigNumberFormatter& formatter) { _formatter = &formatter; }

    Event<const Ptr<ResourceData>&> OnClicked;

    void SetResource(const Ptr<ResourceData>& resource);
    const Ptr<ResourceData>& Resource() const { return _resource; }
    void SetNumber(int value);
    int Count() const { return _count; }
    /// Swells once, in windows too.
    void PlayBounceAnimation();

    void OnWake() override;
    DECLARE_REFLECTION(ResourceCounter)

protected:
    Ptr<ResourceData> _resource;

private:
    Ref<Image> _icon;
    Ref<Label> _counter;
    Optional<BaseButton> _button;
    int _count = 0;
    Tween _bounce;
    IBigNumberFormatter* _formatter = nullptr;
};

}  // namespace game
