#pragma once

#include "engine/events/Event.h"

namespace engine {

struct ValueType;

/// One line of a page: a described field, a property or an operation of the page's object.
class DebugLine {
public:
    enum class Kind { Value, ReadOnly, Button };

    DebugLine(Ref<Object> object, std::string name, Kind kind, const ValueType* type)
        : _object(std::move(object)), _name(std::move(name)), _kind(kind), _type(type) {}

    const std::string& Name() const { return _name; }
    Kind LineKind() const { return _kind; }
    /// Null for buttons.
    const ValueType* Type() const { return _type; }

    /// The value as a short text: numbers, texts, True and False, names of enumerations.
    std::string Text() const;
    /// Takes effect at once, through the setter if there is one. False, and nothing changes, for a text that doesn't
    /// fit.
    bool SetText(std::string_view text) const;
    /// An exception is logged, and the panel stays.
    void Press() const;

private:
    Ref<Object> _object;
    std::string _name;
    Kind _kind;
    const ValueType* _type;
};

struct DebugPage {
    Ref<Object> Options;
    std::string Category;
    std::vector<DebugLine> Lines;
};

/// Objects whose values developers change, and whose operations they call, in the running game. What a page shows comes
/// from the type's description: fields and properties, then operations without arguments. The interface draws it.
class DebugPanel {
public:
    /// Brings the panel's view into being, for the whole run.
    static void Initialize();
    static bool IsInitialized();
    /// Pages of one category stand together; without one it is called like the type. Adding twice shows one page.
    static void Add(const Ref<Object>& options, std::string category = {});
    static void Remove(const Ref<Object>& options);
    /// Tells an open panel to read that value again.
    static void ValueChanged(const Ref<Object>& options, std::string_view name);

    static void Show();
    static void Hide();
    static bool IsShown();
    static void SetScale(float scale);
    static float Scale();

    /// In the order added, categories together; pages of dead objects have disappeared.
    static std::vector<DebugPage> Pages();
    /// Something to draw anew: shown, hidden, pages, values.
    static Event<> OnChanged;
    static void Reset();
};

}  // namespace engine
