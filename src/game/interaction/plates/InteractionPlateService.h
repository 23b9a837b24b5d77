#pragma once

#include "game/interaction/plates/IInteractionPlateService.h"
#include "game/interaction/plates/InteractionPlateView.h"
#include "game/interaction/plates/PlatePlacement.h"
#include "game/ui/toolkit/ScreenUIPositioner.h"

namespace game {

/// Places all plates once a frame, as long as there are any. Binds itself for its scene.
class InteractionPlateService final : public InstallerComponent, public IInteractionPlateService {
public:
    void Install(Container& container) override;

    void ShowOrUpdatePrice(std::string_view ownerId, const Ref<Transform>& anchor, int amount, const Ptr<Sprite>& icon,
                           bool isAffordable) override;
    void ShowOrUpdateIcon(std::string_view ownerId, const Ref<Transform>& anchor, const Ptr<Sprite>& icon) override;
    void ShowOrUpdateOffScreenEnemy(std::string_view ownerId, const Ref<Transform>& anchor, const Ptr<Sprite>& icon,
                                    bool isAttackActive) override;
    void SetSuppressed(std::string_view ownerId, bool isSuppressed) override;
    void Hide(std::string_view ownerId) override;

private:
    enum class Kind { Price, Icon, OffScreenEnemy };
    struct Content {
        Ptr<Sprite> Icon;
        int Amount = 0;
        bool IsActive = false;  // affordable, or attacking
        bool operator==(const Content&) const = default;
    };
    struct Plate {
        Kind What = Kind::Icon;
        Ref<InteractionPlateView> View;
        Ref<Transform> Anchor;
        Content Shown;
        int Shift = 0;  // along the edge, so that several markers stand beside each other
        bool IsSuppressed = false;
    };

    void ShowOrUpdate(std::string_view ownerId, Kind kind, const Ref<Transform>& anchor, const Content& content);
    void PlaceAll();
    void Place(const Camera& camera, const Plate& plate);
    /// Of an enemy any of whom is on the screen: he needs no marker, and one beside him would cover him.
    std::optional<Vector2> SeenPlace(const Camera& camera, const Plate& plate) const;
    /// A crowd on one side gets one marker: a row of them would cover those who are here already.
    bool TakeRoom(const InteractionPlateView& marker, Vector2 place);

    Ref<RectTransform> _root;
    Ptr<InteractionPlateView> _pricePlate;
    Ptr<InteractionPlateView> _iconPlate;
    Ptr<InteractionPlateView> _enemyPlate;
    Vector3 _worldOffset{0, 2.2f, 0};  // from the anchor to where the plate points
    float _nearDistance = 1.2f;        // a plate so near to the camera would cover everything
    float _margin = 0.08f;             // share of the screen around it in which plates are still shown
    float _topRow = 0;                 // as high as the counters at the upper edge: plates would show between them
    EdgeInsets _edgeInsets;
    float _sideSpacing = 28;

    std::map<std::string, Plate, std::less<>> _plates;
    int _markers = 0;
    std::vector<Vector2> _takenPlaces;  // by markers of this frame
    ScreenUIPositioner _positioner;

public:
    DECLARE_REFLECTION(InteractionPlateService)
};

}  // namespace game
