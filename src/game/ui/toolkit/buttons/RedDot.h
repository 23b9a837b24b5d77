#pragma once

namespace game {

/// Something waits for the player here. A dot is switched by its owner, or sums up others, which may sum up further
/// ones: then it is visible while any of them is. Its direct children are what can be seen.
class RedDot final : public Component {
public:
    /// Visible now.
    bool IsActive() const;
    bool IsGrounded() const { return !_ground || _ground->IsActiveSelf(); }
    bool IsAggregator() const { return !_sources.empty(); }

    // Ignored by a dot that sums up others.
    void Show() { Request(true); }
    void Hide() { Request(false); }

    Event<bool> OnChanged;

    void OnWake() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void Request(bool isVisible);
    void Apply();
    /// All of them down to the last: a change is heard past dots that are disabled.
    template <class Visitor>
    void ForEachBelow(const Visitor& visit) const;

    Optional<SceneObject>
        _ground;  // without it the dot is hidden; its own flag counts, and is looked at with each change
    std::vector<Ref<RedDot>> _sources;
    std::vector<Ref<SceneObject>> _visuals;
    bool _requestedState = false;
    bool _lastVisible = false;

public:
    REFLECT(RedDot, _ground, _sources)
};

}  // namespace game
