#include "engine/tasks/Wait.h"

namespace engine {
namespace detail {

namespace {
LinkList& AllCoroutines() {
    static LinkList& all = *new LinkList;  // outlives every static object that might still hold a coroutine
    return all;
}

bool isAbandoningAll = false;
}  // namespace

Coroutine::Coroutine() { AllCoroutines().Append(*this); }

Coroutine::Coroutine(Object& owner) : _owner(LifeOf(owner)) {
    AllCoroutines().Append(*this);
    AddReference(_owner);
    ++_owner->Holds;
    if (_owner->IsAlive) Attach(owner);
}

Coroutine::~Coroutine() { ReleaseOwner(); }

void Coroutine::ReleaseOwner() {
    Detach();
    if (LifeRecord* owner = std::exchange(_owner, nullptr)) {
        if (--owner->Holds == 0) FreeAfterLastHold(owner);
        DropReference(owner);
    }
}

void Coroutine::Resume() {
    BeginRun();
    _wait = nullptr;
    _frame.resume();
    EndRun();
}

void Coroutine::Abandon() { _wait->EndWith(Wait::End::Abandoned); }

void Coroutine::OnDeath() {
    // A coroutine that is running now meets its end at its next wait.
    if (_wait) Abandon();
}

void AbandonAllCoroutines() {
    isAbandoningAll = true;  // no wait that begins from here on holds anything up
    LinkList ended;
    while (Link* first = AllCoroutines().First()) {
        ended.Append(*first);  // some are kept by whoever holds their result
        Coroutine& coroutine = static_cast<Coroutine&>(*first);
        if (coroutine._wait) coroutine.Abandon();
    }
    AllCoroutines().Take(ended);
    isAbandoningAll = false;
}

}  // namespace detail

bool Wait::Suspend(detail::Coroutine& waiter) {
    const bool isAbandoned = !waiter.IsOwnerAlive() || detail::isAbandoningAll;
    if (isAbandoned || _token.IsCanceled()) {
        _end = isAbandoned ? End::Abandoned : End::Canceled;
        OnStopped();
        return false;
    }
    _waiter = &waiter;
    waiter._wait = this;
    _token.Attach(_tokenWatch);
    Start();
    return true;
}

void Wait::EndWith(End end) {
    if (!_waiter) return;
    detail::Coroutine* waiter = std::exchange(_waiter, nullptr);
    _end = end;
    _tokenWatch.Unlink();
    if (end != End::Done) OnStopped();
    waiter->Resume();
}

}  // namespace engine
