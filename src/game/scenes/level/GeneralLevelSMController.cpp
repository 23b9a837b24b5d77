/*
 * Builds the state machine of a level and starts the level in a fixed order. Init creates the
 * states through a virtual method, so that a derived class can add its own, enters Start, changes
 * the music, prepares a new save and lets the derived class place the hero. IsInited turns true
 * only after all of that.
 */
#include "game/scenes/level/GeneralLevelSMController.h"

#include "game/audio/SoundHandler.h"
#include "game/core/MemoryPressureHelper.h"
#include "game/entities/character/model/PlayerCharacterController.h"
#include "game/publisher/PublisherLink.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/PublisherTuning.h"
#include "game/save/ILevelSaveService.h"

namespace game {

DEFINE_REFLECTION(GeneralLevelSMController, NoBase)

void GeneralLevelSMController::Construct(Ref<PlayerCharacterController> character, ILevelSaveService& levelSave,
                                         Optional<SoundHandler> soundHandler) {
    _character = std::move(character);
    _levelSave = &levelSave;
    _soundHandler = std::move(soundHandler);
}

void GeneralLevelSMController::Init() {
    CreateStateMachine();
    // StartLevelState asks for Process from its own Enter, so the states must all have been added
    // by now.
    SetState(LevelType::Start);
    PublisherSdk::LogGameLoadTime();
    After(PublisherTuning::remoteConfig.Current().ShowBannerDelay, Bind(this, [] { PublisherLink::ShowBanner(); }));
    if (_soundHandler) _soundHandler->MusicController().ChangeBackgroundMusic(Music(), true);
    if (!_levelSave->IsLevelInitialized()) {
        // The first checkpoint of a new level is where the hero stands in the scene. It has to be
        // saved before SetCharacterPosition, which in a derived class may move her to the
        // checkpoint.
        _levelSave->SaveCheckPoint(_character->GetPosition());
        _levelSave->SetAsInitialized();
    }
    SetCharacterPosition();
    _isInited = true;
}

Ptr<BaseLevelState> GeneralLevelSMController::SetState(LevelType type) {
    Log::Info("SetState type " + std::string(NameOf(type)));
    try {
        return StateMachineController::SetState(type);
    } catch (const std::exception& exception) {
        Log::Exception(exception, Ref<Object>(this));
        throw;
    }
}

void GeneralLevelSMController::OnPause(bool isPaused) {
    if (isPaused) MemoryPressureHelper::TryCleanupBeforeAd(*this);
}

void GeneralLevelSMController::CreateStateMachine() {
    // Lose isn't among these, though ProcessLevelState asks for it when the hero's health is over:
    // a level in which she can fall has to add it.
    AddState(LevelType::None, New<NoneLevelState>(*this));
    AddState(LevelType::Start, New<StartLevelState>(*this));
    AddState(LevelType::Process, New<ProcessLevelState>(*this));
}

}  // namespace game
