#pragma once

#include "game/publisher/promo/PromoRecords.h"

namespace game {

class CrossPromoAttributions;
class CrossPromoUI;
class IAppStatusService;
class PromoFiles;

/// Shows the player one of the publisher's other games after the next, and gives her gems for trying it. Until the
/// configuration switches it on there is nothing but this object.
class CrossPromoManager final : public Object {
public:
    struct Services : Dependencies {
        HttpClient& Http;
        Device& Machine;
        const ApplicationInfo& Application;
        IPhoneBridge& Phone;
        IAppStatusService& AppStatus;
        ISaveService& Saves;
    };
    explicit CrossPromoManager(Services services);
    ~CrossPromoManager() override;

    /// As soon as nothing else is on the screen. Does nothing without a game, or while the window is there.
    void Show(bool isImmediate);
    /// She comes back, maybe with the game.
    void HandleReturn();

    /// What the tile beside the settings shows; null: there is none.
    const CrossPromoItem* ItemForTile() const;
    const std::string& CurrentPackage() const { return _current.androidPackageName; }
    const PromoFiles& Files() const { return *_files; }
    void OpenStore();
    /// Another one, or none.
    Event<> OnItemChanged;

private:
    Task<> InitRoutine();
    Task<> UpdateRoutine();
    Task<> ShowAfterStart();
    Task<> GetNextCrossPromo();
    Task<> Open(float delay);
    bool IsAllowed() const;
    void TryShowCrossPromo(bool isImmediate);
    bool CheckInstalledApp(const CrossPromoItem& item);
    void HandleClick();

    Services _services;
    Ptr<PromoFiles> _files;
    Ptr<CrossPromoAttributions> _attributions;
    CrossPromoData _data;
    std::vector<CrossPromoItem> _items;

    /// Of the next game. Off: there is none, or nobody wants any.
    enum class Step { Off, Waiting, Fetching, Ready };
    Step _step = Step::Off;
    CrossPromoItem _current;  // without a package: none
    bool _isOpening = false;
    bool _isAwaitingInstall = false;
    double _nextShowTime = 0;
    Ref<CrossPromoUI> _window;
};

}  // namespace game
