#pragma once

namespace game {

/// Leads the player's thumb: a hand on what to press, a mask around it, a line that says why.
///
/// What is asked for stays asked for until it is hidden: a panel that opens later is shown as soon as it is there, and
/// nothing lies over what the camera shows her meanwhile.
class ITutorialProvider {
public:
    virtual ~ITutorialProvider() = default;

    /// `isOverwriteExist`: may take the hand and the mask from another tutorial.
    virtual void ShowTutorial(const std::string& id, bool isOverwriteExist) = 0;
    virtual void HideTutorial(std::string_view id) = 0;

    /// The text as it is shown, already translated. Waits while a window covers the game.
    virtual void ShowMessage(std::string messageText) = 0;
    virtual void HideMessage() = 0;

    /// A hand or a line is to be seen.
    virtual bool IsTeaching() const { return false; }
    /// What is asked for now has to wait until the camera is back. For hands that go by themselves after a while.
    virtual bool IsWaitingForCamera() const { return false; }
};

}  // namespace game
