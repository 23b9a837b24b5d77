/*
 * Turns the command line into the StartOptions that the engine starts with. ParseOptions walks
 * over the arguments once and hands the text of numbers and sizes to two strict readers, which
 * throw OptionError unless they can use the whole of it. What isn't asked for keeps its default,
 * and where two options set the same thing, the later one counts.
 */
#include "app/Options.h"

#include "engine/math/Numbers.h"

#include <charconv>

namespace {

double SecondsOf(std::string_view text) {
    double seconds = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), seconds);
    // from_chars stops at the first character it can't use, so the end is compared too: "2.5s"
    // would otherwise pass as 2.5. It also reads "inf" and "nan". NaN fails the comparison with 0,
    // hence the negation, and isfinite turns infinity away.
    if (error != std::errc() || end != text.data() + text.size() || !(seconds > 0) || !std::isfinite(seconds)) {
        throw OptionError("--seconds takes a number above 0, not \"" + std::string(text) + "\"");
    }
    return seconds;
}

engine::Vector2Int SizeOf(std::string_view text) {
    engine::Vector2Int size;
    const char* end = text.data() + text.size();
    const auto width = std::from_chars(text.data(), end, size.X);
    const bool hasCross = width.ec == std::errc() && width.ptr != end && *width.ptr == 'x';
    // Without a cross, `height` only repeats `width` to have some value, and hasCross refuses the
    // text below. In "1920x1080" the first number must end at the x and the second where the text
    // ends.
    const auto height = hasCross ? std::from_chars(width.ptr + 1, end, size.Y) : width;
    const auto fits = [](int side) { return side >= 16 && side <= 16384; };
    if (!hasCross || height.ec != std::errc() || height.ptr != end || !fits(size.X) || !fits(size.Y)) {
        throw OptionError("--size takes WIDTHxHEIGHT, such as 1920x1080, not \"" + std::string(text) + "\"");
    }
    return size;
}

}  // namespace

engine::StartOptions ParseOptions(std::span<const char* const> arguments, bool& showsHelp) {
    engine::StartOptions options{.Purchases = engine::PurchaseOutcome::Question};
    showsHelp = false;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string_view name = arguments[i];
        // Moves `i` onto the value, so that the loop's own step then passes over it. Only branches
        // that take a value may call this, and only once.
        const auto value = [&]() -> std::string_view {
            if (i + 1 >= arguments.size()) throw OptionError(std::string(name) + " needs a value");
            return arguments[++i];
        };
        if (name == "--headless") {
            options.Headless = true;
        } else if (name == "--seconds") {
            options.Seconds = SecondsOf(value());
        } else if (name == "--scene") {
            options.AskedScene = value();
        } else if (name == "--data-dir") {
            options.DataFolder = value();
        } else if (name == "--screenshot") {
            options.Screenshot = value();
        } else if (name == "--size") {
            options.WindowSize = SizeOf(value());
        } else if (name == "--store=fail") {
            options.Purchases = engine::PurchaseOutcome::Failure;
        } else if (name == "--store=cancel") {
            options.Purchases = engine::PurchaseOutcome::Cancellation;
        } else if (name == "--adverts=show") {
            options.Adverts = engine::AdvertPlay::Show;
        } else if (name == "--adverts=fail") {
            options.Adverts = engine::AdvertPlay::Fail;
        } else if (name == "--help") {
            // Doesn't end the loop: an unknown option further on still throws.
            showsHelp = true;
        } else {
            throw OptionError("unknown option \"" + std::string(name) + "\"; --help lists all");
        }
    }
    return options;
}

std::string_view HelpText() {
    // A literal, so a zero follows the text; main relies on that when it passes data() to fputs.
    return "Cinderhold\n"
           "  --headless             no window, no drawing, frames of 1/60 s as fast as the machine allows\n"
           "  --seconds N            stop cleanly N seconds after the player can act\n"
           "  --scene NAME           begin in this scene instead of the player's own\n"
           "  --data-dir DIR         where saves and preferences live\n"
           "  --screenshot FILE.png  write the last frame; works without a display\n"
           "  --size WxH             size of the window\n"
           "  --store=fail|cancel    purchases fail, or are called off\n"
           "  --adverts=show|fail    adverts are cards that can be pressed, or never come\n";
}
