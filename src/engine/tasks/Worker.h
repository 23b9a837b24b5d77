#pragma once

#include "engine/tasks/Completion.h"

namespace engine {

/// One thread for file work that would cost frames. Jobs run in the order given. A job gets copies and touches no game
/// object, asset, event or clock, and copies or drops no Ref, Ptr or Delegate: their counts are plain numbers.
class Worker {
public:
    /// Result or exception arrive at the co_await, at Update of a later frame. Cancelling the wait doesn't stop the
    /// job.
    template <class F>
    static Task<std::invoke_result_t<F>> Run(F work);

    /// Work that only saves time later, on threads of its own, so that no file waits for it. In no order.
    static void RunAhead(std::function<void()> work);

    /// Blocks until no job runs or waits. Their tasks go on in the next frame.
    static void Drain();

private:
    /// `job` runs on the thread, `deliver` on the main thread afterwards.
    static void Add(std::function<void()> job, std::function<void()> deliver);
};

/// Hands an action to the main thread, from any thread: it runs at the next Update, in the order of posting.
void Post(std::function<void()> action);

namespace detail {
void RunPostedActions();
void DropPostedActions();
}  // namespace detail

template <class F>
Task<std::invoke_result_t<F>> Worker::Run(F work) {
    using Result = std::invoke_result_t<F>;
    using Kept = std::conditional_t<std::is_void_v<Result>, bool, std::optional<Result>>;
    struct Job {
        explicit Job(F work) : Work(std::move(work)) {}
        F Work;
        Kept Value{};
        std::exception_ptr Failure;
    };
    const auto job = std::make_shared<Job>(std::move(work));
    // Only the main thread holds the source, whose counts are plain numbers.
    const auto source = std::make_shared<CompletionSource<Result>>();
    Add(
        [job = job.get()] {
            try {
                if constexpr (std::is_void_v<Result>) {
                    job->Work();
                } else {
                    job->Value = job->Work();
                }
            } catch (...) {
                job->Failure = std::current_exception();
            }
        },
        [job, source] {
            if (job->Failure) {
                source->Fail(job->Failure);
            } else if constexpr (std::is_void_v<Result>) {
                source->Complete();
            } else {
                source->Complete(std::move(*job->Value));
            }
        });
    return source->Result();
}

}  // namespace engine
