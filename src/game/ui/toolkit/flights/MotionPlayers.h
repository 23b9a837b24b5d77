/*
 * Declares the players that turn a request for icons into flights, one class for each form of
 * flight. Each holds its services and a reference to its config, and keeps nothing about flights
 * under way, so calls may overlap. Callers reach the players through the interfaces they
 * implement. Play doesn't wait for the icons: the end is reported through onComplete, which can
 * also run inside the call when nothing flies.
 */
#pragma once

#include "game/ui/toolkit/flights/IMotionPlayers.h"

namespace game {

class ConvertedPickupMotionConfig;
class FlickToUIMotionConfig;
class IUIIconMotionService;
class RadiusToWorldMotionConfig;

// Copied into each player, but the copies refer to the same icon service and registry. Sounds may
// be absent and has to be tested before use.
struct FlightServices : Dependencies {
    IUIIconMotionService& Icons;
    IResourceCounterRegistry& Counters;
    Optional<SoundHandler> Sounds;
};

// Flies icons to a counter with the scatter and flight settings of RadiusSpawnParams, each a
// SpawnDelay after the one before.
class ToUICounterMotionPlayer final : public Object, public IPurchaseExploseMotionPlayer {
public:
    ToUICounterMotionPlayer(FlightServices services, ToUICounterMotionConfig& config)
        : _services(services), _config(config) {}
    const ToUICounterMotionConfig& Config() const override { return _config; }
    void Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
              Callback onComplete) override;
    // The tween ends after the time that the config gives for the last icon. It isn't tied to the
    // icons themselves; what must wait for the real landing belongs in onComplete.
    Tween PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
                        Callback onComplete) override;

private:
    FlightServices _services;
    // A reference, so the config has to outlive the player. Its values are read at each call, not
    // copied when the player is made.
    const ToUICounterMotionConfig& _config;
};

/// Flies in arcs, to a counter or away from one.
class ArcMotionPlayer final : public Object,
                              public ISimpleMoveToCounterMotionPlayer,
                              public ICounterToRectMotionPlayer,
                              public ICounterToWorldMotionPlayer {
public:
    ArcMotionPlayer(FlightServices services, ArcToCounterMotionConfig& config) : _services(services), _config(config) {}
    const ArcToCounterMotionConfig& Config() const override { return _config; }
    float FirstIconArrivalDelay() const override;
    // Counts above MaxCount add no time, as the extra icons don't fly.
    float GetTotalDelay(int count) const override;

    void Play(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
              Callback onComplete) override;
    Tween PlayWithTween(const Ptr<Sprite>& icon, ResourceCounterType counter, const FlightPoint& from, int count,
                        Callback onComplete) override;
    void Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const RectTransform& target, int count,
              Callback onComplete) override;
    void Play(const Ptr<ResourceData>& resource, ResourceCounterType counter, const FlightPoint& target, int count,
              Callback onComplete) override;

private:
    FlightServices _services;
    const ArcToCounterMotionConfig& _config;
};

// Sends icons from the Resource counter to a point. One sound at most is played for the whole
// group, on the last arrival.
class RadiusToWorldMotionPlayer final : public Object, public IRadiusToWorldMotionPlayer {
public:
    RadiusToWorldMotionPlayer(FlightServices services, RadiusToWorldMotionConfig& config)
        : _services(services), _config(config) {}
    void Play(const Ptr<ResourceData>& resource, const FlightPoint& target, int count, Callback onComplete) override;

private:
    FlightServices _services;
    const RadiusToWorldMotionConfig& _config;
};

// Starts all icons of a converted pickup together, with the settings for both a scatter and an
// arc, and plays a tick at the start and a collect sound for each landing.
class ConvertedPickupMotionPlayer final : public Object, public IConvertedPickupMotionPlayer {
public:
    ConvertedPickupMotionPlayer(FlightServices services, ConvertedPickupMotionConfig& config)
        : _services(services), _config(config) {}
    void Play(const Ptr<ResourceData>& resource, const FlightPoint& from, ResourceCounterType counter, int count,
              Callback onComplete) override;

private:
    FlightServices _services;
    const ConvertedPickupMotionConfig& _config;
};

// Flies a single icon and reports one pickup when it lands. For that report it needs the resource
// count and the refresh service besides the flight services.
class FlickToUIMotionPlayer final : public Object, public IFlickToUIMotionPlayer {
public:
    FlickToUIMotionPlayer(FlightServices services, FlickToUIMotionConfig& config, IResourcesService& resources,
                          IResourceCounterRefreshService& refresh)
        : _services(services), _config(config), _resources(resources), _refresh(refresh) {}
    // countSnapshot is the count to report on landing; without it the count of that moment is
    // taken.
    void Play(const Ptr<ResourceData>& resource, const FlightPoint& from, Callback onComplete,
              std::optional<int> countSnapshot) override;

private:
    FlightServices _services;
    const FlickToUIMotionConfig& _config;
    IResourcesService& _resources;
    IResourceCounterRefreshService& _refresh;
};

}  // namespace game
