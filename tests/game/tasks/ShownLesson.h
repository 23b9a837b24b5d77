#pragma once

#include "game/guidance/ITutorialProvider.h"

namespace game {

/// What a lesson shows, where the thing that it is about can't be shown.
struct ShownLesson final : Object, ITutorialProvider {
    std::string Hand, Message;
    void ShowTutorial(const std::string& id, bool) override { Hand = id; }
    void HideTutorial(std::string_view) override { Hand.clear(); }
    void ShowMessage(std::string text) override { Message = std::move(text); }
    void HideMessage() override { Message.clear(); }
};

}  // namespace game
