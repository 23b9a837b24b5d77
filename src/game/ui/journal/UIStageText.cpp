/*
 * Shows one stage of a chapter as a line: its own description once completed, a text shared by all
 * stages while it is open, and nothing before that. Refresh picks the text and switches the line
 * on or off, and OnEnable brings a line in progress to its colour with a sound.
 */
#include "game/ui/journal/UIStageText.h"

#include "engine/audio/AudioClip.h"
#include "game/audio/SoundHandler.h"
#include "game/localization/LocalizationService.h"
#include "game/story/journal/PlotJournalOpenHandler.h"

namespace game {

DEFINE_REFLECTION(UIStageText, NoBase, _text, _image, _defaultColor, _inProgressColor, _colorTransitionDuration,
                  _writeSound)
REGISTER_TYPE(UIStageText);

void UIStageText::Initialize(const PlotJournalOpenHandler& journal, const StageData& stage) {
    _journal = &journal;
    _stage = &stage;
    Refresh();
}

void UIStageText::Refresh() {
    const bool isWritten = _journal->IsStageCompleted(*_stage);
    // Must be settled before SetActive below, since OnEnable reads it.
    _isInProgress = !isWritten && _journal->IsStageOpen(*_stage);
    _text->SetText(Localization::Text(isWritten ? _stage->Description : _journal->Data().ActiveStageText));
    if (isWritten) {
        // A colour change still running would otherwise paint over the default colour.
        _colorTween.Kill();
        SetColor(_defaultColor);
    }
    Owner().SetActive(isWritten || _isInProgress);
}

void UIStageText::OnEnable() {
    if (!_isInProgress) return;
    _colorTween.Kill();
    _colorTween =
        Tween::Value(_defaultColor, _inProgressColor, _colorTransitionDuration, Bind<&UIStageText::SetColor>(this))
            .SetEase(Ease::InOutSine)
            .SetUnscaled();
    if (_sounds && _writeSound) _sounds->PlayUI(_writeSound);
}

void UIStageText::SetColor(Color color) {
    _text->SetColor(color);
    _image->SetColor(color);
}

}  // namespace game
