/*
 * Counts and splits text by whole characters while skipping tags, so a cut never falls inside a
 * character or a tag.
 */
#include "game/core/StringHelper.h"

#include "engine/math/Text.h"

namespace game {

int StringHelper::GetVisibleCount(std::string_view text) {
    int count = 0;
    bool isInTag = false;
    for (const auto& character : Characters(text)) {
        if (character.Bytes == "<") isInTag = true;
        if (!isInTag) ++count;
        // Cleared only after the count, so the closing bracket stays hidden too.
        if (character.Bytes == ">") isInTag = false;
    }
    return count;
}

void StringHelper::SplitVisible(std::string_view text, int max, std::string& head, std::string& tail) {
    size_t cut = 0;
    int visible = 0;
    bool isInTag = false;
    for (const auto& character : Characters(text)) {
        cut += character.Bytes.size();
        if (character.Bytes == "<") isInTag = true;
        const bool isVisible = !isInTag;
        if (character.Bytes == ">") isInTag = false;
        // "<b>Hi</b>" with a max of 1 gives "<b>H" and "i</b>". If the text has fewer visible
        // characters than max, the tail is empty.
        if (isVisible && ++visible >= max) break;
    }
    const std::string whole(text);  // either result may be where the text comes from
    head = whole.substr(0, cut);
    tail = whole.substr(cut);
}

}  // namespace game
