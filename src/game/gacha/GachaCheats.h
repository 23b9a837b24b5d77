#pragma once

#include "game/gacha/chances/GachaTables.h"

namespace game {

class BoxData;
class ChancesService;
class SquadGachaController;
class SquadGachaInfoHandler;

/// Calls for developers: any of them, for nothing, and what comes of a great many.
class GachaCheats final : public Object {
public:
    struct Services : Dependencies {
        SquadGachaController& Calls;
        ChancesService& Chances;
        SquadGachaInfoHandler& Info;
        SquadService& Squad;
        ICheatService& Cheats;
    };
    explicit GachaCheats(const Services& services);
    ~GachaCheats() override;

    std::string Box = "BasicBox";  // a file in content/Gacha/Boxes
    int Pieces = 1;
    std::string UnitId = "echo_8";
    int TestIteration = 1000;

    void Call();
    void CallUnit();
    /// Draws without giving or counting anything, and logs the shares beside the expected ones, as a table.
    void TestChances();
    void PrintDefaultChances();
    void PrintDefaultPity();
    void ResetPity();

    REFLECT(GachaCheats, Box, Pieces, UnitId, TestIteration)

private:
    Ptr<const BoxData> FindBox() const;

    Services _services;
};

}  // namespace game
