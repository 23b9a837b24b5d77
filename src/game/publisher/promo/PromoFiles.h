#pragma once

namespace game {

/// Pictures, clips and lists of other games: they come from the publisher's server, and lie in the cache under their
/// own names. Whatever those are, nothing outside this folder is touched, and nothing too large is taken.
class PromoFiles final : public Object {
public:
    /// The preferences remember the dates of the copies under names that begin with the key.
    PromoFiles(HttpClient& http, std::string folder, std::string dateKey)
        : _http(http), _folder(std::move(folder)), _dateKey(std::move(dateKey)) {}
    void SetEndpoint(std::string endpoint) { _endpoint = std::move(endpoint); }

    /// Whether there is a copy now. One that isn't trusted serves only when the server has no newer one, or no answer.
    Task<bool> LoadFile(std::string path, bool isCopyTrusted);
    bool Exists(const std::string& path) const;
    /// None for a name that leads elsewhere.
    std::optional<std::filesystem::path> PlaceOf(const std::string& path) const;

    /// The list in a copy; none, with a line for developers, for one that can't be read. Read beside the game.
    template <class Item>
    Task<std::shared_ptr<std::vector<Item>>> ReadItems(std::string path);

private:
    Task<bool> DownloadFile(std::string path, std::filesystem::path place);
    void Tell(const std::string& message) const;

    HttpClient& _http;
    std::string _folder;
    std::string _dateKey;
    std::string _endpoint;
};

}  // namespace game
