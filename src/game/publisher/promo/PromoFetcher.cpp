/*
 * Draws a game and one of its files at random, gets the file through PromoFiles, and raises
 * OnFetched once it is there. A failed try waits and then starts over with a new draw, so one call
 * of Fetch goes on until it succeeds. _item and _file also serve as the memory of what came last,
 * which the next draw avoids.
 */
#include "game/publisher/promo/PromoFetcher.h"

#include "engine/device/ApplicationInfo.h"
#include "game/device/IInternetStatusService.h"
#include "game/publisher/promo/PromoFiles.h"

namespace game {

namespace {

/// Any of them, but not the last one if there are others.
template <class T, class IsLast>
const T* DrawOther(std::vector<const T*> from, IsLast isLast) {
    // Counted before anything is erased: of A, A and B with A as the last, only B is left, but of
    // A alone A may come again.
    const auto others = std::ranges::count_if(from, [&](const T* each) { return !isLast(*each); });
    if (others > 0) std::erase_if(from, [&](const T* each) { return isLast(*each); });
    return from.empty() ? nullptr : from[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(from.size())))];
}

}  // namespace

// IsValid reads _ads and _files, so both must stay declared before _hasValidItems: members are
// initialized in that order.
PromoFetcher::PromoFetcher(const PromoAds& ads, FileList files, int CrossPromoAdsData::* retrySeconds)
    : _ads(ads),
      _files(files),
      _retrySeconds(retrySeconds),
      _hasValidItems(std::ranges::any_of(ads.Items, [this](const auto& item) { return IsValid(item); })) {}

bool PromoFetcher::IsValid(const CrossPromoAdsItem& item) const {
    return item.androidPackageName != _ads.Application.Identifier && !(item.*_files).empty();
}

void PromoFetcher::Fetch() {
    // FetchRoutine dereferences its draw, which would be null without a valid item.
    if (_hasValidItems && !_isFetching) FetchRoutine().Forget();
}

Task<> PromoFetcher::FetchRoutine() {
    _isFetching = true;
    _isFetched = false;
    std::vector<const CrossPromoAdsItem*> valid;
    for (const CrossPromoAdsItem& item : _ads.Items) {
        if (IsValid(item)) valid.push_back(&item);
    }
    _item = *DrawOther(valid, [&](const auto& item) { return item.androidPackageName == _item.androidPackageName; });
    const std::string file = Draw(_item.*_files, _file);
    const bool isHere = !file.empty() && co_await _ads.Files.LoadFile(file, true);
    // Even a configured 0 or less waits one second, so failures can't spin. _isFetching stays set
    // meanwhile, and calls of Fetch from outside do nothing.
    if (!isHere) co_await Seconds(std::max(_ads.Data.*_retrySeconds, 1), ClockKind::Unscaled);
    // Must be cleared before Fetch below, which would otherwise return at once and end the tries.
    _isFetching = false;
    if (!isHere) co_return Fetch();
    // Set only on success, while _item has already changed: after a failure the next draw avoids
    // the game that failed.
    _file = file;
    _isFetched = true;
    OnFetched();
}

std::string PromoFetcher::Draw(const std::vector<std::string>& files, const std::string& last) const {
    std::vector<const std::string*> within;
    for (const std::string& file : files) {
        // Offline only files that already have a copy can be drawn.
        if (_ads.Internet.IsConnected() || _ads.Files.Exists(file)) within.push_back(&file);
    }
    const std::string* file = DrawOther(within, [&](const std::string& each) { return each == last; });
    return file ? *file : std::string();
}

// Neither _item nor _file changes here, so what Fetch has at hand stays valid.
Task<std::string> PromoFetcher::FetchAnother(FileList files, std::string last) {
    const std::string file = Draw(_item.*files, last);
    const bool isHere = !file.empty() && co_await _ads.Files.LoadFile(file, true);
    co_return isHere ? file : std::string();
}

}  // namespace game
