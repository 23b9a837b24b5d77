#pragma once

namespace game {

/// Of these lines only the errors are written, in every build.
struct GameDebugLog {
    static void Log(const Ref<Object>&, std::string_view, std::string_view) {}
    static void Warning(const Ref<Object>&, std::string_view, std::string_view) {}
    static void Error(const Ref<Object>& context, std::string_view source, std::string_view message) {
        engine::Log::Error("[" + std::string(source) + "] " + std::string(message), context);
    }
};

}  // namespace game
