/*
 * Keeps a list of the memory blocks that are held, each with the stack that took it, and tells how
 * much every stack holds more than at the mark. The allocator's hooks fill the list while a watch
 * lives and do nothing otherwise. A mark is a copy of the sums by stack, and both questions
 * subtract it from the present sums. Without a mark, everything taken since the watch began
 * counts.
 */
#include "support/HeapWatch.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <mutex>
#include <unwind.h>

/// Only the checked build has it.
extern "C" __attribute__((weak)) int __sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*,
                                                                                                size_t),
                                                                               void (*onFree)(const volatile void*));

namespace engine {

namespace {

using Stack = std::array<uintptr_t, 24>;

struct Block {
    size_t Bytes;
    Stack Callers;
};

using Sums = std::map<Stack, ptrdiff_t>;

std::mutex mutex;
std::unordered_map<const volatile void*, Block>* blocks = nullptr;  // while a watch lives
// Without it, a hook that adds to the list would call itself and wait for the mutex that its own
// thread holds.
thread_local bool isInside = false;                                 // the lists here take memory too

struct Walk {
    Stack& Callers;
    size_t Count = 0;
};
// Called for one frame after another, from the innermost outwards. Any result but _URC_NO_REASON
// ends the walk, here once 24 callers are taken; with fewer the rest stay zero.
_Unwind_Reason_Code TakeCaller(_Unwind_Context* context, void* to) {
    Walk& walk = *static_cast<Walk*>(to);
    if (walk.Count == walk.Callers.size()) return _URC_END_OF_STACK;
    walk.Callers[walk.Count++] = _Unwind_GetIP(context);
    return _URC_NO_REASON;
}

void OnMalloc(const volatile void* place, size_t bytes) {
    if (isInside || !blocks) return;
    isInside = true;
    Block block{bytes, {}};
    Walk walk{block.Callers};
    // Walked before the lock is taken, so that other threads don't wait for it.
    _Unwind_Backtrace(&TakeCaller, &walk);
    {
        const std::lock_guard lock(mutex);
        // Asked again, as the watch can end during the walk. An address can come back while its
        // old entry is still listed, so the entry is replaced.
        if (blocks) blocks->insert_or_assign(place, block);
    }
    isInside = false;
}
void OnFree(const volatile void* place) {
    if (isInside || !blocks) return;
    isInside = true;
    {
        const std::lock_guard lock(mutex);
        // Does nothing for blocks from before the watch, which aren't listed.
        if (blocks) blocks->erase(place);
    }
    isInside = false;
}

Sums marked;

// With 100 bytes marked for a stack and 140 held now, it gives -100 + 140 = 40; with all of it
// freed, -100. Needs a living watch, and isInside set by the caller, because the map grows under
// the lock.
Sums Growth() {
    Sums sums = marked;
    for (auto& [callers, bytes] : sums) bytes = -bytes;
    const std::lock_guard lock(mutex);  // workers save meanwhile
    for (const auto& [place, block] : *blocks) sums[block.Callers] += static_cast<ptrdiff_t>(block.Bytes);
    return sums;
}

/// Of the game's and the engine's own functions; empty for all others.
std::string NameOf(uintptr_t caller) {
    Dl_info info{};
    if (!dladdr(reinterpret_cast<void*>(caller), &info) || !info.dli_sname) return {};
    // Null for names that aren't mangled C++, such as those of C functions. The text comes from
    // malloc, hence the free.
    char* readable = abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, nullptr);
    std::string name = readable ? readable : "";
    free(readable);
    // Without the parameters, or a foreign function that takes a game type would count as the
    // game's.
    const std::string_view start = std::string_view(name).substr(0, name.find('('));
    return start.contains("std::") || !(start.contains("engine::") || start.contains("game::")) ? ""
                                                                                                : std::string(start);
}

}  // namespace

HeapWatch::HeapWatch() {
    // Once for the whole process; later watches use the same hooks. The weak symbol is null where
    // the sanitizer isn't linked, which leads to the exception.
    static const int installed =
        __sanitizer_install_malloc_and_free_hooks ? __sanitizer_install_malloc_and_free_hooks(&OnMalloc, &OnFree) : 0;
    if (!installed) throw std::logic_error("The memory can't be watched");
    blocks = new std::unordered_map<const volatile void*, Block>;
}
HeapWatch::~HeapWatch() {
    isInside = true;
    {
        const std::lock_guard lock(mutex);
        // The pointer is null before the map goes, so hooks of other threads find no list.
        delete std::exchange(blocks, nullptr);
        marked.clear();
    }
    isInside = false;
}

void HeapWatch::Mark() {
    isInside = true;
    // Growth subtracts the old mark, so it has to be empty for the plain sums.
    marked.clear();
    marked = Growth();
    isInside = false;
}

ptrdiff_t HeapWatch::GrownBytes() const {
    isInside = true;
    ptrdiff_t sum = 0;
    for (const auto& [callers, bytes] : Growth()) sum += bytes;
    isInside = false;
    return sum;
}

std::string HeapWatch::Report(size_t places) const {
    isInside = true;
    // By name: the same place is reached in several ways, and what one of them holds more the other holds less.
    std::unordered_map<uintptr_t, std::string> names;
    std::map<std::string, ptrdiff_t> sums;
    for (const auto& [callers, bytes] : Growth()) {
        if (bytes == 0) continue;
        std::string path;
        for (const uintptr_t caller : callers) {
            // Many stacks share their callers, so each address is looked up once.
            const auto [name, isNew] = names.try_emplace(caller);
            if (isNew) name->second = NameOf(caller);
            if (!name->second.empty()) path += " < " + name->second;
        }
        sums[path] += bytes;
    }
    std::vector<std::pair<ptrdiff_t, std::string>> sorted;
    for (const auto& [path, bytes] : sums) sorted.emplace_back(bytes, path);
    std::ranges::sort(sorted, std::greater());
    std::string report;
    // The largest come first, so the first sum that isn't positive ends the report.
    for (size_t i = 0; i < std::min(places, sorted.size()) && sorted[i].first > 0; ++i) {
        report += std::to_string(sorted[i].first) + " bytes:" + sorted[i].second + "\n";
    }
    isInside = false;
    return report;
}

}  // namespace engine
