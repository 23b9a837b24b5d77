/*
 * Draws the debug pages and passes clicks and typed text back to their lines. Each OnChanged leads
 * to Refresh, which switches and scales the window, fetches new pages and shows the chosen one. An
 * edit in a row goes through DebugLine, which raises OnChanged and so comes back here as another
 * Refresh. Entries and rows are rebuilt only when a key of ids and names differs from the last
 * one; otherwise the rows just read their values again.
 */
#include "engine/debug/DebugPanelView.h"

#include "engine/data/TypeRegistry.h"
#include "engine/interface/controls/Button.h"
#include "engine/interface/controls/InputField.h"
#include "engine/interface/layout/LayoutElement.h"
#include "engine/interface/text/Label.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"

namespace engine {

DEFINE_REFLECTION(DebugRow, NoBase, _caption, _value, _field, _button)
REGISTER_TYPE(DebugRow);
DEFINE_REFLECTION(DebugPanelView, NoBase, _window, _pages, _lines, _close, _pageTemplate, _valueTemplate,
                  _buttonTemplate)
REGISTER_TYPE(DebugPanelView);

namespace {

constexpr float RowHeight = 64;
constexpr float LineHeight = 38;

}  // namespace

// Lines

void DebugRow::Show(const DebugLine& line) {
    _line = line;
    _caption->SetText(line.Name());
    Refresh();
}

bool DebugRow::IsChoice() const {
    return _line && _line->LineKind() == DebugLine::Kind::Value &&
           (_line->Type()->Kind == ValueKind::Bool || _line->Type()->Kind == ValueKind::Enum);
}

void DebugRow::Refresh() {
    // There is no line before the first Show.
    if (!_line) return;
    if (_value) {
        _value->SetText(_line->Text());
        // Each line break adds a line's height to the row: a value with two breaks gets 64 + 2 *
        // 38 = 140.
        const auto breaks = static_cast<float>(std::ranges::count(_value->Text(), '\n'));
        Owner().Get<LayoutElement>()->SetPreferredHeight(RowHeight + breaks * LineHeight);
    }
    // While the field has focus, its text belongs to whoever is typing: each key may write the
    // value and bring a refresh, which would otherwise replace a half-typed number.
    if (_field && !_field->HasFocus()) _field->SetText(_line->Text());
}

void DebugRow::OnEnable() {
    if (_button) _button->OnClick.Add(Bind<&DebugRow::Press>(this));
    if (_field) _field->OnChanged.Add(Bind<&DebugRow::Write>(this));
}
void DebugRow::OnDisable() {
    if (_button) _button->OnClick.Remove(Bind<&DebugRow::Press>(this));
    if (_field) _field->OnChanged.Remove(Bind<&DebugRow::Write>(this));
}

void DebugRow::Press() {
    if (!_line) return;
    // Read-only lines come here as well, and DebugLine::Press ignores them.
    if (!IsChoice()) return _line->Press();
    std::vector<std::string> values{"False", "True"};
    if (_line->Type()->Kind == ValueKind::Enum) {
        values.clear();
        for (const EnumEntry& entry : _line->Type()->Enumeration()->Entries) values.emplace_back(entry.Name);
    }
    // Steps to the next name and wraps from the last to the first: True gives False. A value that
    // matches no name also goes to the first.
    const auto current = std::ranges::find(values, _line->Text());
    _line->SetText(current == values.end() || current + 1 == values.end() ? values.front() : *(current + 1));
}

void DebugRow::Write(const std::string& text) {
    if (_line) _line->SetText(text);
}

// The panel

void DebugPanelView::OnEnable() {
    DebugPanel::OnChanged.AddUnique(Bind<&DebugPanelView::Refresh>(this));
    _close->OnClick.AddUnique(Bind<&DebugPanelView::Close>(this));
    Refresh();
}
// The event is static and outlives this view, so the handler must go. The one on _close stays, and
// AddUnique keeps it from doubling when the view is enabled again.
void DebugPanelView::OnDisable() { DebugPanel::OnChanged.RemoveAll(Bind<&DebugPanelView::Refresh>(this)); }

void DebugPanelView::Refresh() {
    _window->SetActive(DebugPanel::IsShown());
    if (!DebugPanel::IsShown()) return;
    _window->Transform().SetLocalScale(Vector3::One * DebugPanel::Scale());
    const std::vector<DebugPage> pages = DebugPanel::Pages();
    ShowPages(pages);
    auto chosen = std::ranges::find(pages, _chosen, [](const DebugPage& page) { return page.Options.TargetId(); });
    // The first page stands in when the chosen one is gone or none was chosen yet. _chosen keeps
    // its id, so that page is shown again if it returns.
    if (chosen == pages.end()) chosen = pages.begin();
    // Without pages an empty one is shown, which clears the rows of the last.
    ShowLines(chosen == pages.end() ? DebugPage{} : *chosen);
}

void DebugPanelView::ShowPages(const std::vector<DebugPage>& pages) {
    std::string shown;
    // The space keeps ids apart: 1 and 12 give another key than 11 and 2.
    for (const DebugPage& page : pages) shown += std::to_string(page.Options.TargetId()) + " ";
    if (std::exchange(_shownPages, shown) == shown) return;
    DestroyChildren(*_pages);
    for (const DebugPage& page : pages) {
        const Ref<SceneObject> entry = Instantiate(*_pageTemplate, {.Parent = _pages});
        entry->GetBelow<Label>()->SetText(page.Category);
        // The id is copied because the page is gone by the time of the click.
        entry->GetBelow<Button>()->OnClick.Add(Bind(this, [this, id = page.Options.TargetId()] { Choose(id); }));
    }
}

void DebugPanelView::ShowLines(const DebugPage& page) {
    // Rows are made anew only for other lines, so that nobody loses the field that he is typing in.
    std::string shown = std::to_string(page.Options.TargetId());
    // The key starts with the object's id, so two objects of one type, with the same line names,
    // still get rows of their own.
    for (const DebugLine& line : page.Lines) shown += " " + line.Name();
    if (std::exchange(_shownLines, shown) == shown) {
        for (const Ref<DebugRow>& row : _lines->GetAllBelow<DebugRow>()) row->Refresh();
        return;
    }
    DestroyChildren(*_lines);
    for (const DebugLine& line : page.Lines) {
        // Buttons have no type; Bool stands in and leads to the button template. Choices and
        // read-only lines use that template too, so only typed values get the other one.
        const ValueKind kind = line.Type() ? line.Type()->Kind : ValueKind::Bool;
        const bool isTyped =
            line.LineKind() == DebugLine::Kind::Value && kind != ValueKind::Bool && kind != ValueKind::Enum;
        const Ref<SceneObject> row = Instantiate(isTyped ? *_valueTemplate : *_buttonTemplate, {.Parent = _lines});
        row->Get<DebugRow>()->Show(line);
    }
}

void DebugPanelView::Choose(int32_t options) {
    _chosen = options;
    Refresh();
}

}  // namespace engine
