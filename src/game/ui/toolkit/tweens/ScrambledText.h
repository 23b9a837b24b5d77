#pragma once

namespace game {

/// Types a text out of scrambled letters. Of a long one only the beginning: the rest is there at the end.
Tween TypeScrambled(const Ref<Label>& label, const std::string& text, const AnimationSet& animation,
                    std::string_view scrambleCharacters = "*$_?N!@#");

/// How much of a text is scrambled, in bytes: the first characters, and no half ones or half tags.
size_t ScrambledHeadOf(std::string_view text, int characters);

}  // namespace game
