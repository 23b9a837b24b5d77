#include "engine/objects/Object.h"

#include "engine/tasks/CancelToken.h"

namespace engine {
namespace detail {

namespace {

int32_t lastId = 0;

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define FRESH_RECORDS
#endif
#endif

#ifdef FRESH_RECORDS
// Under the address checker each record has memory of its own, so that a stale one is noticed.
LifeRecord* TakeRecord() { return new LifeRecord; }
void GiveBackRecord(LifeRecord* record) { delete record; }
#else
/// Records come and go with every object; a list of free ones makes them nearly as cheap as a field.
union Slot {
    Slot* Next;
    LifeRecord Record;
    Slot() : Next(nullptr) {}
};
Slot* freeSlots = nullptr;

LifeRecord* TakeRecord() {
    if (!freeSlots) {
        constexpr int BlockSize = 512;
        Slot* block = new Slot[BlockSize];  // kept for the whole run
        for (int i = 0; i < BlockSize; ++i) {
            block[i].Next = freeSlots;
            freeSlots = &block[i];
        }
    }
    Slot* slot = freeSlots;
    freeSlots = slot->Next;
    return &slot->Record;
}

void GiveBackRecord(LifeRecord* record) {
    Slot* slot = reinterpret_cast<Slot*>(record);
    slot->Next = freeSlots;
    freeSlots = slot;
}
#endif

void FreeIfUnused(LifeRecord* life) {
    if (life->Owners > 0 || life->Holds > 0 || life->IsAlive || !life->IsOwned) return;
    life->IsOwned = false;  // whatever its destructor does, it is freed once
    delete life->Target;
}

}  // namespace

void FreeRecord(LifeRecord* life) { GiveBackRecord(life); }

void EndOwnership(LifeRecord* life) {
    if (life->IsAlive) {
        const Hold hold(life);
        EndLife(*life->Target);
        return;  // the hold frees the memory when it goes
    }
    FreeIfUnused(life);
}

void FreeAfterLastHold(LifeRecord* life) { FreeIfUnused(life); }

void ThrowMissing(std::string_view function) {
    const std::string_view type = function.substr(function.find("T = ") + 4);  // "... [T = game::YardBell]"
    throw std::runtime_error("The " + std::string(type.substr(0, type.size() - 1)) +
                             " that was referred to is missing");
}
void ThrowNoObject() { throw std::logic_error("Only Objects can be referred to, also behind an interface"); }

void DeathWatch::Attach(Object& object) {
    Detach();
    Life = LifeOf(object);
    Previous = Life->LastWatch;
    (Previous ? Previous->Next : Life->FirstWatch) = this;
    Life->LastWatch = this;
}

void DeathWatch::Detach() {
    if (!Life) return;
    (Previous ? Previous->Next : Life->FirstWatch) = Next;
    (Next ? Next->Previous : Life->LastWatch) = Previous;
    Previous = Next = nullptr;
    Life = nullptr;
}

}  // namespace detail

Object::Object() : _life(detail::TakeRecord()) {
    *_life = {.Target = this,
              .Id = ++detail::lastId,
              .References = 1,
              .Owners = 0,
              .Holds = 0,
              .IsAlive = true,
              .IsOwned = false,
              .FirstWatch = nullptr,
              .LastWatch = nullptr,
              .Token = nullptr};
}

Object::~Object() {
    // Only objects that no Ptr owned are still alive here, such as those on the stack of a test.
    if (_life->IsAlive) EndLife(*this);
    detail::DropReference(_life);
}

void MarkDead(Object& object) { LifeOf(object)->IsAlive = false; }

void TellDeath(Object& object) {
    detail::LifeRecord* life = LifeOf(object);
    const detail::Hold hold(life);  // the last of its tasks may be the last to hold its memory
    while (detail::DeathWatch* watch = life->FirstWatch) {
        watch->Detach();
        watch->OnDeath();
    }
}

void EndLife(Object& object) {
    if (!LifeOf(object)->IsAlive) return;
    MarkDead(object);
    TellDeath(object);
}

}  // namespace engine
