/*
 * Holds shared switches and two events, so that cheat buttons and their listeners need no
 * reference to each other.
 */
#pragma once

namespace game {

/// Switches of the developers' canvas.
struct CheatSettings {
    static inline bool IsFPS = false;
    static inline bool IsDebugConsole = true;

    static inline Event<> OnDebugConsole;
    static inline Event<> OnNPCDamage;
    static void CallDebugConsoleEvent() { OnDebugConsole(); }
    static void CallNPCDamageEvent() { OnNPCDamage(); }
};

}  // namespace game
