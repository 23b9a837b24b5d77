/*
 * Makes tweens for values of a few types, either on an object's property or handed to a callback,
 * and defines the typed calls of TweenOf that change their start and end. Both kinds run on a
 * PropertyMotion of the value's type. The templates are defined here and not in a header, so the
 * types listed explicitly are the ones other code can link to.
 */
#include "engine/animation/TweenMotion.h"
#include "engine/math/Color.h"
#include "engine/math/Quaternion.h"

namespace engine {

using detail::PropertyMotion;
using detail::ValueMotion;

namespace {

// There is no target and the getter is empty, so the start has to come from From before the tween
// is handed out. From returns a reference to the temporary handle, which is copied into the
// result.
template <class T>
TweenOf<T> HandOut(const T& from, const T& to, float seconds, Delegate<void(T)> onValue) {
    detail::TweenRecord& tween =
        detail::NewTweenOf<PropertyMotion<T>>(nullptr, seconds, Delegate<T()>(), std::move(onValue), to);
    return TweenOf<T>(tween).From(from, false);
}

}  // namespace

template <class T>
TweenOf<T> detail::AnimateProperty(Object& target, Delegate<T()> get, Delegate<void(T)> set, T end, float seconds) {
    return TweenOf<T>(NewTweenOf<PropertyMotion<T>>(&target, seconds, std::move(get), std::move(set), end));
}
// A further property type needs its own line here, or its callers fail to link.
template TweenOf<int> detail::AnimateProperty(Object&, Delegate<int()>, Delegate<void(int)>, int, float);
template TweenOf<float> detail::AnimateProperty(Object&, Delegate<float()>, Delegate<void(float)>, float, float);
template TweenOf<Vector2> detail::AnimateProperty(Object&, Delegate<Vector2()>, Delegate<void(Vector2)>, Vector2,
                                                  float);
template TweenOf<Vector3> detail::AnimateProperty(Object&, Delegate<Vector3()>, Delegate<void(Vector3)>, Vector3,
                                                  float);
template TweenOf<Color> detail::AnimateProperty(Object&, Delegate<Color()>, Delegate<void(Color)>, Color, float);

TweenOf<int> Tween::Value(int from, int to, float seconds, Delegate<void(int)> onValue) {
    return HandOut(from, to, seconds, std::move(onValue));
}
TweenOf<float> Tween::Value(float from, float to, float seconds, Delegate<void(float)> onValue) {
    return HandOut(from, to, seconds, std::move(onValue));
}
TweenOf<Vector2> Tween::Value(Vector2 from, Vector2 to, float seconds, Delegate<void(Vector2)> onValue) {
    return HandOut(from, to, seconds, std::move(onValue));
}
TweenOf<Vector3> Tween::Value(Vector3 from, Vector3 to, float seconds, Delegate<void(Vector3)> onValue) {
    return HandOut(from, to, seconds, std::move(onValue));
}
TweenOf<Color> Tween::Value(Color from, Color to, float seconds, Delegate<void(Color)> onValue) {
    return HandOut(from, to, seconds, std::move(onValue));
}

// The cast is unchecked: a TweenOf must wrap a record whose motion has the same value type. If
// Find gives null nothing is set, and the chain of calls still goes on.
template <class T>
TweenOf<T>& TweenOf<T>::From(T value, bool immediately) {
    if (detail::TweenRecord* tween = Find()) static_cast<ValueMotion<T>*>(tween->Motion)->SetStart(value, immediately);
    return *this;
}

template <class T>
TweenOf<T>& TweenOf<T>::ChangeEnd(T value) {
    if (detail::TweenRecord* tween = Find()) {
        static_cast<ValueMotion<T>*>(tween->Motion)->ChangeEnd(value);
        // Asked after the change, as the length may depend on the new end. A root whose motion
        // gives a length starts again from 0 with it. Otherwise the timing stays: 0.5 seconds into
        // a tween of 2, the new end is reached in the remaining 1.5.
        const std::optional<double> length = tween->Motion->Length();
        if (length && !tween->Parent) {
            tween->Length = *length;
            tween->Elapsed = 0;
        }
    }
    return *this;
}

template class TweenOf<int>;
template class TweenOf<float>;
template class TweenOf<Vector2>;
template class TweenOf<Vector3>;
template class TweenOf<Color>;
template class TweenOf<Quaternion>;

}  // namespace engine
