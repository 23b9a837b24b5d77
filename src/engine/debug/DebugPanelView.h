#pragma once

#include "engine/data/Reflect.h"
#include "engine/debug/DebugPanel.h"
#include "engine/objects/Component.h"

namespace engine {

class Button;
class InputField;
class Label;

/// One line of the panel: a value to edit, a choice to step through, or a button.
class DebugRow final : public Component {
public:
    void Show(const DebugLine& line);
    /// Reads the value again, unless somebody is typing it.
    void Refresh();

    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(DebugRow)

private:
    /// Bools and enumerations have few values: a click takes the next one.
    bool IsChoice() const;
    void Press();
    void Write(const std::string& text);

    std::optional<DebugLine> _line;
    Ref<Label> _caption;
    Optional<Label> _value;
    Optional<InputField> _field;
    Optional<Button> _button;
};

/// What developers see of the DebugPanel: the pages on the left, the lines of the chosen one on the right. It lies
/// above the whole interface and takes every press while it is open.
class DebugPanelView final : public Component {
public:
    void OnEnable() override;
    void OnDisable() override;

    DECLARE_REFLECTION(DebugPanelView)

private:
    void Refresh();
    void ShowPages(const std::vector<DebugPage>& pages);
    void ShowLines(const DebugPage& page);
    void Choose(int32_t options);
    void Close() { DebugPanel::Hide(); }

    Ref<SceneObject> _window;
    Ref<SceneObject> _pages;
    Ref<SceneObject> _lines;
    Ref<Button> _close;
    Ptr<SceneObject> _pageTemplate;
    Ptr<SceneObject> _valueTemplate;
    Ptr<SceneObject> _buttonTemplate;

    int32_t _chosen = 0;
    std::string _shownPages;
    std::string _shownLines;
};

}  // namespace engine
