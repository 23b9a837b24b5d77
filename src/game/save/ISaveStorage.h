#pragma once

namespace game {

/// Makes the text of a record where it is needed, which may be another thread: it owns all that it uses.
using SaveText = std::function<std::string()>;

/// Texts under keys, for the active slot. What is written reads back at once, and reaches the disk with a flush.
class ISaveStorage {
public:
    virtual ~ISaveStorage() = default;

    virtual void Write(std::string_view key, SaveText text) = 0;
    /// None also for a blank text.
    virtual std::optional<std::string> Read(std::string_view key) = 0;
    virtual bool HasKey(std::string_view key) = 0;
    virtual void Delete(std::string_view key) = 0;
    /// Forgets everything of the slot.
    virtual void Clear() = 0;
    /// Deletes everything of all slots at once.
    virtual void ClearAll() = 0;

    /// Both throw IoError when the disk refuses, and keep what they couldn't write for the next flush.
    /// False when the slot is locked: then nothing is written.
    virtual bool Flush() = 0;
    /// Writes without holding up the frame. Does nothing while another one is writing.
    virtual Task<> FlushAsync() = 0;
    virtual bool IsFlushing() const = 0;
    /// Forgets what wasn't flushed, and looks at the disk anew.
    virtual void InvalidateReadCache() = 0;
};

}  // namespace game
