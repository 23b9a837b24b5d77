/*
 * Cancels a task at the next Update point and joins many tasks into one. Each joined task is
 * awaited by its own Watch, and these share a Gathering that counts the open ones and holds the
 * source of the joint end.
 */
#include "engine/tasks/Waits.h"

#include "engine/tasks/Completion.h"

namespace engine::detail {

namespace {

struct Gathering {
    CompletionSource<> End;
    size_t Open = 0;
};

Task<> Watch(Task<> task, std::shared_ptr<Gathering> gathering) {
    try {
        co_await task;
    } catch (const Canceled&) {
        gathering->End.Cancel();
    } catch (...) {
        if (!gathering->End.Fail(std::current_exception())) throw;
    }
    if (--gathering->Open == 0) gathering->End.Complete();
}

class Cancellation final : private FrameEntry {
public:
    explicit Cancellation(TaskState& state) : _state(state) {
        _state.AddHandle();
        FramePoints::AddAt(FramePoint::Update, *this);
    }

private:
    void OnPoint() override {
        // Copied out because the entry is gone after the delete; the handle from the constructor
        // is held until Cancel has returned.
        TaskState& state = _state;
        delete this;
        state.Cancel();
        state.DropHandle();
    }
    void OnDropped() override {
        _state.DropHandle();
        delete this;
    }
    TaskState& _state;
};

}  // namespace

void CancelLater(TaskState& state) { new Cancellation(state); }

Task<> WhenAllOf(std::vector<Task<>> tasks) {
    if (tasks.empty()) return Task<>::Done();
    const auto gathering = std::make_shared<Gathering>();
    // Set in full before any Watch exists, or a task that ends early could bring the count to 0
    // too soon.
    gathering->Open = tasks.size();
    const Task<> end = gathering->End.Result();
    for (Task<>& task : tasks) Watch(std::move(task), gathering).Forget();
    return end;
}

}  // namespace engine::detail
