/*
 * Reads the calls that designers write into event lists, and runs them when the event happens.
 * Read finds the operation on the actual target, so a wrong name or a superfluous value is
 * reported with the text it stands in. It keeps only the operation's name, and Call looks it up
 * again and compares the value's type before it passes on a bare pointer.
 */
#include "engine/data/EventList.h"

#include "engine/data/JsonReader.h"
#include "engine/data/TypeRegistry.h"
#include "engine/events/Event.h"

namespace engine {

namespace {

std::string Read(void* value, const JsonValue& json, JsonReader& reader) {
    if (!json.IsObject()) return "expected a call: \"target\", \"call\" and perhaps \"value\"";
    EventCall read;
    const JsonValue* constant = nullptr;
    for (const JsonValue& member : json) {
        if (member.Name() == "target") {
            reader.ReadValue(member, ValueTypeOf<Ref<Object>>(), &read.Target);
        } else if (member.Name() == "call") {
            read.Call = member.ToText();
        } else if (member.Name() == "value") {
            // Only remembered here: its type comes from the operation, which is known once target
            // and call are read, and members may stand in any order.
            constant = &member;
        } else {
            reader.AddProblem(member, "unknown field");
        }
    }
    if (!read.Target) return "the target is missing";
    const Operation* operation = TypeRegistry::FindOperation(*read.Target, read.Call);
    if (!operation) return std::string(TypeName(*read.Target)) + " has no operation \"" + read.Call + '"';
    // The negations turn both pointers into bools, so this holds when exactly one of the two is
    // there.
    if (!operation->Argument != !constant) return read.Call + (constant ? " takes no value" : " needs a value");
    if (constant) {
        read.Value = AnyValue(*operation->Argument);
        reader.ReadValue(*constant, *operation->Argument, read.Value.Data());
    }
    *static_cast<EventCall*>(value) = std::move(read);
    return {};
}

void Write(const void*, JsonWriter&) { throw std::logic_error("Event lists stand in content only"); }

void Call(const EventCall& call, Object& target) {
    const Operation* operation = TypeRegistry::FindOperation(target, call.Call);
    // Types are compared by address. Without a value both sides are null, which fits an operation
    // that takes none.
    if (!operation || operation->Argument != call.Value.Type()) {
        throw std::logic_error(std::string(TypeName(target)) + " has no such operation: " + call.Call);
    }
    // Held during the call, because the operation may destroy the target it runs on.
    const detail::Hold hold(LifeOf(target));
    operation->Call(target, call.Value.Data());
}

}  // namespace

const CustomOperations CustomValue<EventCall>::Operations{.Name = "EventCall", .Read = &Read, .Write = &Write};

void Invoke(const EventList& calls) {
    const EventList kept = calls;  // a call may destroy or change the list's owner
    for (const EventCall& call : kept) {
        Object* target = call.Target.Get();
        if (!target) continue;
        try {
            Call(call, *target);
        } catch (...) {
            detail::LogCurrentException(call.Target);
        }
    }
}

}  // namespace engine
