#include "game/save/FileSaveStorage.h"

#include "engine/scene/Application.h"
#include "engine/tasks/Worker.h"
#include "game/device/IAppStatusService.h"
#include "game/save/SaveSlots.h"

namespace game {

/// All that a flush needs and brings about, so that it may run on another thread while the game goes on.
struct FileSaveStorage::FlushJob {
    PendingSaves Changes;  // nobody changes them: the main thread reads them too
    SlotFiles Slot;
    std::string Timestamp;
    std::exception_ptr Failure;

    void Run() {
        try {
            Slot.Write(Changes, Timestamp);
        } catch (...) {
            Failure = std::current_exception();
        }
    }
};

FileSaveStorage::FileSaveStorage(ISlotMetadataRepository& slotMetadataRepository, ISlotProvider& slotProvider,
                                 IAppStatusService& appStatus)
    : _slotMetadataRepository(slotMetadataRepository), _slotProvider(slotProvider), _appStatus(appStatus) {
    Application::OnQuitting.Add(Bind<&FileSaveStorage::FlushGuarded>(this));
    _appStatus.OnUnfocus.Add(Bind<&FileSaveStorage::FlushGuarded>(this));
    _slotProvider.OnBeforeSlotChange.Add(Bind<&FileSaveStorage::OnBeforeSlotChange>(this));
    _slotProvider.OnAfterSlotChange.Add(Bind<&FileSaveStorage::InvalidateReadCache>(this));
}

void FileSaveStorage::Dispose() {
    FlushGuarded();  // what was saved while the last scene closed
    Application::OnQuitting.Remove(Bind<&FileSaveStorage::FlushGuarded>(this));
    _appStatus.OnUnfocus.Remove(Bind<&FileSaveStorage::FlushGuarded>(this));
    _slotProvider.OnBeforeSlotChange.Remove(Bind<&FileSaveStorage::OnBeforeSlotChange>(this));
    _slotProvider.OnAfterSlotChange.Remove(Bind<&FileSaveStorage::InvalidateReadCache>(this));
}

void FileSaveStorage::Write(std::string_view key, SaveText text) { _pending.Texts[std::string(key)] = std::move(text); }
void FileSaveStorage::Delete(std::string_view key) { _pending.Texts[std::string(key)] = nullptr; }
void FileSaveStorage::Clear() { _pending = {.Texts = {}, .IsSlotCleared = true}; }

/// Null if the disk has the last word.
const SaveText* FileSaveStorage::FindUnwritten(std::string_view key) const {
    const SaveText* text = _pending.Find(key);
    return text || !_running ? text : _running->Changes.Find(key);
}

std::optional<std::string> FileSaveStorage::Read(std::string_view key) {
    const SaveText* unwritten = FindUnwritten(key);
    std::optional<std::string> text;
    if (!unwritten) {
        text = Stored().Read(key);
    } else if (*unwritten) {
        text = (*unwritten)();
    }
    return text && text->find_first_not_of(" \t\r\n") != text->npos ? text : std::nullopt;
}

bool FileSaveStorage::HasKey(std::string_view key) {
    const SaveText* unwritten = FindUnwritten(key);
    return unwritten ? *unwritten != nullptr : Stored().Has(key);
}

/// Stays as it is while a flush runs: the flush leaves the files of unchanged keys alone.
SlotFiles& FileSaveStorage::Stored() {
    if (!_stored) _stored.emplace(SaveFolder() / _slotProvider.ActiveSlot());
    return *_stored;
}

/// None if there is nothing to write. Into a locked slot nothing is written, and what was pending is forgotten.
std::shared_ptr<FileSaveStorage::FlushJob> FileSaveStorage::BeginFlush() {
    if (_pending.IsEmpty()) return nullptr;
    if (_slotMetadataRepository.IsLocked(_slotProvider.ActiveSlot())) {
        _pending = {};
        return nullptr;
    }
    _running = std::make_shared<FlushJob>(
        FlushJob{.Changes = {}, .Slot = Stored(), .Timestamp = DateTime::UtcNow().ToText(), .Failure = nullptr});
    _running->Changes = std::exchange(_pending, {});
    return _running;
}

/// Nothing happens when somebody who waited for the flush has ended it already.
void FileSaveStorage::EndFlush(std::shared_ptr<FlushJob> job) {
    if (job != _running) return;
    _running = nullptr;
    if (job->Failure) {
        _pending.PutBack(std::move(job->Changes));
    } else {
        _stored = std::move(job->Slot);
    }
}

void FileSaveStorage::WaitForRunningFlush() {
    if (!_running) return;
    Worker::Drain();
    EndFlush(_running);
}

bool FileSaveStorage::Flush() {
    WaitForRunningFlush();
    const std::shared_ptr<FlushJob> job = BeginFlush();
    if (!job) return !_slotMetadataRepository.IsLocked(_slotProvider.ActiveSlot());
    job->Run();
    EndFlush(job);
    if (job->Failure) std::rethrow_exception(job->Failure);
    return true;
}

Task<> FileSaveStorage::FlushAsync() {
    if (_running) co_return;
    const std::shared_ptr<FlushJob> job = BeginFlush();
    if (!job) co_return;
    co_await Worker::Run([job] { job->Run(); });
    EndFlush(job);
    if (job->Failure) std::rethrow_exception(job->Failure);
}

void FileSaveStorage::FlushGuarded() {
    try {
        Flush();
    } catch (const std::exception& error) {
        Log::Error(std::string("[FileSaveStorage] Flush failed: ") + error.what());
    }
}

void FileSaveStorage::InvalidateReadCache() {
    WaitForRunningFlush();
    _pending = {};
    _stored.reset();
}

void FileSaveStorage::ClearAll() {
    InvalidateReadCache();
    Files::Delete(SaveFolder());
}

void FileSaveStorage::OnBeforeSlotChange() {
    if (_slotMetadataRepository.IsLocked(_slotProvider.ActiveSlot())) {
        InvalidateReadCache();
    } else {
        Flush();
    }
}

}  // namespace game
