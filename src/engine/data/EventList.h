#pragma once

#include "engine/data/AnyValue.h"
#include "engine/data/Reflect.h"

namespace engine {

/// One line of an event list: { "target": "#bridge", "call": "SetActive", "value": true }. The operation must be
/// CALLABLE; its constant, if it takes one, may be anything that a field can be.
struct EventCall {
    Ref<Object> Target;
    std::string Call;
    AnyValue Value;
    REFLECT(EventCall, Target, Call, Value)
};

template <>
struct CustomValue<EventCall> {
    static const CustomOperations Operations;
};

/// What designers let happen on an event, a field of components like others.
using EventList = std::vector<EventCall>;

/// In order. An entry whose target is missing is skipped; one that fails is logged, and the rest runs.
void Invoke(const EventList& calls);

}  // namespace engine
