#pragma once

namespace engine {

/// The player's files belong to one running game at a time: a second one would write over them what it read before.
class DataFolderClaim {
public:
    /// A game that is being closed gets two seconds for its last saves. Throws when it goes on.
    DataFolderClaim();
    ~DataFolderClaim();
    DataFolderClaim(const DataFolderClaim&) = delete;
    DataFolderClaim& operator=(const DataFolderClaim&) = delete;

private:
    int _file;  // the system gives it free, however the game ends
};

}  // namespace engine
