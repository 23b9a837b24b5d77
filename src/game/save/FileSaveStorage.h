#pragma once

#include "game/save/PendingSaves.h"
#include "game/save/SlotFiles.h"

namespace game {

class IAppStatusService;
class ISlotMetadataRepository;
class ISlotProvider;

/// Holds in memory what was saved, and writes it as files when somebody flushes, when the player looks away and when
/// the game ends. One writer at a time: whoever can't wait for a background flush blocks until it is over.
class FileSaveStorage final : public Object, public ISaveStorage, public IDisposable {
public:
    FileSaveStorage(ISlotMetadataRepository& slotMetadataRepository, ISlotProvider& slotProvider,
                    IAppStatusService& appStatus);
    void Dispose() override;

    void Write(std::string_view key, SaveText text) override;
    std::optional<std::string> Read(std::string_view key) override;
    bool HasKey(std::string_view key) override;
    void Delete(std::string_view key) override;
    void Clear() override;
    void ClearAll() override;
    bool Flush() override;
    Task<> FlushAsync() override;
    bool IsFlushing() const override { return _running != nullptr; }
    void InvalidateReadCache() override;

private:
    struct FlushJob;

    const SaveText* FindUnwritten(std::string_view key) const;
    SlotFiles& Stored();
    std::shared_ptr<FlushJob> BeginFlush();
    void EndFlush(std::shared_ptr<FlushJob> job);
    void WaitForRunningFlush();
    void FlushGuarded();
    void OnBeforeSlotChange();

    ISlotMetadataRepository& _slotMetadataRepository;
    ISlotProvider& _slotProvider;
    IAppStatusService& _appStatus;
    PendingSaves _pending;
    std::shared_ptr<FlushJob> _running;
    std::optional<SlotFiles> _stored;  // none before the first look at the slot
};

}  // namespace game
