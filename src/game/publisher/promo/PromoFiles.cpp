/*
 * Maps names to places in one cache folder, downloads files there, and reads lists from them.
 * Every path goes through PlaceOf first, and a name without a place ends the work before any
 * request or reading. LoadFile decides whether a copy will do; DownloadFile asks the server, with
 * the date kept in the preferences, so that an unchanged file isn't sent again. ReadItems expects
 * the file to be there already, and deletes one that it can't read.
 */
#include "game/publisher/promo/PromoFiles.h"

#include "engine/data/DataError.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Prefs.h"
#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "engine/tasks/Worker.h"
#include "game/publisher/PublisherSdk.h"
#include "game/publisher/promo/PromoRecords.h"

namespace game {

namespace {

// In bytes: 64 shifted by 20 is 67,108,864, or 64 MiB; the list below may have 8 MiB.
constexpr size_t LongestFile = 64 << 20;
constexpr size_t LongestList = 8 << 20;
constexpr int SecondsWithoutProgress = 20;

}  // namespace

void PromoFiles::Tell(const std::string& message) const {
    if (PublisherSdk::debug) Log::Info("[" + _folder + "] " + message);
}

std::optional<std::filesystem::path> PromoFiles::PlaceOf(const std::string& path) const {
    return Files::Below(Files::CacheFolder() / _folder, path);
}
bool PromoFiles::Exists(const std::string& path) const {
    const auto place = PlaceOf(path);
    // With an error code the check doesn't throw: a file that is missing or can't be examined
    // counts as absent.
    std::error_code error;
    return place && std::filesystem::is_regular_file(*place, error);
}

Task<bool> PromoFiles::LoadFile(std::string path, bool isCopyTrusted) {
    const auto place = PlaceOf(path);
    if (!place) co_return false;
    const bool hasCopy = Exists(path);
    // A trusted copy costs no request at all.
    if (hasCopy && isCopyTrusted) co_return true;
    const bool isNew = co_await DownloadFile(path, *place);
    // An old copy still serves when the download fails, but it is looked for again, since it may
    // have been deleted during the wait.
    co_return isNew || (hasCopy && Exists(path));
}

Task<bool> PromoFiles::DownloadFile(std::string path, std::filesystem::path place) {
    HttpRequest request{.Url = _endpoint + "/" + Url::Encode(path, "/"),
                        .StallSeconds = SecondsWithoutProgress,
                        .LongestBody = LongestFile,
                        .SaveTo = place};
    Tell("Trying to download file: " + request.Url);
    const std::string date = Prefs::GetText(_dateKey + path);
    // The date goes along only with a copy on disk. Without one, an answer of "not modified" would
    // leave us with no file.
    if (!date.empty() && Exists(path)) request.Headers.push_back({"If-Modified-Since", date});
    const HttpResponse answer = co_await _http.Send(std::move(request));
    if (answer.Status == 304) {
        if (Exists(path)) co_return true;
        Prefs::Delete(_dateKey + path);  // it has gone meanwhile: the next time the whole file comes
        co_return false;
    }
    if (answer.Result != HttpResult::Success || answer.Status != 200) {
        Tell("Failed to download file: " + answer.Error);
        co_return false;
    }
    // The server's own text is stored and sent back unchanged, so no clock or date format of the
    // device matters.
    if (const std::string modified = answer.Header("Last-Modified"); !modified.empty()) {
        Prefs::Set(_dateKey + path, modified);
    }
    co_return true;
}

template <class Item>
Task<std::shared_ptr<std::vector<Item>>> PromoFiles::ReadItems(std::string path) {
    const auto place = PlaceOf(path);
    if (!place) co_return nullptr;
    try {
        // The place is copied into the task, which runs on another thread.
        co_return co_await Worker::Run([place = *place] {
            // The size is checked before reading, so that an oversized list doesn't fill the
            // memory. For a missing file file_size throws a filesystem_error, which is a
            // runtime_error too.
            if (std::filesystem::file_size(place) > LongestList) throw DataError("the list is too long");
            return std::make_shared<std::vector<Item>>(
                Json::Read<PromoItems<Item>>(Files::Read(place).value_or(""), Json::Mode::Remote).items);
        });
    } catch (const std::runtime_error& error) {
        Tell(path + ": " + error.what());
        // Once the copy is gone, DownloadFile sends no date, and the server can't answer 304.
        Files::Delete(*place);  // perhaps a network's login page: the next time the whole file comes
    }
    co_return nullptr;
}
// The template's body is only in this file, so each item type needs its line here; a new one
// without it won't link.
template Task<std::shared_ptr<std::vector<CrossPromoAdsItem>>> PromoFiles::ReadItems(std::string path);
template Task<std::shared_ptr<std::vector<CrossPromoItem>>> PromoFiles::ReadItems(std::string path);

}  // namespace game
