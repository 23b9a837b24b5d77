/*
 * Checks the descriptions that the REFLECT macros attach to structs and enumerations. The structs
 * are built so that a described base does not begin where the whole object begins, or sits behind
 * a base without a description. Field places are compared with the real member addresses, which
 * shows whether offsets count from the whole object.
 */
namespace engine {
namespace {

// The values are out of order on purpose: ValuesOf sorts by value and gives 1, 3, 5, not the
// listed order.
enum class Rarity { Common = 1, Epic = 5, Rare = 3 };
REFLECT_ENUM(Rarity, Common, Epic, Rare)

struct Root {
    int Version = 1;
    REFLECT(Root, Version)
};

// Has a virtual table pointer and a field but no description, so Root's fields lie further back
// inside a Tool.
struct Marker {
    virtual ~Marker() = default;
    int64_t Unlisted = 0;
};

struct Tool : Marker, Root {
    int Level = 2;
    // Not listed in the macro, so the visit below must pass over it.
    int Cached = 7;
    std::vector<std::optional<std::string>> Names;
    Rarity Kind = Rarity::Rare;
    Ref<Object> Owner;
    REFLECT_DERIVED(Tool, Root, AS(Level, "_level"), Names, Kind, Owner)
};

TEST(Reflect, ListsBaseFieldsFirstWithStoredNamesAndTheirPlaces) {
    Tool tool;
    std::vector<std::string_view> names;
    std::vector<const void*> places;
    Tool::Describe().ForEachField(&tool, [&](const Field& field, void* value) {
        names.push_back(field.Name);
        places.push_back(value);
    });
    EXPECT_EQ(names, (std::vector<std::string_view>{"Version", "_level", "Names", "Kind", "Owner"}));
    EXPECT_EQ(places, (std::vector<const void*>{&tool.Version, &tool.Level, &tool.Names, &tool.Kind, &tool.Owner}));
}

// Inherits Describe from Tool, so Press can name it as its base although it adds no description.
struct Drill : Tool {};  // not described itself

struct Handle {
    int64_t Length = 0;
};

struct Press : Handle, Drill {
    int Force = 1;
    REFLECT_DERIVED(Press, Drill, Force)
};

TEST(Reflect, FindsFieldsBehindABaseThatIsNotDescribed) {
    Press press;
    const Field* level = Press::Describe().Find("_level");
    // The offset must lead from the start of the Press to Level, across the undescribed Drill in
    // between.
    EXPECT_EQ(reinterpret_cast<std::byte*>(&press) + level->Offset, reinterpret_cast<std::byte*>(&press.Level));
}

TEST(Reflect, KnowsEnumerationsByName) {
    EXPECT_EQ(NameOf(Rarity::Epic), "Epic");
    // No enumerator has the value 9, so the name is empty.
    EXPECT_EQ(NameOf(static_cast<Rarity>(9)), "");
    EXPECT_EQ(ValueOf<Rarity>("Rare"), Rarity::Rare);
    EXPECT_EQ(ValueOf<Rarity>("rare"), std::nullopt);
    EXPECT_EQ(ValuesOf<Rarity>(), (std::vector{Rarity::Common, Rarity::Rare, Rarity::Epic}));
}

}  // namespace
}  // namespace engine
