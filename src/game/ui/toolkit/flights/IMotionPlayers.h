#pragma once

#include "game/economy/resources/IResourceCounterRegistry.h"
#include "game/ui/toolkit/flights/FlightPoint.h"

// One call for each kind of flight. All of them:
// - fly one icon for each piece, but never more than their settings allow, a little later each;
// - change neither the store nor a counter, but for IFlickToUIMotionPlayer: count first, with AddResourceSilent, then
//   fly, and tell the counter at the end, with IResourceCounterRefreshService;
// - call back exactly once, when the last icon has landed; at once if there is nothing to fly or nowhere to fly to.

namespace game {

class ArcToCounterMotionConfig;
class ToUICounterMotionConfig;

/// Icons burst out of a place and fly to a counter: purchases, rewards, loot.
class IPurchaseExploseMotionPlayer {
public:
    virtual ~IPurchaseExploseMotionPlayer() = default;
    virtual const ToUICounterMotionConfig& Config() const = 0;
    virtual void Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
                      Callback onComplete = {}) = 0;
    /// The tween ends when the last icon lands.
    virtual Tween PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from,
                                int count, Callback onComplete = {}) = 0;
};

/// The same in an arc, without the burst.
class ISimpleMoveToCounterMotionPlayer {
public:
    virtual ~ISimpleMoveToCounterMotionPlayer() = default;
    virtual const ArcToCounterMotionConfig& Config() const = 0;
    virtual void Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
                      Callback onComplete = {}) = 0;
    virtual Tween PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from,
                                int count, Callback onComplete = {}) = 0;
};

/// From a counter to an element of the interface.
class ICounterToRectMotionPlayer {
public:
    virtual ~ICounterToRectMotionPlayer() = default;
    virtual float FirstIconArrivalDelay() const = 0;
    virtual void Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const RectTransform& target,
                      int count, Callback onComplete = {}) = 0;
};

/// From a counter into something in the scene that is paid for.
class ICounterToWorldMotionPlayer {
public:
    virtual ~ICounterToWorldMotionPlayer() = default;
    // Both without the time of the scatter at the counter.
    virtual float FirstIconArrivalDelay() const = 0;
    virtual float GetTotalDelay(int count) const = 0;
    virtual void Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const FlightPoint& target,
                      int count, Callback onComplete = {}) = 0;
};

/// From the materials' counter, one after the other, to whatever was pressed.
class IRadiusToWorldMotionPlayer {
public:
    virtual ~IRadiusToWorldMotionPlayer() = default;
    virtual void Play(const Ptr<ResourceData>& resource, const FlightPoint& target, int count,
                      Callback onComplete = {}) = 0;
};

/// Crafted goods burst out of their station all at once and arc to a counter.
class IConvertedPickupMotionPlayer {
public:
    virtual ~IConvertedPickupMotionPlayer() = default;
    virtual void Play(const Ptr<ResourceData>& resource, const FlightPoint& from, ResourceCounterType counter,
                      int count, Callback onComplete = {}) = 0;
};

/// One piece that was picked up flashes, arcs to the materials' counter and is counted there.
class IFlickToUIMotionPlayer {
public:
    virtual ~IFlickToUIMotionPlayer() = default;
    /// The counter shows the snapshot; without one what the store has when the icon lands.
    virtual void Play(const Ptr<ResourceData>& resource, const FlightPoint& from, Callback onComplete = {},
                      std::optional<int> countSnapshot = {}) = 0;
};

}  // namespace game
