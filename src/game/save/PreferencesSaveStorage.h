#pragma once

#include "game/save/ISaveStorage.h"

namespace game {

class ISlotProvider;

/// Keeps saves among the player's preferences instead of in files of their own: no slots with backups, no checksums.
class PreferencesSaveStorage final : public Object, public ISaveStorage {
public:
    explicit PreferencesSaveStorage(ISlotProvider& slotProvider) : _slotProvider(slotProvider) {}

    void Write(std::string_view key, SaveText text) override;
    std::optional<std::string> Read(std::string_view key) override;
    bool HasKey(std::string_view key) override;
    void Delete(std::string_view key) override;
    /// Only what was written in this run.
    void Clear() override;
    /// All preferences, saves or not.
    void ClearAll() override;
    bool Flush() override;
    Task<> FlushAsync() override;
    bool IsFlushing() const override { return false; }
    void InvalidateReadCache() override {}

private:
    std::string Prefixed(std::string_view key) const;

    ISlotProvider& _slotProvider;
    std::set<std::string> _writtenKeys;
};

}  // namespace game
