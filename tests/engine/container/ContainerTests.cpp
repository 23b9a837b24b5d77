/*
 * Checks a dependency injection container: what it passes to constructors, how long its objects
 * live, how a child container relates to its parent, and what its errors say. Small services with
 * fixed answers feed Timers, which writes all it was given into one text, so a single comparison
 * covers the forms of injection. Initialize and Dispose write to a shared Log, which shows the
 * order of the lifetimes.
 */
namespace engine {
namespace {

std::string Log;

struct IClock {
    virtual ~IClock() = default;
    virtual int Now() const = 0;
};
struct INamed {
    virtual ~INamed() = default;
    virtual std::string Name() const = 0;
};

struct DeviceClock : Object, IClock, INamed, IInitializable, IDisposable {
    int Now() const override { return 7; }
    std::string Name() const override { return "device"; }
    void Initialize() override { Log += "init "; }
    void Dispose() override { Log += "clock gone "; }
};
struct Tuning {
    int Speed = 3;
};

// Taken by value as one constructor parameter, it has its fields filled by the container, so a
// class can ask for much without a long parameter list.
struct TimerDependencies : Dependencies {
    IClock& Clock;
    Container& Home;
    Optional<Container> Missing;
    Tuning Values;
};
struct Timers : Object, IDisposable {
    Timers(IClock& clock, const Tuning& tuning, All<INamed> names, Named<INamed, "spare"> spare, TimerDependencies more)
        : Text(std::to_string(clock.Now()) + std::to_string(tuning.Speed) + " " + spare->Name() + " " +
               std::to_string(more.Clock.Now() + more.Values.Speed)) {
        // The order of the bindings shows here, since the names are added as the container lists
        // them.
        for (const INamed& name : names) Text += " " + name.Name();
    }
    void Dispose() override { Log += "timers gone "; }
    std::string Text;
};

struct Spare : Object, INamed {
    std::string Name() const override { return "spare"; }
};

struct Hen;
// Egg and Hen need each other to be constructed, so neither can be made first.
struct Egg : Object {
    explicit Egg(Hen&) {}
};
struct Hen : Object {
    explicit Hen(Egg&) {}
};

// Gives an empty text if resolving succeeds, so a test that looks for part of a message fails then
// too.
template <class T>
std::string ErrorOfResolving(Container& container) {
    try {
        container.Resolve<T>();
    } catch (const InjectionError& error) {
        return error.what();
    }
    return {};
}

TEST(Containers, ServeEveryFormOfParameterWhateverTheOrderOfBinding) {
    Log.clear();
    {
        const auto container = New<Container>();
        // Timers is bound before anything it needs, so the container may look for the dependencies
        // only when it creates the object.
        container->Bind<Timers>().ToSelf().Single();
        container->Bind<INamed>().To<Spare>().Single().Id("spare");
        container->Bind<IClock, INamed>().To<DeviceClock>().Single();
        container->Bind<Tuning>().Instance(Tuning{5});
        container->CreateEager();
        container->Initialize();
        // Clock 7 and speed 5 give "75", the named spare follows, 7 + 5 gives "12", and then come
        // both INamed in the order they were bound.
        EXPECT_EQ(container->Resolve<Timers>().Text, "75 spare 12 spare device");
        // One object serves both interfaces. The binding with an id doesn't compete when INamed is
        // asked for without one, though All does include it.
        EXPECT_EQ(dynamic_cast<IClock*>(&container->Resolve<INamed>()), &container->Resolve<IClock>());
        EXPECT_EQ(&container->Resolve<Timers>(), &container->Resolve<Timers>());
    }
    // The container died at the end of the block. Timers uses the clock and so goes before it,
    // although it was bound first, and the clock was initialized once in spite of its two
    // services.
    EXPECT_EQ(Log, "init timers gone clock gone ");
}

TEST(Containers, HideTheParentsBindingForTheirOwnServicesOnly) {
    const auto project = New<Container>();
    project->Bind<Tuning>().Instance(Tuning{1});
    const auto scene = New<Container>(Ref<Container>(project));
    EXPECT_EQ(scene->Resolve<Tuning>().Speed, 1);
    scene->Bind<Tuning>().Instance(Tuning{2});
    // The child's binding replaces the parent's instead of adding to it, which would be an error
    // for being bound twice. The parent keeps its own value.
    EXPECT_EQ(scene->Resolve<Tuning>().Speed, 2);
    EXPECT_EQ(project->Resolve<Tuning>().Speed, 1);
}

TEST(Containers, TellWhatIsWrongAndWhoAsked) {
    const auto container = New<Container>();
    container->Bind<Hen>().ToSelf().Single();
    container->Bind<Egg>().ToSelf().Single();
    EXPECT_THAT(ErrorOfResolving<Hen>(*container),
                testing::AllOf(testing::HasSubstr("circle"), testing::HasSubstr("Egg")));

    container->Bind<Timers>().ToSelf().Single();
    EXPECT_THAT(ErrorOfResolving<Timers>(*container),
                testing::AllOf(testing::HasSubstr("IClock isn't bound"), testing::HasSubstr("Timers")));

    // Binding the same service twice is accepted here; the error comes when a single one is asked
    // for.
    container->Bind<Tuning>().Instance(Tuning{});
    container->Bind<Tuning>().Instance(Tuning{});
    EXPECT_THAT(ErrorOfResolving<Tuning>(*container), testing::HasSubstr("bound 2 times"));
}

TEST(Containers, KeepWhatWasBoundBesideAnInstallerThatFailed) {
    struct Faulty : Installer {
        void Install(Container& container) override {
            container.Bind<INamed>().To<Spare>().Single();
            // DeviceClock isn't bound, so Resolve throws. Bind<IClock>() has already run by then,
            // which leaves a binding that was begun but never got its instance.
            container.Bind<IClock>().Instance(container.Resolve<DeviceClock>());
        }
    };
    const auto container = New<Container>();
    EXPECT_THROW(container->Install<Faulty>(), InjectionError);
    // After the failure the container must still take new bindings and serve both these and the
    // one made before the throw.
    container->Bind<Tuning>().Instance(Tuning{.Speed = 5});
    EXPECT_EQ(container->Resolve<Tuning>().Speed, 5);
    EXPECT_EQ(container->Resolve<INamed>().Name(), "spare");
}

}  // namespace
}  // namespace engine
