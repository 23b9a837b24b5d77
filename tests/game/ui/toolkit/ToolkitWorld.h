#pragma once

#include "engine/assets/AssetStore.h"
#include "engine/assets/TreeReader.h"
#include "engine/interface/PointerWorld.h"
#include "game/audio/SoundHandler.h"
#include "game/config/GameConfig.h"
#include "game/ui/toolkit/UIConfig.h"
#include "game/ui/toolkit/UITweensConfig.h"
#include "game/ui/toolkit/buttons/ButtonAnimationConfig.h"

namespace game {

/// Writes down which sounds were asked for.
struct SoundRecorder final : SoundHandler {
    void PlayButton(const Ptr<AudioData>& overrideAudio) override {
        Played.push_back(overrideAudio ? "own" : "button");
    }
    void PlayUI(const Ptr<AudioData>&) override { Played.push_back("ui"); }
    void PlayBlockedAction() override { Played.push_back("blocked"); }
    std::vector<std::string> Played;
};

/// A canvas with a mouse, the game's content, and elements that tests write as designers do.
class ToolkitWorld : public PointerWorld {
public:
    ToolkitWorld() {
        AssetStore::Current().AddRoot("content");
        AssetStore::Current().AddRoot("build/content");
        Config->UITweens = Assets::Load<UITweensConfig>("ScriptableObjects/UITweensConfig");
        Config->UI = Assets::Load<UIConfig>("ScriptableObjects/UIConfig");
        GameConfig::Instance = Config;
        ProjectContainer().Bind<SoundHandler>().Instance(*Sounds);
        ProjectContainer().Bind<IButtonAnimationConfig>().Asset<ButtonAnimationConfig>("Configs/ButtonAnimationConfig");
    }
    /// Onto the canvas, injected before it wakes.
    Ref<SceneObject> Put(std::string_view json) {
        const JsonDocument document{std::string(json)};
        TreeReader reader(document);
        const Ptr<SceneObject> tree = reader.ReadTree(document.Root());
        reader.Finish();
        ProjectContainer().Inject(*tree);
        tree->SetParent(Ref<SceneObject>(Root->Owner()), KeepWorld::No);
        return tree;
    }

    /// Counts its calls.
    Callback Count(int& calls) {
        calls = 0;
        return Bind([&calls] { ++calls; });
    }

    Ptr<SoundRecorder> Sounds = New<SoundRecorder>();
    Ptr<GameConfig> Config = New<GameConfig>();  // only what concerns the interface
};

}  // namespace game
