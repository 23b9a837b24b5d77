#pragma once

namespace game {

/// What goes wrong on the raid map, under one name: "[RaidMapSystem][RaidMapService] ...".
struct RaidMapSystemLogger {
    static void Error(const Ref<Object>& caller, std::string_view message);
    static void Exception(const Ref<Object>& caller, const std::exception& exception);
};

}  // namespace game
