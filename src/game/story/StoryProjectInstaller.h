#pragma once

namespace game {

/// Dialogues, cutscenes and the journal. Films have an installer of their own, since designers place their player.
class StoryProjectInstaller final : public Installer {
public:
    void Install(Container& container) override;
};

}  // namespace game
