/*
 * Plays one clip at a time on the targets below its owner. Each frame ClipPlayers::Advance hands
 * the clock's delta to the players at work; a player moves its enabled state on, queues the events
 * on the way, writes the pose and then sends the events. States are made when first asked for and
 * share one layout, so a property that several clips animate has one slot.
 */
#include "engine/animation/ClipPlayer.h"

#include "engine/data/TypeRegistry.h"
#include "engine/objects/PassList.h"
#include "engine/objects/SceneObject.h"
#include "engine/time/Clock.h"

namespace engine {

DEFINE_REFLECTION(ClipPlayer, NoBase, _defaultClip, _clips)
REGISTER_TYPE(ClipPlayer);

namespace {

// Never destroyed, so players that are disabled while the program exits still find the list.
PassList& AtWork() {
    static PassList& players = *new PassList;
    return players;
}

}  // namespace

ClipState* ClipPlayer::StateOf(const Ptr<AnimationClip>& clip) {
    if (!clip) return nullptr;
    const auto known = std::ranges::find_if(_states, [&](const auto& state) { return state->_clip == clip; });
    if (known != _states.end()) return known->get();
    // Held by pointer, so a ClipState that was handed out stays valid when the list grows.
    _states.push_back(std::make_unique<ClipState>(clip));
    _states.back()->_slots = _layout.Add(*clip);
    return _states.back().get();
}

ClipState* ClipPlayer::FirstState() {
    return _defaultClip || _clips.empty() ? StateOf(_defaultClip) : StateOf(_clips.front());
}

ClipState* ClipPlayer::State(std::string_view clip) {
    if (_defaultClip && _defaultClip->Name() == clip) return StateOf(_defaultClip);
    const auto found =
        std::ranges::find_if(_clips, [&](const Ptr<AnimationClip>& own) { return own && own->Name() == clip; });
    return found == _clips.end() ? nullptr : StateOf(*found);
}

ClipState* ClipPlayer::Playing() {
    const auto playing = std::ranges::find_if(_states, [](const auto& state) { return state->Enabled; });
    return playing == _states.end() ? nullptr : playing->get();
}

void ClipPlayer::Play() { Play(FirstState()); }
void ClipPlayer::Play(std::string_view clip) { Play(State(clip)); }

void ClipPlayer::Play(ClipState* state) {
    if (!state) return;
    for (const auto& other : _states) other->Enabled = other.get() == state;
    const float end = state->Speed < 0 ? 0 : state->Length();
    // With length 2 and speed 1 the end is 2: a clip at 2 goes back to 2 - 2 = 0. Backwards the
    // end is 0, and a clip at 0 goes to 2. Anywhere else it keeps its time.
    const bool isOver = state->Speed < 0 ? state->Time <= end : state->Time >= end;
    if (!isOver) return;
    state->Time = state->Length() - end;
    // Lets events exactly at the new starting place count once more.
    state->_isFresh = true;
}

void ClipPlayer::Stop() {
    for (const auto& state : _states) state->Enabled = false;
}

void ClipPlayer::Sample() {
    const ClipState* state = Playing();
    if (!state) return;
    _targets.Find(Owner(), _layout, nullptr);
    for (size_t track = 0; track < state->_slots.size(); ++track) {
        _targets.Write(state->_slots[track], state->_clip->Sample(track, state->Time));
    }
}

void ClipPlayer::Advance(float delta) {
    if (ClipState* state = Playing(); state && state->Speed != 0) {
        const AnimationClip& clip = *state->_clip;
        // The double is more exact than Time, so small steps don't add up rounding errors. If Time
        // is no longer what was left here, somebody set it, and that counts.
        const double from = state->Time == state->_timeThere ? state->_place : state->NormalizedTime();
        // In passes of the clip: delta 0.1 at speed 2 and length 4 gives 0.05.
        const double way = static_cast<double>(delta) * state->Speed / clip.Length();
        // A loop may leave 0 to 1 here, so that the event search sees the whole way; the place is
        // wrapped only afterwards, 1.05 to 0.05 and -0.25 to 0.75.
        const double to = clip.Loop() ? from + way : std::clamp(from + way, 0.0, 1.0);
        _events.Add(state->_clip, from, to, std::exchange(state->_isFresh, false));
        state->_place = clip.Loop() ? to - std::floor(to) : to;
        state->_timeThere = state->Time = static_cast<float>(state->_place * clip.Length());
        Sample();
        const bool isOver = !clip.Loop() && (way < 0 ? to <= 0 : to >= 1);
        // Only after Sample, which needs an enabled state to write the last pose.
        if (isOver) state->Enabled = false;
    }
    // Also when nothing plays, since events may still be waiting for a step.
    _events.Send(*this, Ref<SceneObject>(Owner()));
}

void ClipPlayer::OnEnable() { AtWork().Add(*this, _place); }
void ClipPlayer::OnDisable() {
    AtWork().Remove(_place);
    // Switching off only the component keeps waiting events for later; with the object inactive
    // they are dropped.
    if (!Owner().IsActive()) _events.Clear();
}

void ClipPlayers::Advance() {
    const float delta = Clock::Delta();
    if (delta == 0) return;
    AtWork().ForEach([&](Component& player) { static_cast<ClipPlayer&>(player).Advance(delta); });
}

}  // namespace engine
