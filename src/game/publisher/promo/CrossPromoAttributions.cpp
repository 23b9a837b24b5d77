/*
 * Remembers which promoted games are known and which have paid out, in a file of its own beside
 * the save records. Load comes first and builds _places, the index from package to entry; Add
 * keeps both in step. A reward is due only when neither the file nor the save record says that it
 * was given.
 */
#include "game/publisher/promo/CrossPromoAttributions.h"

#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/phone/DesktopFile.h"
#include "game/economy/currency/IHardCurrencyService.h"

namespace game {

namespace {

Files::Path PlaceOfFile() { return Files::DataFolder() / "CrossPromoSaveData.json"; }

}  // namespace

void CrossPromoAttributions::Load() {
    try {
        _data = Json::Read<CrossPromoSaveData>(Files::Read(PlaceOfFile()).value_or(""), Json::Mode::Save);
    } catch (const std::runtime_error& error) {
        // When reading throws, _data hasn't been assigned and stays empty, so a broken file
        // doesn't stop the game.
        Log::Error(std::string("CrossPromotion save file was invalid! ") + error.what());
    }
    for (size_t i = 0; i < _data.attributions.size(); ++i) _places.emplace(_data.attributions[i].packageName, i);
}

void CrossPromoAttributions::Add(CrossPromoAttribution attribution) {
    // The first entry for a package wins: a click on a game already listed changes nothing. The
    // index is the size before the entry is pushed.
    if (!_places.emplace(attribution.packageName, _data.attributions.size()).second) return;
    _data.attributions.push_back(std::move(attribution));
    Write();
}

bool CrossPromoAttributions::IsRewardDue(const std::string& package) const {
    const auto place = _places.find(package);
    if (place == _places.end() || _data.attributions[place->second].rewardReceived) return false;
    return std::ranges::find(_rewards->Packages, package) == _rewards->Packages.end();
}

// The package must be known already. Gems and mark are saved first; if the game ends before the
// file is written, the mark in _rewards still prevents a second gift.
void CrossPromoAttributions::GiveReward(const std::string& package, int gems) {
    ProjectContainer().Resolve<IHardCurrencyService>().AddGems(gems, "cross_promo", 0);
    _rewards->Packages.push_back(package);
    _rewards.Save();
    _saves.ForceSave();
    _data.attributions[_places.at(package)].rewardReceived = true;
    Write();
}

/// Once for all changes of a frame, and beside the game.
void CrossPromoAttributions::Write() {
    if (std::exchange(_isWriting, true)) return;
    AfterFrames(1, Bind(this, [this] {
                    _isWriting = false;
                    engine::detail::WriteBeside(PlaceOfFile(), Json::Write(_data)).Forget();
                }));
}

}  // namespace game
