#pragma once

#include "game/publisher/promo/PromoRecords.h"

namespace game {

class CrossPromoUI;

/// The one game that is shown late in this one. Without a link there is none.
class CrossPromoEndgameConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Configs/CrossPromoEndgameConfig";
    std::string id;
    std::string androidPromotedUrl;
    std::string title;
    std::string description;
    REFLECT(CrossPromoEndgameConfig, id, androidPromotedUrl, title, description)
};

/// Shows it with a new quest, while the camp goes on behind the window.
class CrossPromoEndgameManager final : public Object {
public:
    explicit CrossPromoEndgameManager(Device& device) : _device(device) { InitRoutine().Forget(); }
    void Show(bool isImmediate);

private:
    Task<> InitRoutine();
    Task<> UpdateRoutine();
    Task<> Open(float delay);
    void TryShowCrossPromoEndgame(bool isImmediate);
    void HandleClick();

    Device& _device;
    Ptr<CrossPromoEndgameConfig> _config;
    CrossPromoEndgameData _data;
    double _nextShowTime = 0;
    bool _isOpening = false;
    Ref<CrossPromoUI> _window;
};

}  // namespace game
