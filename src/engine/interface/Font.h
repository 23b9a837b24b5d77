#pragma once

#include "engine/assets/Asset.h"
#include "engine/data/Reflect.h"

namespace engine {

/// The letters of labels, as content: a family of the system's fonts. Characters that it lacks come from others, so
/// every script can be read. Labels and texts compare fonts by identity.
class Font final : public Asset {
public:
    /// Several, separated by commas: the first that has a character gives it.
    const std::string& Family() const { return _family; }
    void SetFamily(std::string family) { _family = std::move(family); }
    /// What a label's own family lacks comes from here before any other font of the system: the letters of the language
    /// that the game speaks.
    static void SetStandIn(std::string family) { _standIn = std::move(family); }
    std::string FamilyAndStandIn() const {
        return _standIn.empty() || _standIn == _family ? _family : _family + ", " + _standIn;
    }
    /// 400 is regular, 700 bold.
    int Weight() const { return _weight; }
    void SetWeight(int weight) { _weight = weight; }

    DECLARE_REFLECTION(Font)

private:
    inline static std::string _standIn;
    std::string _family = "Noto Sans";
    int _weight = 400;
};

}  // namespace engine
