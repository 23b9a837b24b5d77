/*
 * Reads JSON content into reflected objects and checks the references, the problems reported and
 * the event lists that come out of it. ContentReader's Read parses a text and fills the Target
 * station through a JsonReader, which asks Names to turn texts such as "#a" into objects. Mistakes
 * come back as a list of lines instead of an exception. Event lists are then run with Invoke, and
 * each Bridge notes in Deeds what was called on it.
 */
#include "engine/data/EventList.h"
#include "engine/data/JsonReader.h"
#include "engine/data/OrderedMap.h"
#include "engine/data/RecordCopier.h"

namespace engine {
namespace {

using testing::ElementsAre;
using testing::StartsWith;

enum class Mood { Calm, Angry };
REFLECT_ENUM(Mood, Calm, Angry)

class Bridge : public Object {
public:
    void SetActive(bool isActive) { Deeds.push_back(isActive ? "on" : "off"); }
    // Throws so that a test can see whether the rest of an event list still runs.
    void Fail() { throw std::runtime_error("it fails"); }
    // Tells whether the argument is the very object it is called on, which shows where a copied
    // reference leads.
    void Follow(Ref<Bridge> other) { Deeds.push_back(other == Ref<Bridge>(this) ? "self" : "other"); }
    void Feel(Mood mood) { Deeds.emplace_back(NameOf(mood)); }
    std::vector<std::string> Deeds;
};
REGISTER_TYPE(Bridge);
CALLABLE(Bridge, SetActive, Fail, Follow, Feel);

struct Part {
    int Size = 1;
    // Not among the reflected fields, so only OnLoaded can change it.
    int TimesLoaded = 0;
    void OnLoaded() { ++TimesLoaded; }
    REFLECT(Part, Size)
};

class Station : public Object {
public:
    // A Ref doesn't keep its object alive, while the Ptr in the list below does.
    Ref<Bridge> Way;
    std::vector<Ptr<Bridge>> Owned;
    Part Tool;
    EventList OnComplete;
    REFLECT(Station, Way, Owned, Tool, OnComplete)
};
REGISTER_TYPE(Station);

class Names final : public IReferenceResolver {
public:
    // Gives an empty text on success and otherwise the problem, to which the reader adds line and
    // field. Set refuses an object that the field's type can't hold.
    std::string Resolve(std::string_view reference, const ReferenceOperations& type, void* field) override {
        const auto found = Targets.find(reference);
        if (found == Targets.end()) return "nothing is called " + std::string(reference);
        return type.Set(field, found->second.Get()) ? "" : "of another type";
    }
    OrderedMap<std::string, Ptr<Object>> Targets;
};

class ContentReader : public testing::Test {
protected:
    ContentReader() {
        References.Targets["#a"] = A;
        References.Targets["#b"] = B;
        // A Station is no Bridge, so this name exists but doesn't fit the fields that want one.
        References.Targets["#station"] = New<Station>();
    }
    /// Gives the problems.
    std::vector<std::string> Read(std::string_view text) {
        const JsonDocument document(text);
        JsonReader reader(document, Json::Mode::Content, &References);
        // The names in braces belong to the surrounding format and are passed over instead of
        // being reported as unknown.
        reader.ReadFields(document.Root(), *Target, {"type", "enabled"});
        return reader.Problems();
    }
    const Ptr<Bridge> A = New<Bridge>();
    Ptr<Bridge> B = New<Bridge>();
    const Ptr<Station> Target = New<Station>();
    Names References;
};

TEST_F(ContentReader, ResolvesReferencesAndTellsRecordsThatTheyAreLoaded) {
    EXPECT_THAT(Read(R"({"type":"Station","enabled":false,"Way":"#a","Owned":["#b",null],"Tool":{"Size":3}})"),
                ElementsAre());
    EXPECT_EQ(Target->Way, Ref<Bridge>(A));
    // A null in a list keeps its place as an empty entry.
    EXPECT_THAT(Target->Owned, ElementsAre(B, Ptr<Bridge>()));
    EXPECT_EQ(Target->Tool.Size, 3);
    EXPECT_EQ(Target->Tool.TimesLoaded, 1);
    // In a later read null clears a reference that was set.
    EXPECT_THAT(Read(R"({"Way":null})"), ElementsAre());
    EXPECT_FALSE(Target->Way.IsSet());
}

TEST_F(ContentReader, GoesOnAfterMistakes) {
    EXPECT_THAT(
        Read(R"({"Way":"#c","Owned":["#a","#station"],"Tool":{"Size":"big"},"Extra":1,"OnComplete":[
        {"target":"#a","call":"Explode"},{"target":"#a","call":"SetActive"},{"target":"#a","call":"Fail","value":1},
        {"call":"Fail"},{"target":"#a","call":"SetActive","value":1}]})"),
        ElementsAre("line 1, Extra: unknown field", "line 1, Way: nothing is called #c",
                    "line 1, Owned[1]: of another type", StartsWith("line 1, Tool.Size: expected a whole"),
                    R"(line 2, OnComplete[0]: Bridge has no operation "Explode")",
                    "line 2, OnComplete[1]: SetActive needs a value", "line 2, OnComplete[2]: Fail takes no value",
                    "line 3, OnComplete[3]: the target is missing",
                    "line 3, OnComplete[4].value: expected true or false, found 1"));
}

TEST_F(ContentReader, InvokesEventListsInOrderWithoutTheDead) {
    EXPECT_THAT(Read(R"({"OnComplete":[
        {"target":"#a","call":"SetActive","value":true}, {"target":"#b","call":"SetActive","value":true},
        {"target":"#a","call":"Fail"}, {"target":"#a","call":"Follow","value":"#a"},
        {"target":"#a","call":"Feel","value":"Angry"}]})"),
                ElementsAre());
    // The resolver's map owns B too, so both owners have to let go before B dies. That the list
    // still works shows that it keeps the objects themselves and not their names.
    References.Targets.clear();
    B = nullptr;
    Invoke(Target->OnComplete);
    // The call on the dead B is left out, and the exception from Fail doesn't stop the two calls
    // after it.
    EXPECT_THAT(A->Deeds, ElementsAre("on", "self", "Angry"));
}

TEST_F(ContentReader, CopiesOfEventListsCallTheirOwnObjects) {
    Read(R"({"OnComplete":[{"target":"#a","call":"Follow","value":"#a"}]})");
    struct Copier : RecordCopier {
        // Tells the copier which object takes the place of another; what has no counterpart stays
        // the same.
        Object* CounterpartOf(Object* target) override { return target == From ? To : target; }
        Object* From = nullptr;
        Object* To = nullptr;
    } copier;
    copier.From = A.Get();
    copier.To = B.Get();
    const Ptr<Object> copy = copier.CopyRecord(*Target);
    Invoke(Cast<Station>(copy)->OnComplete);
    EXPECT_THAT(A->Deeds, ElementsAre());
    // "self" needs both the target and the argument to be replaced. With only the target replaced
    // B would note "other".
    EXPECT_THAT(B->Deeds, ElementsAre("self"));
}

}  // namespace
}  // namespace engine
