#pragma once

namespace game {

/// Proves the promise of the saves: a game plays and saves, is killed at any moment, and the next start must find all
/// that was on the disk for certain, with all records from the same moment.
class SaveTrial {
public:
    /// What starts a process that calls PlayIfAsked.
    explicit SaveTrial(std::vector<std::string> player);
    ~SaveTrial();

    /// Starts the game, checks what it finds, and kills it: by turns at any moment after a flush, and right after the
    /// start with a file that is damaged, while it plays or when it is dead. Throws std::runtime_error with what was
    /// lost.
    void KillOnce();
    int FlushesSoFar() const { return _flushes; }

    /// In the player's process: plays until it is killed. Elsewhere it does nothing.
    static void PlayIfAsked();

private:
    int StartPlayer(int reportTo) const;
    void Found(int round);
    void Damage() const;

    std::vector<std::string> _player;
    std::filesystem::path _folder;
    int _trials = 0;
    int _flushes = 0;
    // The last two rounds that were on the disk for certain. A damaged file may cost the last one.
    int _last = 0;
    int _beforeLast = 0;
    bool _isDamaged = false;
};

}  // namespace game
