#pragma once

namespace game {

/// The publisher's servers, with their scheme ("https://..."), and what this game is called there. Where an address is
/// empty nothing is asked.
class PublisherConfig final : public Asset {
public:
    static constexpr std::string_view Key = "Configs/PublisherConfig";

    std::string GameId;
    std::string ConfigServer;
    std::string Server;
    REFLECT(PublisherConfig, GameId, ConfigServer, Server)

    /// What opens both servers: CINDERHOLD_PUBLISHER_TOKEN of the environment. It must stand in no file and no log.
    static std::string AppToken();
};

}  // namespace game
