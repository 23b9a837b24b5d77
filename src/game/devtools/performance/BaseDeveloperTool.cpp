/*
 * Wires the toggle button to folding the content, then hands over to InitInternal, where a derived
 * tool sets up its own part.
 */
#include "game/devtools/performance/BaseDeveloperTool.h"

#include "engine/interface/controls/Button.h"

namespace game {

DEFINE_REFLECTION(BaseDeveloperTool, NoBase, _content, _canvas, _toggleConsole)

void BaseDeveloperTool::OnStart() {
    _toggleConsole->OnClick.Add(Bind<&BaseDeveloperTool::TogglePanel>(this));
    InitInternal();
}

void BaseDeveloperTool::Show() { _canvas->SetActive(true); }
void BaseDeveloperTool::Hide() { _canvas->SetActive(false); }

void BaseDeveloperTool::TogglePanel() {
    _isOpened = !_isOpened;
    // A tool without content still flips _isOpened.
    if (_content) _content->SetActive(_isOpened);
}

}  // namespace game
