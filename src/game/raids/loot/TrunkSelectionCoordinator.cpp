/*
 * Cuts loot into stacks and decides which of them lie in the trunk's places. Each link is kept
 * twice: _slotContents holds the number of the stack in a place, and the stack's AssignedSlotIndex
 * holds the place. SelectStack and DeselectSlot write both sides and then raise OnSlotChanged.
 * Fill and FillForLesson go through SelectStack, so they keep to the same rule.
 */
#include "game/raids/loot/TrunkSelectionCoordinator.h"

namespace game {

std::vector<ResourceStack> ResourceStackSplitter::Split(const std::vector<ResourceCapacity>& resources,
                                                        int stackCapacity) {
    // At 0 the loop below would never end, as nothing would be taken off.
    const int capacity = std::max(stackCapacity, 1);
    std::vector<ResourceStack> stacks;
    for (const ResourceCapacity& resource : resources) {
        // An amount of 250 with places for 100 gives 100, 100 and 50; an amount of 0 or less gives
        // no stack.
        for (int left = resource.Capacity; left > 0; left -= capacity) {
            stacks.push_back({resource.Data, std::min(left, capacity), capacity});
        }
    }
    return stacks;
}

TrunkSelectionCoordinator::TrunkSelectionCoordinator(std::vector<ResourceStack> stacks, int openSlotCount,
                                                     int totalSlotCount)
    : _stacks(std::move(stacks)),
      _slotContents(static_cast<size_t>(std::max(totalSlotCount, 0)), -1),
      _openSlotCount(std::min(openSlotCount, totalSlotCount)) {}

const ResourceStack* TrunkSelectionCoordinator::GetSlotContent(int slot) const {
    if (slot < 0 || slot >= TotalSlotCount()) return nullptr;
    const int stack = _slotContents[static_cast<size_t>(slot)];
    // Points into _stacks, so it can't be kept longer than the coordinator.
    return stack < 0 ? nullptr : &_stacks[static_cast<size_t>(stack)];
}

std::vector<ResourceStack> TrunkSelectionCoordinator::GetSelectedStacks() const {
    std::vector<ResourceStack> selected;
    for (const int stack : _slotContents) {
        if (stack >= 0) selected.push_back(_stacks[static_cast<size_t>(stack)]);
    }
    return selected;
}

bool TrunkSelectionCoordinator::SelectStack(int stack) {
    ResourceStack& selected = _stacks[static_cast<size_t>(stack)];
    if (selected.IsSelected()) return true;
    // Only open places are searched. With {2, -1, -1} and two open, the stack goes to place 1;
    // with {2, 0, -1} it finds none, though place 2 is empty.
    const auto end = _slotContents.begin() + _openSlotCount;
    const auto free = std::find(_slotContents.begin(), end, -1);
    if (free == end) return false;
    *free = stack;
    selected.AssignedSlotIndex = static_cast<int>(free - _slotContents.begin());
    // Raised once both sides are written, so a listener already finds the new content.
    OnSlotChanged(selected.AssignedSlotIndex);
    return true;
}

void TrunkSelectionCoordinator::DeselectSlot(int slot) {
    // Also catches the -1 that DeselectStack passes for a stack that isn't selected.
    if (!GetSlotContent(slot)) return;
    const int stack = std::exchange(_slotContents[static_cast<size_t>(slot)], -1);
    _stacks[static_cast<size_t>(stack)].AssignedSlotIndex = -1;
    OnSlotChanged(slot);
}

template <class Fits>
std::optional<int> TrunkSelectionCoordinator::FirstOutside(Fits fits) const {
    const auto found = std::ranges::find_if(
        _stacks, [&](const ResourceStack& stack) { return !stack.IsSelected() && fits(stack.Resource); });
    return found == _stacks.end() ? std::nullopt : std::optional(static_cast<int>(found - _stacks.begin()));
}

void TrunkSelectionCoordinator::Fill(const std::vector<Ptr<ResourceData>>& priority) {
    const auto any = [](const Ptr<ResourceData>&) { return true; };
    for (const Ptr<ResourceData>& wanted : priority) {
        const auto stack = FirstOutside([&](const Ptr<ResourceData>& each) { return each == wanted; });
        if (const auto next = stack ? stack : FirstOutside(any)) SelectStack(*next);
    }
    for (auto next = FirstOutside(any); next && SelectStack(*next);) next = FirstOutside(any);
}

// Expects an empty trunk, as the first stack it selects has to land in place 0. With stacks of A,
// B and C, two open places and priority {B, C}: B is needed and left out, A is wrong and goes to
// place 0, C goes to place 1, and the result is 1, the number of B's stack.
std::optional<int> TrunkSelectionCoordinator::FillForLesson(const std::vector<Ptr<ResourceData>>& priority) {
    const int count = static_cast<int>(_stacks.size());
    if (_openSlotCount < 1 || count <= _openSlotCount) return {};
    const auto isWanted = [&](const Ptr<ResourceData>& each) { return std::ranges::count(priority, each) > 0; };

    std::optional<int> needed;
    for (const Ptr<ResourceData>& wanted : priority) {
        if (!needed) needed = FirstOutside([&](const Ptr<ResourceData>& each) { return each == wanted; });
    }
    if (!needed) needed = 0;
    const Ptr<ResourceData> best = _stacks[static_cast<size_t>(*needed)].Resource;
    auto wrong = FirstOutside([&](const Ptr<ResourceData>& each) { return each != best && !isWanted(each); });
    // If all the others are wanted too, any resource but the best will do.
    if (!wrong) wrong = FirstOutside([&](const Ptr<ResourceData>& each) { return each != best; });
    // Nothing has been selected up to here, so giving up changes nothing.
    if (!wrong) return {};

    SelectStack(*wrong);
    for (const bool isWantedFirst : {true, false}) {
        for (int stack = 0; stack < count; ++stack) {
            if (stack != *needed && isWanted(_stacks[static_cast<size_t>(stack)].Resource) == isWantedFirst) {
                SelectStack(stack);
            }
        }
    }
    return needed;
}

}  // namespace game
