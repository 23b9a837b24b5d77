#include "engine/device/LargePages.h"

#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <thread>
#include <unistd.h>

namespace engine {

namespace {

constexpr uintptr_t Page = 2 << 20;

/// Asks for the first ones before the game does: finding room for a large page can take the system longer than all that
/// is read into it.
void TakeAhead(uintptr_t begin, uintptr_t end) {
    std::thread([begin, end] {
        for (uintptr_t page = begin; page + Page <= end; page += Page) {
            if (madvise(reinterpret_cast<void*>(page), Page, MADV_POPULATE_WRITE) != 0) return;
        }
    }).detach();
}

}  // namespace

void UseLargePages(int megabytesAhead) {
    static bool isDone = false;
    if (std::exchange(isDone, true)) return;
    constexpr int MostOfTheGame = 256 << 20;  // addresses only: the system gives memory when it is first used
    const auto end = [] { return reinterpret_cast<uintptr_t>(sbrk(0)); };

    mallopt(M_TRIM_THRESHOLD, 2 * MostOfTheGame);  // or the next thing that is freed gives it all back
    mallopt(M_MMAP_THRESHOLD, 32 << 20);           // what is large and lives shortly would cost new pages each time
    mallopt(M_TOP_PAD, MostOfTheGame);
    const uintptr_t before = end();
    const uintptr_t begin = (before + Page - 1) / Page * Page;
    // Takes what is left until the heap has to grow.
    std::vector<void*> pieces;
    while (end() == before && pieces.size() < 100) pieces.push_back(std::malloc(100 << 10));
    for (void* piece : pieces) std::free(piece);
    mallopt(M_TOP_PAD, 1 << 20);
    if (end() <= begin) return;
    if (madvise(reinterpret_cast<void*>(begin), end() - begin, MADV_HUGEPAGE) != 0) return;
    TakeAhead(begin, std::min(end(), begin + (static_cast<uintptr_t>(megabytesAhead) << 20)));
}

}  // namespace engine
