#pragma once

#include "engine/interface/pointer/PointerEvents.h"
#include "game/raids/map/RaidMapRaidState.h"

namespace game {

class DOAnimation;
class ITutorialRegistry;
class TutorialPointerTarget;

/// Stands on the screen over a place of the planet, and is pressed instead of it. Drags go on to whatever it lies on.
class RaidMapPointMarkerView final : public Component, public IPointerClick {
public:
    static constexpr const char* LessonId = "raid_map_point_tutorial";  // of the one that calls her

    RaidMapPointMarkerView();
    ~RaidMapPointMarkerView() override;
    void Construct(Optional<ITutorialRegistry> tutorials) { _tutorials = tutorials; }

    /// A tap; the planet that was turned by it doesn't count.
    Event<> OnPressed;

    void SetState(RaidMapRaidState state);
    /// The raid's number, or its name; empty for none.
    void SetInfoText(std::string_view text);
    void SetInfoText(Ptr<LocalizationTextSetter> text);
    /// What must be won first; empty for nothing.
    void SetRequirementText(std::string_view text);
    /// So many marks.
    void SetDifficulty(int level);
    /// The present quest leads here: it calls the player, and lessons point at it.
    void SetAttention(bool isWanted);
    /// Once, for who looked for it.
    void PlayAttention();

    /// In the layer of the markers, from its middle.
    void SetPlace(Vector2 place) { RectOf(*this)->SetAnchoredPosition(place); }
    Vector2 Place() const { return RectOf(*this)->AnchoredPosition(); }
    void SetVisible(bool isVisible);
    bool IsVisible() const { return _isVisible; }

    void OnPointerClick(const PointerEvent& event) override;
    DECLARE_REFLECTION(RaidMapPointMarkerView)

private:
    Ref<SceneObject> _animationTarget;  // all that there is to see
    Optional<SceneObject> _lockedLook;
    Optional<SceneObject> _openedLook;
    Optional<SceneObject> _completedLook;
    Ref<Label> _infoText;
    Optional<SceneObject> _infoTarget;  // goes with the text
    Optional<Label> _requirementText;
    Optional<SceneObject> _requirementTarget;
    std::vector<Ref<SceneObject>> _difficultyIndicators;
    Optional<SceneObject> _difficultyTarget;  // there are some
    Optional<SceneObject> _attentionTarget;
    Optional<DOAnimation> _attentionAnimation;

    Ptr<LocalizationTextSetter> _infoSource;  // follows the language
    Ref<ITutorialRegistry> _tutorials;
    Ref<TutorialPointerTarget> _lessonTarget;
    bool _isVisible = false;
    bool _isAttentionDue = false;
};

}  // namespace game
