/*
 * Checks the registry that finds types by name or type id, makes objects, and calls their
 * operations and properties through untyped pointers. Door is a plain base, IOpenable an
 * interface, and Gate joins both. One more class derives from Gate but is never registered, which
 * shows that lookup starts from the object's real type and goes on to its bases. Values pass as
 * void pointers, so the caller must supply exactly the type that the operation or property names.
 */
#include "engine/data/AnyValue.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct IOpenable {
    virtual ~IOpenable() = default;
    virtual void Open() = 0;
};

class Door : public Object {
public:
    float Width() const { return _width; }
    void SetWidth(float width) { _width = width; }
    std::string_view Label() { return _label; }
    void SetLabel(std::string_view label) { _label = label; }
    virtual void Knock() { ++Knocks; }
    // Not virtual: Gate has its own Slam, which hides this one. The registry must pick between
    // them by type, as no virtual call does it.
    void Slam() {}

    int Knocks = 0;

private:
    float _width = 1;
    std::string _label = "oak";
    REFLECT(Door, _width)
};
CALLABLE(Door, Knock, Slam, SetLabel);
PROPERTY(Door, Width, SetWidth);
// Without a setter the property can only be read, and its Set stays null.
PROPERTY(Door, Label);
REGISTER_TYPE(Door);

CALLABLE(IOpenable, Open);

class Gate : public Door, public IOpenable {
public:
    void Open() override { IsOpen = true; }
    void Slam() { IsSlammed = true; }
    // As a coroutine it returns a Task, yet the registry calls it like a plain operation. The test
    // expects its body to have run by the time Call returns.
    Task<int> Close() {
        IsOpen = false;
        co_return 1;
    }
    bool IsOpen = false;
    bool IsSlammed = false;
    static const ComponentType& Marker() { return marker; }
    // The registry takes a type's facts from here: Facts() for Gate must give the address of this
    // very marker.
    template <class T>
    static const ComponentType& FactsFor() {
        return Marker();
    }

private:
    static inline const ComponentType marker{};
};
CALLABLE(Gate, Slam, Close);
REGISTER_TYPE(Gate);

class PortcullisNobodyRegistered : public Gate {};

std::vector<std::string_view> Names(const auto& members) {
    std::vector<std::string_view> names;
    for (const auto* member : members) names.push_back(member->Name);
    return names;
}

TEST(TypeRegistry, MakesAndNamesTypes) {
    const Ptr<Object> gate = TypeRegistry::Find("Gate")->Make();
    EXPECT_EQ(TypeName(*gate), "Gate");
    EXPECT_EQ(KeyOf(*gate), TypeKey(typeid(Gate)));
    EXPECT_EQ(TypeRegistry::Find(typeid(Gate))->Facts(), &Gate::Marker());
    EXPECT_EQ(TypeRegistry::Find("gate"), nullptr);

    const PortcullisNobodyRegistered portcullis;
    EXPECT_EQ(TypeName(portcullis), "PortcullisNobodyRegistered");
    // The class itself is unknown to the registry, so the answer must come by way of Gate.
    EXPECT_TRUE(TypeRegistry::IsDerived(typeid(portcullis), typeid(IOpenable)));
    EXPECT_FALSE(TypeRegistry::IsDerived(typeid(Door), typeid(IOpenable)));
}

TEST(TypeRegistry, EndsTheStartOnANameThatTwoTypesHave) {
    // The exit ends a child process that the test framework starts, so the registry of this
    // process stays as it was.
    EXPECT_EXIT(detail::TypeRegistration(detail::MakeRegisteredType<Gate>("Door")), testing::ExitedWithCode(1), "Door");
}

TEST(TypeRegistry, CallsOperationsOfTheObjectsBasesAndInterfaces) {
    PortcullisNobodyRegistered target;
    // Door's operations come first, then the interface's, then Gate's own. Slam is listed once, at
    // the place Door gave it, although Gate declares it again.
    EXPECT_THAT(Names(TypeRegistry::OperationsOf(target)), ElementsAre("Knock", "Slam", "SetLabel", "Open", "Close"));
    for (const char* name : {"Knock", "Open", "Slam"}) {
        const Operation* operation = TypeRegistry::FindOperation(target, name);
        ASSERT_TRUE(operation) << name;
        EXPECT_EQ(operation->Argument, nullptr);
        operation->Call(target, nullptr);
    }
    EXPECT_EQ(target.Knocks, 1);
    EXPECT_TRUE(target.IsOpen);
    EXPECT_TRUE(target.IsSlammed);  // the derived class's own, which hides the base's
    TypeRegistry::FindOperation(target, "Close")->Call(target, nullptr);
    EXPECT_FALSE(target.IsOpen);

    const Operation* setLabel = TypeRegistry::FindOperation(target, "SetLabel");
    // Argument describes the stored type, here std::string although SetLabel takes a view. That is
    // why the cast below is valid.
    AnyValue label(*setLabel->Argument);
    *static_cast<std::string*>(label.Data()) = "iron, and a text that needs memory of its own";
    const AnyValue copy = label;
    // Emptying the original shows that the copy owns its text; a shared buffer would be gone
    // before the call.
    label = AnyValue();
    setLabel->Call(target, copy.Data());
    EXPECT_EQ(target.Label(), "iron, and a text that needs memory of its own");
    EXPECT_EQ(TypeRegistry::FindOperation(target, "Width"), nullptr);
}

TEST(TypeRegistry, ReadsAndWritesProperties) {
    Gate gate;
    EXPECT_THAT(Names(TypeRegistry::PropertiesOf(gate)), ElementsAre("Width", "Label"));
    const Property* width = TypeRegistry::FindProperty(gate, "Width");
    EXPECT_EQ(width->Type, &ValueTypeOf<float>());
    const float wide = 2.5f;
    width->Set(gate, &wide);
    float read = 0;
    width->Get(gate, &read);
    EXPECT_EQ(read, 2.5f);

    const Property* label = TypeRegistry::FindProperty(gate, "Label");
    // Label returns a view, but Get fills a std::string, so the text that was read doesn't depend
    // on the gate.
    std::string text;
    label->Get(gate, &text);
    EXPECT_EQ(text, "oak");
    EXPECT_EQ(label->Set, nullptr);
}

}  // namespace
}  // namespace engine
