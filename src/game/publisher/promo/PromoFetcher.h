#pragma once

#include "game/publisher/promo/PromoRecords.h"

namespace game {

class IInternetStatusService;
class PromoFiles;

/// What strip and full-screen advert stand on.
struct PromoAds {
    const CrossPromoAdsData& Data;
    const std::vector<CrossPromoAdsItem>& Items;
    PromoFiles& Files;
    const IInternetStatusService& Internet;
    const ApplicationInfo& Application;
};

/// Chooses what is shown next, each time another game, and has its file at hand. While that fails it tries again.
class PromoFetcher final : public Object {
public:
    using FileList = std::vector<std::string> CrossPromoAdsItem::*;
    PromoFetcher(const PromoAds& ads, FileList files, int CrossPromoAdsData::* retrySeconds);

    /// There is another game with such files.
    bool HasValidItems() const { return _hasValidItems; }
    /// Forgets what is at hand. Does nothing while it is at work or waits to try again.
    void Fetch();
    bool IsFetched() const { return _isFetched; }

    // What is at hand, or was last.
    const CrossPromoAdsItem& Item() const { return _item; }
    const std::string& File() const { return _file; }
    /// Another file of that game, unlike the last one: none when there is none, or none that can be had.
    Task<std::string> FetchAnother(FileList files, std::string last);

    Event<> OnFetched;

private:
    Task<> FetchRoutine();
    bool IsValid(const CrossPromoAdsItem& item) const;
    std::string Draw(const std::vector<std::string>& files, const std::string& last) const;

    const PromoAds _ads;
    const FileList _files;
    int CrossPromoAdsData::* const _retrySeconds;
    const bool _hasValidItems;
    bool _isFetching = false;
    bool _isFetched = false;
    CrossPromoAdsItem _item;
    std::string _file;
};

}  // namespace game
