/*
 * Binds the services for dialogues, cutscenes and the journal, each as a single instance, so that
 * all who ask for one share its state.
 */
#include "game/story/StoryProjectInstaller.h"

#include "game/story/cutscenes/CutscenesSaveHandler.h"
#include "game/story/dialogues/DialogueAudioService.h"
#include "game/story/dialogues/DialogueService.h"
#include "game/story/dialogues/DialogueTriggers.h"
#include "game/story/journal/PlotJournalService.h"

namespace game {

void StoryProjectInstaller::Install(Container& container) {
    // Interface and class are bound together, so both lead to the same instance.
    container.Bind<IDialogueService, DialogueService>().To<DialogueService>().Single();
    container.Bind<IDialogueAudioService>().To<DialogueAudioService>().Single();
    container.Bind<DialogueTaskTriggerService>().ToSelf().Single();
    container.Bind<ICutscenesSaveHandler>().To<CutscenesSaveHandler>().Single();
    container.Bind<IPlotJournalService, PlotJournalService>().To<PlotJournalService>().Single();
}

}  // namespace game
