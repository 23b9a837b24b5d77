#pragma once

namespace game {

class SquadUnitCard;

/// Asks whom a unit shall replace when all places are taken. Once there is room, it takes that instead.
class SquadReplaceController final : public Component {
public:
    void Construct(SquadService& squad) { _squad = &squad; }

    void OnWake() override;
    void ShowReplaceFrom(const std::string& unitId);
    /// The waiting unit takes that one's place.
    void ReplaceUnit(const std::string& unitId);
    void HideReplace();
    /// At once.
    void FastHide();
    bool IsReplaceOnProgress() const { return _isReplaceOnProgress; }

private:
    Ref<SceneObject> _content;
    Ref<SquadUnitCard> _card;
    bool _isReplaceOnProgress = false;
    std::string _currentReplaceUnitId;
    SquadService* _squad = nullptr;
    Subscriptions _followed;
    DECLARE_REFLECTION(SquadReplaceController)
};

}  // namespace game
