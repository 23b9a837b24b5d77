#pragma once

namespace game {

/// Things to break get their health a few at a time, so that a scene full of them doesn't hold up a frame.
class ILootableInitializationQueue {
public:
    virtual ~ILootableInitializationQueue() = default;
    virtual void Enqueue(const Ref<LootableController>& lootable) = 0;
};

/// Takes long turns behind the curtain, and short ones while the player watches.
class LootableInitializationQueue final : public Object, public ILootableInitializationQueue {
public:
    explicit LootableInitializationQueue(IMessagingService& messagingService);
    ~LootableInitializationQueue() override;

    void Enqueue(const Ref<LootableController>& lootable) override;

private:
    void Initialize(const TickData& tick);
    void ReportDrained();
    void HandleSceneUnloading();
    void HandleFadeHided();

    IMessagingService& _messagingService;
    std::deque<Ref<LootableController>> _pending;
    double _secondsPerFrame;
    bool _isDrainReported = false;
    int _initializedCount = 0;  // in this scene
};

}  // namespace game
