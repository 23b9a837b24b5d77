// The bus may cost little more than the event underneath.
#include "engine/scene/Application.h"
#include "game/messaging/MessagingService.h"

#include <benchmark/benchmark.h>

namespace game {
namespace {

struct Hit {
    int Damage = 1;
};
struct Target : Object {
    // A single subtraction, so that the time is nearly all for the delivery.
    void OnHit(const Hit& hit) { Health -= hit.Damage; }
    int Health = 0;
};

// The vector begins with 100 empty pointers, each of which is then filled with a target of its
// own.
std::vector<Ptr<Target>> MakeTargets() {
    std::vector<Ptr<Target>> targets(100);
    for (Ptr<Target>& target : targets) target = New<Target>();
    return targets;
}

// One iteration reaches 100 listeners: divide by 100 for the price of one. The targets are
// declared before the bus and so outlive it.
void PublishMessage(benchmark::State& state) {
    const std::vector<Ptr<Target>> targets = MakeTargets();
    const auto service = New<MessagingService>();
    IMessagingService& bus = *service;
    for (const Ptr<Target>& target : targets) {
        bus.Subscribe<Hit>(Bind<&Target::OnHit>(target.Get()), SubscriptionType::Permanent);
    }
    for (auto _ : state) bus.Publish(Hit{});
}
BENCHMARK(PublishMessage);

// The same targets and handler without the bus, so the difference to PublishMessage is what the
// bus adds.
void PublishMessagePlain(benchmark::State& state) {
    const std::vector<Ptr<Target>> targets = MakeTargets();
    Event<const Hit&> raised;
    for (const Ptr<Target>& target : targets) raised.Add(Bind<&Target::OnHit>(target.Get()));
    for (auto _ : state) raised(Hit{});
}
BENCHMARK(PublishMessagePlain);

}  // namespace
}  // namespace game
