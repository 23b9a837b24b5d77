#pragma once

namespace game {

class RaidMapPointMarkerView;
class RaidMapRaidPoint;

/// How a line looks follows from how far the player is with the raids at its two ends.
enum class RaidMapConnectionVisualType {
    CompletedToCompleted,
    CompletedToOpened,
    CompletedToLocked,
    OpenedToLocked,
    LockedToLocked,
    CompletedToOpenedLoot  // dashed
};

struct RaidMapConnection {
    Ref<RaidMapRaidPoint> From;
    Ref<RaidMapRaidPoint> To;
    Ref<RaidMapPointMarkerView> FromMarker;
    Ref<RaidMapPointMarkerView> ToMarker;
    bool HorizontalFirst = false;
};

/// The way from raid to raid, as lines between their markers while both are in sight. What comes in sight draws itself
/// from the beginning of the way onwards; a line to a raid that opens does so at once, and before it opens.
class RaidMapCompletedConnectionsHelper final : public Graphic {
public:
    void SetConnections(const std::vector<RaidMapConnection>& connections);
    /// Each frame, once the markers are in their places.
    void Refresh(float seconds);

    void Draw(Painter& painter) const override;
    DECLARE_REFLECTION(RaidMapCompletedConnectionsHelper, Graphic)

private:
    using Type = RaidMapConnectionVisualType;

    struct Line : RaidMapConnection {
        int Depth = 0;  // lines before it on the way
        std::optional<RaidMapConnectionVisualType> Look;
        ::engine::Color Tint;
        bool IsNew = false;  // leads to a raid that opens just now
        float Drawn = 0;     // 0 to 1
        std::vector<Vector2> Corners;
    };

    static std::optional<Type> LookOf(const Line& line);
    ::engine::Color ColorOf(Type look) const;
    /// False while it can't be seen.
    bool Follow(Line& line, float seconds);
    void Route(Line& line) const;
    /// With the rim, or what lies in it.
    void DrawLine(Painter& painter, const Line& line, bool isRim) const;
    void DrawPiece(Painter& painter, const Line& line, Vector2 from, Vector2 to, bool isRim) const;

    Ptr<Sprite> _lineSprite;
    float _lineThickness = 4;
    float _rimThickness = 0;  // on each side, so that a line is seen on any ground
    ::engine::Color _rimColor;
    float _alignThreshold = 8;               // offsets up to this count as none
    float _straightLineAngleThreshold = 15;  // degrees off the level or the upright, up to which a line doesn't bend
    Vector2 _dash{14, 9};                    // and the gap after it
    ::engine::Color _completedToCompletedColor;
    ::engine::Color _completedToOpenedColor;
    ::engine::Color _completedToOpenedLootColor;
    ::engine::Color _completedToLockedColor;
    ::engine::Color _openedToLockedColor;
    ::engine::Color _lockedToLockedColor;
    float _revealSeconds = 0.1f;  // for each line on the way
    float _unlockSeconds = 0.5f;  // to a raid that opens
    float _transitionSeconds = 0.3f;

    std::vector<Line> _lines;
};

}  // namespace game
