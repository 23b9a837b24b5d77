#pragma once

#include "engine/http/HttpClient.h"

#include <mutex>
#include <thread>

namespace engine::detail {

/// The part of a request that may leave the main thread.
struct HttpOrder {
    uint64_t Id = 0;
    HttpMethod Method = HttpMethod::Get;
    std::string Url;
    std::vector<HttpHeader> Headers;
    int TimeoutSeconds = 0;
    int StallSeconds = 0;
    size_t LongestBody = 0;
    std::filesystem::path SaveTo;
};

/// Runs all transfers on one thread, which starts with the first. Its functions are called on the main thread, and so
/// is `deliver`, at Update of a later frame. Its end breaks off what still runs.
class HttpThread {
public:
    using Delivery = std::function<void(uint64_t id, HttpResponse& response)>;
    explicit HttpThread(Delivery deliver);
    ~HttpThread();

    void Start(HttpOrder order);
    /// Nothing more will come of this one, if it isn't finished already.
    void Abort(uint64_t id);

private:
    class Transfer;

    void Run();
    /// False when the thread shall end.
    bool TakeOrders();
    void Begin(HttpOrder order);
    void End(uint64_t id);
    void CollectDone();

    const Delivery _deliver;
    void* _multi;
    std::unordered_map<uint64_t, std::unique_ptr<Transfer>> _running;  // the thread's own

    std::mutex _mutex;  // guards what follows
    std::vector<HttpOrder> _orders;
    std::vector<uint64_t> _aborted;
    bool _isEnding = false;

    std::thread _thread;
};

}  // namespace engine::detail
