/*
 * Collects the reset function of each registered hub and runs them all, in order of registration,
 * on request.
 */
#include "engine/events/EventHolder.h"

namespace engine {

namespace {
std::vector<void (*)()>& Hubs() {
    static std::vector<void (*)()> hubs;
    return hubs;
}
}  // namespace

void detail::RegisterHub(void (*reset)()) { Hubs().push_back(reset); }

void ResetEventHolders() {
    for (void (*reset)() : Hubs()) reset();
}

}  // namespace engine
