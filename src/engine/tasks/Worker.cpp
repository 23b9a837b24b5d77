/*
 * Runs jobs on background threads and brings what they leave to deliver back to the main thread.
 * Each Thread works through its own queue; a job's Deliver goes through Post into one shared box,
 * which RunPostedActions empties. File jobs share a single thread and so keep their order, while
 * RunAhead deals its work out to three others in turn.
 */
#include "engine/tasks/Worker.h"

#include "engine/events/Event.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <sys/resource.h>
#include <thread>
#include <unistd.h>

namespace engine {

namespace {

struct Job {
    std::function<void()> Work;
    std::function<void()> Deliver;
};

/// The thread starts with the first job. What a job leaves to deliver is moved, never copied, across the threads.
class Thread {
public:
    ~Thread() {
        {
            const std::lock_guard lock(_mutex);
            _isEnding = true;
        }
        _changed.notify_all();
        // Run returns only with an empty queue, so this waits for every job already added.
        if (_thread.joinable()) _thread.join();
    }

    void Add(Job job) {
        const std::lock_guard lock(_mutex);
        if (!_thread.joinable()) _thread = std::thread([this] { Run(); });
        _jobs.push_back(std::move(job));
        _changed.notify_all();
    }

    void Drain() {
        std::unique_lock lock(_mutex);
        // _isWorking covers the job that has left the queue but isn't finished. Its Deliver is
        // posted before the flag falls, so after Drain it has already reached the box.
        _changed.wait(lock, [this] { return _jobs.empty() && !_isWorking; });
    }

private:
    void Run() {
        std::unique_lock lock(_mutex);
        while (true) {
            _changed.wait(lock, [this] { return _isEnding || !_jobs.empty(); });
            if (_jobs.empty()) return;  // what was asked for is finished first
            Job job = std::move(_jobs.front());
            _jobs.pop_front();
            _isWorking = true;
            lock.unlock();
            job.Work();
            // Destroys the work's captures before Deliver can run on the main thread: Worker::Run
            // gives the work a bare pointer to memory that Deliver keeps alive.
            job.Work = nullptr;
            if (job.Deliver) Post(std::move(job.Deliver));
            lock.lock();
            _isWorking = false;
            _changed.notify_all();
        }
    }

    std::mutex _mutex;
    std::condition_variable _changed;
    std::deque<Job> _jobs;
    std::thread _thread;
    bool _isWorking = false;
    bool _isEnding = false;
};

struct PostBox {
    std::mutex Mutex;
    std::vector<std::function<void()>> Actions;
};

PostBox& Posted() {
    static PostBox& box = *new PostBox;  // threads of libraries may post until the very end
    return box;
}

Thread& FileThread() {
    static Thread thread;
    return thread;
}
std::array<Thread, 3>& AheadThreads() {
    static std::array<Thread, 3> threads;
    return threads;
}
/// While all cores are busy, what is needed now comes first.
void StandBack() {
    constexpr int Least = 19;
    setpriority(PRIO_PROCESS, static_cast<id_t>(gettid()), Least);
}

std::vector<std::function<void()>> TakePosted() {
    const std::lock_guard lock(Posted().Mutex);
    // The list is taken under the lock but run without it, so an action may call Post itself; what
    // it posts waits for the next round.
    return std::exchange(Posted().Actions, {});
}

}  // namespace

void Worker::Add(std::function<void()> job, std::function<void()> deliver) {
    FileThread().Add({std::move(job), std::move(deliver)});
}

void Worker::RunAhead(std::function<void()> work) {
    static size_t next = 0;
    Thread& thread = AheadThreads()[next % AheadThreads().size()];
    // The first three calls meet next at 0, 1 and 2, so each thread lowers its own priority before
    // its first work. The fourth goes to thread 0 again, without StandBack.
    if (next++ < AheadThreads().size()) thread.Add({StandBack, {}});
    thread.Add({std::move(work), {}});
}

void Worker::Drain() {
    FileThread().Drain();
    for (Thread& thread : AheadThreads()) thread.Drain();
}

void Post(std::function<void()> action) {
    const std::lock_guard lock(Posted().Mutex);
    Posted().Actions.push_back(std::move(action));
}

void detail::RunPostedActions() {
    for (const std::function<void()>& action : TakePosted()) {
        try {
            action();
        } catch (...) {
            LogCurrentException({});
        }
    }
}

void detail::DropPostedActions() { TakePosted(); }

}  // namespace engine
