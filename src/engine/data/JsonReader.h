#pragma once

#include "engine/data/Json.h"
#include "engine/data/JsonValue.h"
#include "engine/data/Reflect.h"
#include "engine/objects/Object.h"

#include <initializer_list>

namespace engine {

/// Finds what the references of a content file name. The loader of scenes and assets is one.
class IReferenceResolver {
public:
    virtual ~IReferenceResolver() = default;
    /// Sets the field, a Ref or Ptr, to what the text names, such as "#forge/CraftTimerView" or "@Craft/Metal". Answers
    /// what is wrong, nothing if all is well.
    virtual std::string Resolve(std::string_view reference, const ReferenceOperations& type, void* field) = 0;
};

/// Fills records from the values of one document, and goes on after a mistake: a loader reads the whole file and then
/// tells them all. Each value that doesn't fit leaves its field as it was.
class JsonReader {
public:
    JsonReader(const JsonDocument& document, Json::Mode mode, IReferenceResolver* references = nullptr)
        : _document(document), _mode(mode), _references(references) {}

    /// False if the value doesn't fit the type. What is wrong within a record or list doesn't count here.
    bool ReadValue(const JsonValue& json, const ValueType& type, void* value);
    /// Leaves the call of Loaded to the caller, who may set more; records within this one had theirs.
    void ReadFields(const JsonValue& json, const TypeDescription& type, void* record);
    /// The same for a registered Object. Passes over the members that the caller reads itself.
    void ReadFields(const JsonValue& json, Object& object, std::initializer_list<std::string_view> known = {"type"});

    /// For what a loader finds wrong itself.
    void AddProblem(const JsonValue& place, std::string text);
    bool HasProblems() const { return _problemCount > 0; }
    /// One line for each, with line, path and value. Player and remote data keep only the first one: a hostile text may
    /// have millions.
    std::vector<std::string> Problems() const;
    size_t ProblemCount() const { return _problemCount; }

private:
    void ReadNull(const ValueType& type, void* value);
    bool ReadEnum(const JsonValue& json, const ValueType& type, void* value);
    bool ReadList(const JsonValue& json, const ValueType& type, void* list);
    bool ReadOptional(const JsonValue& json, const ValueType& type, void* optional);
    bool ReadMap(const JsonValue& json, const ValueType& type, void* map);
    bool ReadReference(const JsonValue& json, const ValueType& type, void* reference);
    bool ReadInlineObject(const JsonValue& json, const ValueType& type, void* reference);
    void ReadMembers(const JsonValue& json, const TypeDescription& type, void* record,
                     std::initializer_list<std::string_view> known);
    bool IsFine(const JsonValue& json, std::string complaint);
    bool Refuse(const JsonValue& json, std::string_view expected);

    struct Problem {
        const JsonValue* Place;
        std::string Text;
    };

    const JsonDocument& _document;
    Json::Mode _mode;
    IReferenceResolver* _references;
    std::vector<Problem> _problems;
    size_t _problemCount = 0;
};

}  // namespace engine
