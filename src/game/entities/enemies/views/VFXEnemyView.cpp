/*
 * Shows and hides pooled particle effects when the model asks for them. Show takes one from the
 * pool and keeps it in its entry; Hide and the end of the subscriptions give it back through
 * Return.
 */
#include "game/entities/enemies/views/VFXEnemyView.h"

#include "engine/objects/Pool.h"

namespace game {

DEFINE_REFLECTION(VFXEnemyView::EffectEntry, NoBase, Effect, Template, AttachPoint)
DEFINE_REFLECTION(VFXEnemyView, NoBase, _effects, _despawnDelay)
REGISTER_TYPE(VFXEnemyView);

void VFXEnemyView::OnSubscribeEvents() {
    subscriptions.Add(Model->OnStartEffectFX, Bind<&VFXEnemyView::Show>(this));
    subscriptions.Add(Model->OnStopEffectFX, Bind<&VFXEnemyView::Hide>(this));
}
void VFXEnemyView::OnUnsubscribeEvents() {
    for (EffectEntry& entry : _effects) Return(entry, 0);
}

void VFXEnemyView::Show(EffectFX effect) {
    for (EffectEntry& entry : _effects) {
        // An entry that already shows its effect is skipped, so a repeated start doesn't take a
        // second one.
        if (entry.Effect != effect || entry.Shown || !entry.Template) continue;
        entry.Shown = Pool::Take(*entry.Template, entry.AttachPoint.Or(Owner()));
        entry.Shown->Play();
    }
}
void VFXEnemyView::Hide(EffectFX effect) {
    for (EffectEntry& entry : _effects) {
        if (entry.Effect == effect || effect == EffectFX::All) Return(entry, _despawnDelay);
    }
}
void VFXEnemyView::Return(EffectEntry& entry, float afterSeconds) {
    // The entry is emptied at once, so the effect can be shown again while the old particles still
    // wait for their delayed return.
    const Ref<ParticleSystem> shown = std::exchange(entry.Shown, {});
    if (!shown) return;
    shown->Stop();
    afterSeconds > 0 ? Pool::Return(Ref<Object>(*shown), afterSeconds) : Pool::Return(Ref<Object>(*shown));
}

}  // namespace game
