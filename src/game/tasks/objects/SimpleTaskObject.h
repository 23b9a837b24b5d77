#pragma once

#include "game/tasks/TaskObject.h"

namespace game {

/// Any place that tasks lead to, by an id that designers give.
class SimpleTaskObject final : public TaskObject {
public:
    std::string ID() const override { return _id; }

private:
    void Register() override;
    void Unregister() override;
    std::string _id;
    DECLARE_REFLECTION(SimpleTaskObject, TaskObject)
};

}  // namespace game
