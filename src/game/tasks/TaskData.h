#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"
#include "game/Engine.h"

namespace game {

/// A task as designers give it.
class TaskData : public Asset {
public:
    const std::string& Id() const { return _id; }

private:
    std::string _id;

public:
    REFLECT(TaskData, AS(_id, "Id"))
};

}  // namespace game
