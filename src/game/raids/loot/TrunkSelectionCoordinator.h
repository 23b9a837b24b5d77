#pragma once

#include "game/economy/resources/ResourceData.h"

namespace game {

/// A part of what a raid gave, as much as a place of the trunk holds at most.
struct ResourceStack {
    Ptr<ResourceData> Resource;
    int Amount = 0;
    int StackCapacity = 1;
    int AssignedSlotIndex = -1;  // in the trunk; else it stays behind
    bool IsSelected() const { return AssignedSlotIndex >= 0; }
};

struct ResourceStackSplitter {
    /// Of each resource full ones first, and in the end what is left. Places hold at least 1.
    static std::vector<ResourceStack> Split(const std::vector<ResourceCapacity>& resources, int stackCapacity);
};

/// Which stacks lie in which places of the trunk. Stacks and places are named by their numbers.
class TrunkSelectionCoordinator final : public Object {
public:
    TrunkSelectionCoordinator(std::vector<ResourceStack> stacks, int openSlotCount, int totalSlotCount);

    Event<int> OnSlotChanged;

    const std::vector<ResourceStack>& Stacks() const { return _stacks; }
    int OpenSlotCount() const { return _openSlotCount; }
    int TotalSlotCount() const { return static_cast<int>(_slotContents.size()); }
    bool IsSlotOpen(int slot) const { return slot < _openSlotCount; }
    /// One more was bought.
    void IncrementOpenSlots() { ++_openSlotCount; }
    /// Null for an empty one.
    const ResourceStack* GetSlotContent(int slot) const;
    /// In the order of their places.
    std::vector<ResourceStack> GetSelectedStacks() const;

    /// Into the first free place. False when there is none.
    bool SelectStack(int stack);
    void DeselectStack(int stack) { DeselectSlot(_stacks[static_cast<size_t>(stack)].AssignedSlotIndex); }
    void DeselectSlot(int slot);

    /// One of each wanted resource first, then as they come.
    void Fill(const std::vector<Ptr<ResourceData>>& priority);
    /// For her first time: something useless lies in the first place, and what she wants most is left out. None, and
    /// nothing is changed, when the trunk holds all, or there is nothing to choose.
    std::optional<int> FillForLesson(const std::vector<Ptr<ResourceData>>& priority);

private:
    template <class Fits>
    std::optional<int> FirstOutside(Fits fits) const;

    std::vector<ResourceStack> _stacks;
    std::vector<int> _slotContents;  // stacks, or -1
    int _openSlotCount;
};

}  // namespace game
