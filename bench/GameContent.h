#pragma once

#include "engine/assets/AssetStore.h"
#include "engine/scene/LayerTable.h"

/// The game's own content for one benchmark, whatever the others did before it, and nothing of it behind it.
struct GameContent {
    GameContent() {
        engine::AssetStore::Current().Clear();
        engine::AssetStore::Current().AddRoot("content");
        engine::AssetStore::Current().AddRoot("build/content");
        engine::LayerTable::Apply();
    }
    ~GameContent() { engine::AssetStore::Current().Clear(); }
};
