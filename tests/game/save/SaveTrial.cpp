/*
 * Plays both sides of a trial in which a game is killed again and again. StartPlayer starts the
 * given program with a save folder in its environment and a pipe to report through; there
 * PlayIfAsked reports the round it found, then saves round after round and reports those that
 * ForceSave confirmed. KillOnce reads the reports, has Found compare the first with what earlier
 * games confirmed, kills the player and at times damages a file for the next start.
 */
#include "game/save/SaveTrial.h"

#include "engine/data/Files.h"
#include "game/core/Ticks.h"
#include "game/save/ISaveService.h"
#include "game/save/ISaveStorage.h"
#include "support/TestGame.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace game {

namespace {

constexpr const char* FolderVariable = "CINDERHOLD_SAVE_TRIAL";
constexpr int ReportTo = 3;
constexpr int Broken = -1;

struct Round : RootSaveData {
    int Number = 0;
    std::string Ballast;
    REFLECT_DERIVED(Round, RootSaveData, Number, Ballast)
};

constexpr std::array<std::string_view, 6> Keys{"TaskData",  "ToolData",      "TimersData",
                                               "SquadData", "ResourcesData", "CraftData"};
constexpr std::string_view OnlyInOddRounds = "ChoiceData";

void Report(int round) {
    if (::write(ReportTo, &round, sizeof round) != sizeof round) _exit(1);
}

/// The round in which all records were saved.
int Load(ISaveService& saves) {
    const int round = saves.Load<Round>(Keys[0]).Number;
    for (const std::string_view key : Keys) {
        if (saves.Load<Round>(key).Number != round) return Broken;
    }
    // A new folder gives 0 everywhere and no ChoiceData, which fits the even round 0. Round 4 with
    // ChoiceData still there would be a deletion that got lost.
    return saves.HasKey(OnlyInOddRounds) == (round % 2 == 1) ? round : Broken;
}

void Save(ISaveService& saves, int round) {
    Round record;
    record.Number = round;
    for (const std::string_view key : Keys) {
        record.Ballast.assign(static_cast<size_t>(Random::Shared().Range(0, 20'000)), 'x');
        saves.Save(key, record);
    }
    if (round % 2 == 1) {
        saves.Save(OnlyInOddRounds, record);
    } else {
        saves.Delete(OnlyInOddRounds);
    }
}

/// For as long as it lives nothing longer than a few bytes can be written.
class FullDisk {
public:
    FullDisk() {
        // Ignored, the signal no longer ends the process, and a write beyond 100 bytes fails with
        // an error instead. Lowering just the soft limit lets the destructor raise it again.
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &_before);
        const rlimit full{.rlim_cur = 100, .rlim_max = _before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &full);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }

private:
    rlimit _before{};
};

}  // namespace

void SaveTrial::PlayIfAsked() {
    const char* folder = std::getenv(FolderVariable);
    if (!folder) return;
    Files::UseFolder(folder);
    TestGame game;
    auto& saves = game.Get<ISaveService>();
    saves.Initialize();
    int round = Load(saves);
    Report(round);
    while (true) {
        Save(saves, ++round);
        game.Frame(5);  // every second one begins a flush in the background
        // The limit holds for the whole process, so a flush in the background would be hit as
        // well.
        if (round % 7 == 0 && !game.Get<ISaveStorage>().IsFlushing()) {
            const FullDisk disk;
            saves.ForceSave();
        }
        // Reports a round only once ForceSave has confirmed it. Background flushes may take later
        // rounds to the disk unreported.
        if (round % 3 == 0 && saves.ForceSave()) Report(round);
    }
}

SaveTrial::SaveTrial(std::vector<std::string> player) : _player(std::move(player)) {
    // In memory the disk's own waiting doesn't take up all the time: every step of a flush gets its share of kills.
    const std::filesystem::path memory = "/dev/shm";
    // mkdtemp puts the real name in place of the X's, so it needs a text of its own to write into.
    std::string folder = (exists(memory) ? memory : std::filesystem::temp_directory_path()) / "save-trial-XXXXXX";
    if (!mkdtemp(folder.data())) throw std::runtime_error("No folder for the trial");
    _folder = folder;
}
SaveTrial::~SaveTrial() { Files::Delete(_folder); }

int SaveTrial::StartPlayer(int reportTo) const {
    std::vector<std::string> environment{std::string(FolderVariable) + "=" + _folder.string(),
                                         "TMPDIR=" + _folder.string()};
    for (char** variable = environ; *variable; ++variable) environment.emplace_back(*variable);
    const auto pointers = [](std::vector<std::string>& texts) {
        std::vector<char*> list;
        // The list points into the texts, so these must outlive the call of posix_spawn; the last
        // entry has to be null.
        for (std::string& text : texts) list.push_back(text.data());
        list.push_back(nullptr);
        return list;
    };
    posix_spawn_file_actions_t files;
    posix_spawn_file_actions_init(&files);
    // The pipe is closed on exec, but a copy made by dup2 stays open in the player.
    posix_spawn_file_actions_adddup2(&files, reportTo, ReportTo);
    posix_spawn_file_actions_addopen(&files, STDOUT_FILENO, "/dev/null", O_WRONLY, 0);
    posix_spawn_file_actions_adddup2(&files, STDOUT_FILENO, STDERR_FILENO);
    std::vector<std::string> arguments = _player;
    pid_t player = 0;
    const int error = posix_spawn(&player, arguments[0].c_str(), &files, nullptr, pointers(arguments).data(),
                                  pointers(environment).data());
    posix_spawn_file_actions_destroy(&files);
    if (error != 0) throw std::runtime_error("The game can't be started");
    return player;
}

void SaveTrial::KillOnce() {
    std::array<int, 2> pipe{};
    if (::pipe2(pipe.data(), O_CLOEXEC) != 0) throw std::runtime_error("No pipe for the trial");
    const pid_t player = StartPlayer(pipe[1]);
    // While this process holds a writing end, reading would never reach the end of the pipe and
    // the last loop below would hang.
    close(pipe[1]);
    const auto read = [&] {
        int round = 0;
        return ::read(pipe[0], &round, sizeof round) == sizeof round ? std::optional(round) : std::nullopt;
    };
    const auto countFlush = [&](int round) {
        _beforeLast = std::exchange(_last, round);
        ++_flushes;
    };
    const std::optional<int> found = read();
    // Judges by the _isDamaged of the trial before, so it must run before that is set anew.
    if (found) Found(*found);
    // However slow the machine is, every second game gets through a flush: from then on all backups are whole again.
    _isDamaged = ++_trials % 2 == 0;
    // Trial 4 is damaged in play and trial 2 after death; 1 and 3 wait for a confirmed flush
    // instead.
    const bool isDamagedInPlay = _trials % 4 == 0;
    if (isDamagedInPlay) Damage();
    if (const std::optional<int> round = _isDamaged ? std::nullopt : read()) countFlush(*round);
    usleep(static_cast<useconds_t>(Random::Shared().Range(0, 30'000)));
    kill(player, SIGKILL);
    waitpid(player, nullptr, 0);
    while (const std::optional<int> round = read()) countFlush(*round);
    close(pipe[0]);
    if (!found) throw std::runtime_error("The game didn't start");
    if (_isDamaged && !isDamagedInPlay) Damage();
}

/// What a start found.
void SaveTrial::Found(int round) {
    if (round == Broken) throw std::runtime_error("The records are from different moments");
    // With 9 and 12 as the last two confirmed, a start must find at least 12, or at least 9 after
    // damage.
    const int expected = _isDamaged ? _beforeLast : _last;
    if (round < expected) {
        throw std::runtime_error("Round " + std::to_string(expected) + " was on the disk, but the game began with " +
                                 std::to_string(round));
    }
    // Falling back to 9 makes it the floor for the next damage too; finding an unreported 14 moves
    // 12 down to second place.
    if (round < _last) _beforeLast = round;
    if (round > _last) _beforeLast = _last;
    _last = round;
}

/// Cuts, empties or overwrites one file of the slot.
void SaveTrial::Damage() const {
    const std::vector<Files::Path> files = Files::List(_folder / "data/saves/main", ".json");
    if (files.empty()) return;
    const Files::Path& file = files[static_cast<size_t>(Random::Shared().Range(0, static_cast<int>(files.size())))];
    std::string content = Files::Read(file).value();
    switch (Random::Shared().Range(0, 3)) {
        case 0:
            content.resize(content.size() / 2);
            break;
        case 1:
            content.clear();
            break;
        default:
            for (char& c : content) c = static_cast<char>(Random::Shared().Range(0, 256));
    }
    Files::Write(file, content);
}

}  // namespace game
