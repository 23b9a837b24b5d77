/*
 * Keeps one tile in step with the game that CrossPromoManager offers. While the place is enabled
 * it listens to OnItemChanged, and each change throws the old tile away and builds a new one from
 * the current item. A press goes back to the manager, which opens the store. Without a manager the
 * place stays empty.
 */
#include "engine/scene/Scenes.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/CrossPromoManager.h"
#include "game/publisher/promo/PromoFiles.h"
#include "game/publisher/promo/PromoScreen.h"
#include "game/publisher/promo/PromoText.h"
#include "game/ui/toolkit/buttons/BaseButton.h"

namespace game {

/// The tile with another game.
class PromoTile final : public Component {
public:
    Ref<PromoScreen> Screen;
    Ref<Label> Title;
    Ref<BaseButton> Button;
    REFLECT(PromoTile, Screen, Title, Button)
};
REGISTER_TYPE(PromoTile);

/// A place for it: empty while there is no game to show.
class CrossPromoWindowed final : public Component {
public:
    void Construct(Optional<CrossPromoManager> games) { _games = games; }
    void OnEnable() override {
        if (!_games) return;
        _subscriptions.Add(_games->OnItemChanged, Bind<&CrossPromoWindowed::Refresh>(this));
        // Changes made while the place was disabled weren't heard, so it asks for the current item
        // itself.
        Refresh();
    }
    void OnDisable() override {
        _subscriptions.Clear();
        if (_tile) Destroy(Ref<Object>(_tile));
    }

private:
    void Refresh() {
        // The old tile goes before the new item is known: if there is none, the place is left
        // empty.
        if (_tile) Destroy(Ref<Object>(_tile));
        const CrossPromoItem* item = _games->ItemForTile();
        // Without an item the tile isn't even loaded.
        const Ptr<SceneObject> original = item ? Assets::Load<SceneObject>("UI/Promotion/Tile") : nullptr;
        if (!original) return;
        _tile = Scenes::ActiveContainer().Instantiate(*original, {.Parent = Ref<SceneObject>(&Owner())});
        const Ref<PromoTile> tile = _tile->Get<PromoTile>();
        tile->Title->SetPlain(true);
        tile->Title->SetText(PromoText::GetShortTitle(item->title));
        // A video name that leads out of the cache folder has no place; the tile then has its
        // title and button, but no clip.
        if (const auto clip = _games->Files().PlaceOf(item->video)) tile->Screen->ShowClip(*clip);
        tile->Button->Subscribe(Bind(this, [this] {
            // The package is asked for at the press, not remembered from when the tile was built.
            PublisherSdk::SendEvent("crosspromo_windowed_clicked", _games->CurrentPackage());
            _games->OpenStore();
        }));
    }

    Ref<CrossPromoManager> _games;
    Subscriptions _subscriptions;
    Ref<SceneObject> _tile;

public:
    REFLECT(CrossPromoWindowed)
};
REGISTER_TYPE(CrossPromoWindowed);

}  // namespace game
