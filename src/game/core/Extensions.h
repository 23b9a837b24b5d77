#pragma once

// Small helpers that many features use and that the engine doesn't have.

namespace game {

inline Vector3 WithY(Vector3 vector, float y) { return {vector.X, y, vector.Z}; }

/// Percent of a positive maximum.
inline float GetPercentage(float currentValue, float maxValue) { return currentValue * 100 / maxValue; }

/// With a generator of its own, so that the order of the shared draws stays as it is.
template <class List>
List& Shuffle(List& list) {
    Random(Random::FreshSeed()).Shuffle(list);
    return list;
}

/// Starts all of them at once on the component, and ends when the last one has ended.
Routine WaitAll(Ref<Component> component, std::vector<Routine> routines);

/// The nearest below, level by level, inactive objects included.
template <class T>
Ref<T> GetInChildrenByLevel(SceneObject& context, bool excludeSelf = false) {
    std::vector<Ref<SceneObject>> open = excludeSelf ? context.Children() : std::vector{Ref<SceneObject>(&context)};
    for (size_t i = 0; i < open.size(); ++i) {
        if (const Ref<T> found = open[i]->Get<T>()) return found;
        const std::vector<Ref<SceneObject>> children = open[i]->Children();
        open.insert(open.end(), children.begin(), children.end());
    }
    return {};
}

struct DateTimeExtension {
    static bool IsAnotherDay(DateTime date, DateTime compareDay) { return date.Date() != compareDay.Date(); }
    /// Midnight at the start of the next day.
    static DateTime Tommorow(DateTime date) { return date.Date() + TimeSpan::FromDays(1); }
};

/// Texts with markup tags: what stands in angle brackets isn't seen.
struct StringHelper {
    static int GetVisibleCount(std::string_view text);
    /// The head ends right behind its last visible character, at least one and at most `max`.
    static void SplitVisible(std::string_view text, int max, std::string& head, std::string& tail);
};

/// Gives back the memory of assets that nobody uses, once at a time.
struct MemoryPressureHelper {
    static constexpr int64_t HighMemoryBytes = 786432000;  // 750 MiB
    static void TryCleanupBeforeAd(Component& host);
    static void TryCleanupOnPause(Component& host, bool pause);
};

/// A name for ever for an object of a scene: its saved state is found by it.
struct ObjectUniqueId {
    std::string ID;
    void ResetId();
    /// An empty one in content is told as an error, since the object's saved state would never be found again.
    void OnLoaded() const;
    REFLECT(ObjectUniqueId, ID)
};

/// Destroys its object some time after each enabling.
class AutoDestroy : public Component {
public:
    void OnEnable() override;

private:
    float delayInSeconds = 1;

public:
    REFLECT(AutoDestroy, AS(delayInSeconds, "DelayInSeconds"))
};

/// Orders the hierarchy for designers: what is put below it moves to the top level.
class Spliter : public Component {
public:
    void OnEnable() override { Owner().DetachChildren(); }
    void OnChildrenChanged() override { Owner().DetachChildren(); }
    REFLECT(Spliter)
};

// Forms in which saved records keep geometry and colours.

struct Vector2Serializable {
    float x = 0, y = 0;
    Vector2Serializable() = default;
    Vector2Serializable(Vector2 v) : x(v.X), y(v.Y) {}
    operator Vector2() const { return {x, y}; }
    REFLECT(Vector2Serializable, x, y)
};
struct Vector3Serializable {
    float x = 0, y = 0, z = 0;
    Vector3Serializable() = default;
    Vector3Serializable(Vector3 v) : x(v.X), y(v.Y), z(v.Z) {}
    operator Vector3() const { return {x, y, z}; }
    REFLECT(Vector3Serializable, x, y, z)
};
struct QuaternionSerializable {
    float x = 0, y = 0, z = 0, w = 1;
    QuaternionSerializable() = default;
    QuaternionSerializable(Quaternion q) : x(q.X), y(q.Y), z(q.Z), w(q.W) {}
    operator Quaternion() const { return {x, y, z, w}; }
    REFLECT(QuaternionSerializable, x, y, z, w)
};
struct ColorSerializable {
    float r = 0, g = 0, b = 0, a = 1;
    ColorSerializable() = default;
    ColorSerializable(Color c) : r(c.R), g(c.G), b(c.B), a(c.A) {}
    operator Color() const { return {r, g, b, a}; }
    REFLECT(ColorSerializable, r, g, b, a)
};

}  // namespace game
