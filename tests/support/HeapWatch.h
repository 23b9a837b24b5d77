#pragma once

namespace engine {

/// Finds what grows: compares the memory that each place in the code holds, of all that was taken since the watch
/// began. For the checked build, one at a time. Everything is slow meanwhile.
class HeapWatch {
public:
    HeapWatch();
    ~HeapWatch();
    HeapWatch(const HeapWatch&) = delete;
    HeapWatch& operator=(const HeapWatch&) = delete;

    /// What is compared with.
    void Mark();
    /// Since the mark.
    ptrdiff_t GrownBytes() const;
    /// Where most of it was taken: bytes, and the functions that led there.
    std::string Report(size_t places = 5) const;
};

}  // namespace engine
