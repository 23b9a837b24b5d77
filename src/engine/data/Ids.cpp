/*
 * Turns texts into fingerprints and makes random identifiers; GLib does the MD5 and UUID work, and
 * GlibText owns its C strings until they are copied into a std::string.
 */
#include "engine/data/Ids.h"

#include "engine/math/Text.h"

#include <glib.h>

namespace engine {

namespace {
using GlibText = std::unique_ptr<char, decltype(&g_free)>;
}

std::string Md5Hex(std::string_view bytes) {
    const auto* data = reinterpret_cast<const guchar*>(bytes.data());
    return GlibText(g_compute_checksum_for_data(G_CHECKSUM_MD5, data, bytes.size()), &g_free).get();
}

int32_t TextId(std::string_view text) {
    // UTF-16 units go by turns into the two sums: "a" reaches just the first, as 5381 * 33 ^ 97 =
    // 177604.
    std::array<uint32_t, 2> sums{5381, 5381};
    size_t count = 0;
    const auto add = [&](char32_t unit) {
        uint32_t& sum = sums[count++ % 2];
        sum = sum * 33 ^ unit;
    };
    for (const auto& [code, bytes] : Characters(text)) {
        if (code < 0x10000) {
            add(code);
        } else {
            // Counted as a surrogate pair: U+1F600 gives 0xD83D and 0xDE00.
            add(0xD800 + ((code - 0x10000) >> 10));
            add(0xDC00 + (code & 0x3FF));
        }
    }
    return static_cast<int32_t>(sums[0] + sums[1] * 1566083941u);
}

std::string NewId() {
    std::string id = NewUuid();
    std::erase(id, '-');
    return id;
}

std::string NewUuid() { return GlibText(g_uuid_string_random(), &g_free).get(); }

}  // namespace engine
