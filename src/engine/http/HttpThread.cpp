/*
 * Runs HTTP transfers side by side on one background thread with curl's multi interface. The main
 * thread only queues orders and aborted ids under the mutex and wakes the thread, which takes them
 * over, drives curl, collects what is done and posts each response back. The curl transfers and
 * the map of running ones are touched by that thread alone, so they need no lock. At the end the
 * destructor sets a flag, wakes and joins the thread, and only then frees the multi handle.
 */
#include "engine/http/HttpThread.h"

#include "engine/tasks/Worker.h"

#include <curl/curl.h>
#include <fstream>

namespace engine::detail {

// One curl handle together with all the memory curl points into. Its address is given to curl, so
// it must stay where it is until the handle is cleaned up; the map therefore holds it by
// unique_ptr.
class HttpThread::Transfer {
public:
    explicit Transfer(HttpOrder order) : _order(std::move(order)), _easy(curl_easy_init()) {
        for (const HttpHeader& header : _order.Headers) {
            // A colon with nothing behind it would remove the header instead of sending it empty.
            const std::string line = header.Value.empty() ? header.Name + ";" : header.Name + ": " + header.Value;
            _headers = curl_slist_append(_headers, line.c_str());
        }
        Set(CURLOPT_PRIVATE, this);
        Set(CURLOPT_URL, _order.Url.c_str());
        // Curl keeps this pointer without copying the list, so the list is freed only after the
        // handle.
        Set(CURLOPT_HTTPHEADER, _headers);
        Set(CURLOPT_NOBODY, _order.Method == HttpMethod::Head ? 1L : 0L);
        Set(CURLOPT_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
        Set(CURLOPT_FOLLOWLOCATION, 1L);
        Set(CURLOPT_MAXREDIRS, 10L);
        Set(CURLOPT_TIMEOUT, static_cast<long>(std::max(_order.TimeoutSeconds, 0)));
        // Together with the next option: less than 1 byte per second, for StallSeconds on end,
        // breaks the transfer off. Zero in both turns the check off.
        Set(CURLOPT_LOW_SPEED_LIMIT, _order.StallSeconds > 0 ? 1L : 0L);
        Set(CURLOPT_LOW_SPEED_TIME, static_cast<long>(std::max(_order.StallSeconds, 0)));
        // Keeps curl from using signals for its time limits, which don't go together with several
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        // Otherwise breaking off waits for the name server, which may take as long as it likes.
        Set(CURLOPT_QUICK_EXIT, 1L);
        Set(CURLOPT_ERRORBUFFER, _error.data());
        Set(CURLOPT_HEADERFUNCTION, &Transfer::OnHeader);
        Set(CURLOPT_HEADERDATA, this);
        Set(CURLOPT_WRITEFUNCTION, &Transfer::OnBody);
        Set(CURLOPT_WRITEDATA, this);
    }
    ~Transfer() {
        curl_easy_cleanup(_easy);
        curl_slist_free_all(_headers);
        if (_file.is_open()) DropFile();
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    CURL* Easy() const { return _easy; }
    uint64_t Id() const { return _order.Id; }

    // To be called once, as it moves the response out. Without an error from curl the status
    // decides: 304 is a success, 404 an HttpError with the status line as its text.
    HttpResponse Finish(CURLcode end) {
        if (end != CURLE_OK) {
            _response.Result = HttpResult::ConnectionError;
            _response.Error = _error[0] ? _error.data() : curl_easy_strerror(end);
            // A refusal of our own reaches curl only as a failed write, so its reason replaces
            // curl's vaguer text.
            if (!_refusal.empty()) _response.Error = _refusal;
        } else {
            long status = 0;
            curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
            _response.Status = static_cast<int>(status);
            _response.Result = status >= 400 ? HttpResult::HttpError : HttpResult::Success;
            if (status >= 400) _response.Error = _statusLine;
            // Only a 200 replaces the file. With a 304 the old one stays, and the body of a 404
            // lies in the partial file until the destructor removes it.
            if (status == 200 && !_order.SaveTo.empty()) KeepFile();
        }
        return std::move(_response);
    }

private:
    template <class Value>
    void Set(CURLoption option, Value value) {
        curl_easy_setopt(_easy, option, value);
    }

    // Curl passes 1 as the first size, so the second is the number of bytes. The data has no
    // terminating zero.
    static size_t OnHeader(char* data, size_t, size_t size, void* self) {
        static_cast<Transfer*>(self)->AddHeader({data, size});
        return size;
    }
    static size_t OnBody(char* data, size_t, size_t size, void* self) {
        // Any count other than the one received makes curl end the transfer with a write error.
        return static_cast<Transfer*>(self)->AddBody({data, size}) ? size : 0;
    }

    bool AddBody(std::string_view part) {
        _bodySize += part.size();
        // Checked before the part is stored: with a limit of 10, a total of 10 passes and 11 is
        // refused.
        if (_order.LongestBody > 0 && _bodySize > _order.LongestBody) {
            return Refuse("The answer is longer than " + std::to_string(_order.LongestBody) + " bytes");
        }
        if (_order.SaveTo.empty()) {
            const auto* bytes = reinterpret_cast<const std::byte*>(part.data());
            _response.Body.insert(_response.Body.end(), bytes, bytes + part.size());
            return true;
        }
        if (!OpenFile()) return Refuse("There is no place for " + _order.SaveTo.string());
        _file.write(part.data(), static_cast<std::streamsize>(part.size()));
        return _file.good() || Refuse("The disk refuses " + _order.SaveTo.string());
    }
    bool Refuse(const std::string& reason) {
        _refusal = reason;
        return false;
    }

    // A file that arrives has a name of its own until it is whole.
    std::filesystem::path PlaceOnTheWay() const {
        // For id 7, "a.zip" becomes "a.zip.7.part". The id keeps two requests for the same target
        // apart, and the shared directory lets a plain rename finish the job.
        return _order.SaveTo.string() + "." + std::to_string(_order.Id) + ".part";
    }
    bool OpenFile() {
        if (_file.is_open()) return true;
        std::error_code error;
        std::filesystem::create_directories(_order.SaveTo.parent_path(), error);
        _file.open(PlaceOnTheWay(), std::ios::binary);
        return _file.is_open();
    }
    void KeepFile() {
        std::error_code error;
        // Opens the file here if no body came, so that an empty answer still leaves an empty file.
        // Flushing brings out write errors before the old file is replaced.
        const bool isWhole = OpenFile() && _file.flush().good();
        _file.close();
        if (isWhole) std::filesystem::rename(PlaceOnTheWay(), _order.SaveTo, error);
        if (isWhole && !error) return;
        DropFile();
        _response.Result = HttpResult::ConnectionError;
        _response.Error = "The disk refuses " + _order.SaveTo.string();
    }
    void DropFile() {
        std::error_code error;
        _file.close();
        std::filesystem::remove(PlaceOnTheWay(), error);
    }

    void AddHeader(std::string_view line) {
        while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
        if (line.starts_with("HTTP/")) {  // the answer behind a redirect begins anew
            _statusLine = line;
            _response.Headers.clear();
            return;
        }
        const size_t colon = line.find(':');
        if (colon == std::string_view::npos) return;
        // For "X-A:" nothing is found behind the colon, and min turns npos into the size 4, so the
        // value is empty instead of substr throwing.
        const size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
        _response.Headers.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
    }

    HttpOrder _order;
    HttpResponse _response;
    std::string _statusLine;
    std::string _refusal;  // why the transfer was broken off
    size_t _bodySize = 0;
    std::ofstream _file;
    std::array<char, CURL_ERROR_SIZE> _error{};
    curl_slist* _headers = nullptr;
    CURL* _easy;
};

HttpThread::HttpThread(Delivery deliver) : _deliver(std::move(deliver)) {
    // Static, so curl's global setup runs once however many clients are made, and a failure is
    // reported to each of them.
    static const CURLcode initialized = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (initialized != CURLE_OK) throw std::runtime_error(curl_easy_strerror(initialized));
    _multi = curl_multi_init();
}

HttpThread::~HttpThread() {
    if (_thread.joinable()) {
        {
            const std::scoped_lock lock(_mutex);
            _isEnding = true;
        }
        curl_multi_wakeup(_multi);
        _thread.join();
    }
    curl_multi_cleanup(_multi);
}

void HttpThread::Start(HttpOrder order) {
    {
        const std::scoped_lock lock(_mutex);
        _orders.push_back(std::move(order));
    }
    // The order is already queued here, so a new thread finds it in its first round.
    if (_thread.joinable()) {
        curl_multi_wakeup(_multi);
    } else {
        _thread = std::thread(&HttpThread::Run, this);
    }
}

void HttpThread::Abort(uint64_t id) {
    {
        const std::scoped_lock lock(_mutex);
        _aborted.push_back(id);
    }
    curl_multi_wakeup(_multi);
}

// Each round takes orders, moves data, collects results and sleeps. A wakeup that comes between
// TakeOrders and the poll isn't lost: curl remembers it and the next poll returns at once.
void HttpThread::Run() {
    constexpr int LongestSleepMs = 60'000;  // ended early by any traffic, time limit or order
    while (TakeOrders()) {
        int running = 0;
        curl_multi_perform(_multi, &running);
        CollectDone();
        curl_multi_poll(_multi, nullptr, 0, LongestSleepMs, nullptr);
    }
    while (!_running.empty()) End(_running.begin()->first);
}

bool HttpThread::TakeOrders() {
    std::vector<HttpOrder> orders;
    std::vector<uint64_t> aborted;
    {
        const std::scoped_lock lock(_mutex);
        if (_isEnding) return false;
        // Swapping keeps the lock short; the curl work below runs without it, so the main thread
        // is not held up.
        orders.swap(_orders);
        aborted.swap(_aborted);
    }
    for (HttpOrder& order : orders) Begin(std::move(order));
    // After the new orders, so that one started and aborted within the same round is found and
    // ended.
    for (const uint64_t id : aborted) End(id);
    return true;
}

void HttpThread::Begin(HttpOrder order) {
    auto transfer = std::make_unique<Transfer>(std::move(order));
    curl_multi_add_handle(_multi, transfer->Easy());
    _running.emplace(transfer->Id(), std::move(transfer));
}

void HttpThread::End(uint64_t id) {
    const auto place = _running.find(id);
    // An abort may come after the transfer has finished and left the map.
    if (place == _running.end()) return;
    curl_multi_remove_handle(_multi, place->second->Easy());
    _running.erase(place);
}

void HttpThread::CollectDone() {
    int left = 0;
    while (const CURLMsg* message = curl_multi_info_read(_multi, &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        Transfer* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        const uint64_t id = transfer->Id();
        // The message belongs to curl and is invalid once the handle is removed, so result and id
        // are read before End, which also destroys the transfer.
        const auto response = std::make_shared<HttpResponse>(transfer->Finish(message->data.result));
        End(id);
        // Carries its own copy of the callback, so it doesn't depend on this object still being
        // there when it runs.
        Post([deliver = _deliver, id, response] { deliver(id, *response); });
    }
}

}  // namespace engine::detail
