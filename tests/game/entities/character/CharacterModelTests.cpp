/*
 * Checks what a CharacterModel tells others about its way, its enemies and its loot. Note writes a
 * short name into Log whenever an event is raised, Take reads and empties it, and the dummies keep
 * what they are told in Heard. The words in these strings stand in the order of the calls, so a
 * missing, doubled or misplaced message shows up in the comparison.
 */
#include "Dummies.h"
#include "HeroWorld.h"
#include "game/publisher/AdvertEvents.h"

namespace game {
namespace {

class CharacterModels : public HeroWorld {
protected:
    /// Writes the event's name whenever it is raised.
    template <class... Args>
    void Note(Event<Args...>& event, const std::string& name) {
        // The name is copied, since the listener outlives the argument.
        event.Add(Bind([this, name] { Log += name + " "; }));
    }
    std::string Take() { return std::exchange(Log, {}); }

    CharacterModel& Model = Hero->Model();
    std::string Log;
};

TEST_F(CharacterModels, TellOnceWhenTheWayClosesAndOpens) {
    bool isFree = false;
    Model.IsPathFree.Answer(Bind([&] { return isFree; }));
    Note(Model.OnRotateTo, "turn");
    Note(Model.OnMoveTo, "move");
    Note(Model.OnObstacleAhead, "closed");
    Note(Model.OnObstacleDisappear, "open");
    Model.MoveTo(Vector3::Forward, 1);
    EXPECT_EQ(Take(), "turn closed ");
    Model.MoveTo(Vector3::Forward, 1);
    EXPECT_EQ(Take(), "turn ");
    // Blocked or free, the character turns. The change itself is told once: "closed" on the first
    // blocked step, "open" after the first move that succeeds.
    isFree = true;
    Model.MoveTo(Vector3::Forward, 1);
    EXPECT_EQ(Take(), "turn move open ");
    Model.MoveTo(Vector3::Forward, 1);
    EXPECT_EQ(Take(), "turn move ");
}

TEST_F(CharacterModels, TellEnemiesWhatTheyAreToTheCharacter) {
    const auto first = DummyEnemy::Make(), second = DummyEnemy::Make();
    Note(Model.OnTargetLost, "lost");
    Model.CallTargetLostEvent();
    EXPECT_EQ(Take(), "");
    Model.CallTargetNoticedEvent(first);
    // Noticing the same enemy again tells it nothing; noticing another tells the former one that
    // it is lost.
    Model.CallTargetNoticedEvent(first);
    Model.CallTargetNoticedEvent(second);
    EXPECT_EQ(first->Heard, "noticed lost ");
    Model.CallTargetCatchedEvent(first);
    Model.CallTargetCatchedEvent(second);
    EXPECT_EQ(first->Heard, "noticed lost target lost ");
    EXPECT_EQ(second->Heard, "noticed target ");
    // First the noticed one is let go, then the catch is forgotten, and only then the target is lost.
    Model.CallTargetUnnoticedEvent();
    EXPECT_FALSE(Model.Noticed);
    Model.CallTargetUnnoticedEvent();
    EXPECT_EQ(Take(), "");
    Model.CallTargetUnnoticedEvent();
    EXPECT_EQ(Take(), "lost ");
    // Losing the target doesn't clear it, so users have to ask IsTargetValid, which turns false
    // once its health is gone.
    EXPECT_EQ(Model.Target, Ref<IEnemyDamageable>(second));
    second->Health = 0;
    EXPECT_FALSE(Model.IsTargetValid());
}

TEST_F(CharacterModels, AskForOneAdvertWithEachThingThatIsBroken) {
    int adverts = 0;
    EventHolder<AdvertEvents::AskInterstitial>::AddListener(Bind([&] { ++adverts; }));
    Note(Model.OnLootDestroyed, "destroyed");
    Model.CallLootEvent();  // nothing there
    EXPECT_EQ(adverts, 0);
    EXPECT_EQ(Take(), "destroyed ");

    const auto thing = DummyThing::Make();
    thing->Health = 20;  // two hits of the first tool
    Model.CallLootCatchedEvent(thing);
    Model.CallLootEvent();
    EXPECT_EQ(adverts, 0);
    // The first of these calls deals the second hit, breaks the thing and brings the advert. The
    // other three find it broken: no hit and no advert, but "destroyed" is told each time, four
    // times in all.
    for (int i = 0; i < 4; ++i) Model.CallLootEvent();
    EXPECT_EQ(thing->Heard, "hit hit ");
    EXPECT_EQ(adverts, 1);
    EXPECT_EQ(Take(), "destroyed destroyed destroyed destroyed ");
    thing->Health = 10;  // it has grown again
    for (int i = 0; i < 3; ++i) Model.CallLootEvent();
    EXPECT_EQ(adverts, 2);
}

TEST_F(CharacterModels, GiveBackTheirPlacesAroundThings) {
    const auto first = DummyThing::Make(), second = DummyThing::Make(), third = DummyThing::Make();
    Note(Model.OnLootLost, "lost");
    Note(Model.OnLootFind, "found");
    Model.CallOnLootFindEvent(first);
    Model.CallLootCatchedEvent(first);
    // Turning to the second thing ends the catch of the first: "lost" is told before the new
    // "found", and Lootable is left empty.
    Model.CallOnLootFindEvent(second);
    EXPECT_EQ(Take(), "found lost found ");
    EXPECT_EQ(first->Heard, "reserved given back given back ");
    EXPECT_EQ(second->Heard, "reserved ");
    EXPECT_FALSE(Model.Lootable);
    // The second thing was found but not caught, and still gets its place back.
    Model.CallOnLootFindEvent(third);
    EXPECT_EQ(second->Heard, "reserved given back ") << "it turned to another one on the way";
}

}  // namespace
}  // namespace game
