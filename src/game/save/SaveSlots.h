#pragma once

// Saves live in slots, one folder each. The game plays in one, "main"; more need only another provider.

namespace game {

struct SaveSlots {
    static constexpr std::string_view Main = "main";
    static bool IsValidName(std::string_view slot);
};

/// Says which slot is active. One that really switches raises OnBeforeSlotChange while the old slot is active, and
/// OnAfterSlotChange once the new one is.
class ISlotProvider {
public:
    virtual ~ISlotProvider() = default;
    virtual std::string ActiveSlot() const = 0;
    virtual void SetActiveSlot(std::string_view slot) = 0;

    Event<> OnBeforeSlotChange;
    Event<> OnAfterSlotChange;
};

class MainOnlySlotProvider final : public Object, public ISlotProvider {
public:
    std::string ActiveSlot() const override { return std::string(SaveSlots::Main); }
    void SetActiveSlot(std::string_view) override {}
};

/// Nothing is written into a locked slot. Invalid names are never locked.
class ISlotMetadataRepository {
public:
    virtual ~ISlotMetadataRepository() = default;
    virtual bool IsLocked(std::string_view slotName) const = 0;
    virtual void SetLocked(std::string_view slotName, bool isLocked) = 0;
    virtual void CopyLockedState(std::string_view sourceSlotName, std::string_view destinationSlotName) = 0;
    virtual void RemoveSlot(std::string_view slotName) = 0;
};

/// Keeps the locks in a file that exists only while a slot is locked.
class SlotMetadataRepository final : public Object, public ISlotMetadataRepository {
public:
    bool IsLocked(std::string_view slotName) const override;
    void SetLocked(std::string_view slotName, bool isLocked) override;
    void CopyLockedState(std::string_view sourceSlotName, std::string_view destinationSlotName) override;
    void RemoveSlot(std::string_view slotName) override;
};

/// The folder of all slots.
std::filesystem::path SaveFolder();

}  // namespace game
