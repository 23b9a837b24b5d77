#pragma once

namespace game {

/// How a directed scene takes the stage, and leaves it.
class CutsceneData final : public Asset {
public:
    int Id = 0;  // also stands in saves
    bool CanRepeat = false;
    bool MuteGameMusicOnStart = false;
    bool ActiveMusicOnStart = false;    // with the tune of calls
    bool ShowCurrentTaskOnEnd = false;  // the camera flies to what the player is to do
    bool HideHud = true;
    bool CinematicMode = true;  // black bars
    bool BlackScreenOnStart = true;
    bool BlackScreenOnEnd = true;
    bool BlockingPlayerOverlap = true;  // the hero neither looks for enemies nor for what she can gather
    bool HasTalk = false;               // else whoever speaks goes on when it is over

    std::string SaveId() const { return std::to_string(Id); }
    DECLARE_REFLECTION(CutsceneData)
};

struct CutsceneEvents {
    struct OnCutsceneStart {
        int CutsceneId = 0;
    };
    struct OnCutsceneComplete {
        int CutsceneId = 0;
    };
};

}  // namespace game
