/*
 * Numbers the requests, so that an answer gets through only while its number is still the newest.
 */
#include "engine/navigation/PathSeeker.h"

#include "engine/data/TypeRegistry.h"
#include "engine/navigation/Navigation.h"

namespace engine {

REGISTER_TYPE(PathSeeker);

void PathSeeker::Seek(Vector3 from, Vector3 to, Delegate<void(const Path&)> answer) {
    const int number = ++_newest;
    Navigation* navigation = Navigation::Current();
    // The number has already gone up, so the request before goes unanswered too.
    if (!navigation) return;
    navigation->RequestPath(from, to, Bind(this, [this, number, answer = std::move(answer)](const Path& path) {
                                if (number == _newest) answer(path);
                            }));
}

}  // namespace engine
