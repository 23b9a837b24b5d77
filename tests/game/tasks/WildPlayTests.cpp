#include "engine/math/Random.h"
#include "game/economy/resources/IResourceDataRepository.h"
#include "game/economy/resources/ResourceData.h"
#include "game/tasks/ITask.h"
#include "game/tasks/ITaskProvider.h"
#include "support/Visit.h"

#include <cstdlib>
#include <fstream>
#include <gtest/gtest.h>
#include <unistd.h>

// CINDERHOLD_MINUTES lets her go on for longer, CINDERHOLD_SEED play otherwise.

namespace game {
namespace {

int Asked(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

double MegabytesInUse() {
    long all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

/// A small child has the game: she presses, drags and holds whatever, wherever.
class Child {
public:
    explicit Child(Visit& visit, int seed) : _visit(visit), _random(static_cast<uint32_t>(seed)) {}

    void Act() {
        TestHand hand = _visit.Hand();
        const Vector2 from = Anywhere();
        hand.Press(from);
        _visit.Play(_random.Range(0.03f, 0.3f));
        if (_random.Range(0.f, 1.f) < 0.5f) {
            hand.Move(Anywhere());
            _visit.Play(_random.Range(0.1f, 4.f));
        }
        hand.Release(Anywhere());
        _visit.Play(_random.Range(0.03f, 1.f));
    }
    /// Somebody older plays on for a while, so that there is more to press.
    void GetHelp() {
        if (ITask* task = _visit.Get<ITaskProvider>().CurrentTask()) task->Complete(false);
        for (const Ptr<ResourceData>& resource : _visit.Get<IResourceDataRepository>().Resources()) {
            _visit.Give(resource->Name, 5);
        }
    }

private:
    Vector2 Anywhere() { return {_random.Range(0.f, 1919.f), _random.Range(0.f, 1079.f)}; }

    Visit& _visit;
    Random _random;
};

TEST(WildPlay, NothingBreaksWhateverIsPressed) {
    Visit visit({.FramesPerSecond = 30, .HasQuests = true});
    Child child(visit, Asked("CINDERHOLD_SEED", 1));
    const int minutes = Asked("CINDERHOLD_MINUTES", 2);
    double early = 0;
    for (int minute = 0; minute < minutes; ++minute) {
        const double end = Clock::Now(ClockKind::Unscaled) + 60;
        while (Clock::Now(ClockKind::Unscaled) < end) child.Act();
        child.GetHelp();
        if (minute == 10) early = MegabytesInUse();
        if (minute % 10 == 9) visit.ComeBack();
    }
    if (early > 0) EXPECT_LT(MegabytesInUse(), early + 100) << "something is kept for ever";
}

}  // namespace
}  // namespace game
