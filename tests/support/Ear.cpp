/*
 * Listens to the audio output in place of a player: it renders the sound for each stretch of time,
 * measures loudness and silence, and then checks the voices for faults. `Record` should come
 * before the first `Listen`, since earlier samples are not kept. The recording is written on
 * destruction.
 */
#include "support/Ear.h"

#include "engine/scene/Scenes.h"

namespace game {

void Ear::Listen(double seconds) {
    _owed += seconds * _output.Rate();
    // Carries the part of a frame that can't be rendered: an eighth of a second at 44100 is 5512.5
    // frames, so calls alternate between 5512 and 5513.
    const double whole = std::floor(_owed);
    _owed -= whole;
    _heard.resize(static_cast<size_t>(whole));
    _output.Render(_heard);
    float loudest = 0;
    for (const engine::AudioStream::Frame& frame : _heard) {
        loudest = std::max({loudest, std::abs(frame.Left), std::abs(frame.Right)});
        if (_file.empty()) continue;
        for (const float side : {frame.Left, frame.Right}) {
            // Clamped first, because converting a float outside the range of `int16_t` is
            // undefined.
            _kept.push_back(static_cast<int16_t>(std::clamp(side, -1.f, 1.f) * 32767));
        }
    }
    _peak = std::max(_peak, loudest);
    _time += seconds;
    _silence = loudest > 0.01f ? 0 : _silence + seconds;
    _longestSilence = std::max(_longestSilence, _silence);
    Judge(seconds);
}

void Ear::Judge(double seconds) {
    std::set<const engine::AudioClip*> loops;
    for (const std::shared_ptr<engine::Voice>& voice : _output.Voices()) {
        const engine::Ptr<engine::AudioClip> clip = voice->IsFinished() ? nullptr : voice->Clip();
        if (!clip) {
            _sounds.erase(voice.get());
            continue;
        }
        const std::string& name = clip->Key();
        _clips.insert(name);
        Sound& sound = _sounds[voice.get()];
        // A voice may have moved on to another clip; its age then starts again.
        if (sound.Clip != clip) {
            sound = {.Clip = clip};
            Note(*voice);
        }
        if (voice->Loops) {
            // The output's own list holds one reference, so a second means that a source still
            // owns the voice.
            const bool hasSource = voice.use_count() > 1;
            if (!hasSource) _faults.insert(name + " goes on without its source");
            // Two machines far from each other may hum alike.
            const bool isHeard = voice->Left + voice->Right > 0.01f;
            if (isHeard && !loops.insert(clip.Get()).second) _faults.insert(name + " plays twice at once");
            continue;
        }
        if (voice->IsPaused) continue;
        constexpr float LowestPitch = 0.5f;
        // At half pitch a clip of 2 seconds lasts 4, so it may age to 4.1.
        if ((sound.Age += seconds) > clip->Length() / LowestPitch + 0.1f) _faults.insert(name + " never ends");
    }
}

void Ear::Note(const engine::Voice& voice) {
    if (!_notes.is_open()) return;
    _notes << Format("{0:F2}\t{1}\t{2}\t{3:F3}\t{4:F2}{5}\n", _time, engine::Scenes::ActiveName(), voice.Clip()->Key(),
                     std::max(voice.Left, voice.Right), voice.Pitch.load(), voice.Loops ? "\tloop" : "");
}

void Ear::Record(const std::filesystem::path& file) {
    _file = file;
    _notes.open(std::filesystem::path(file).replace_extension("tsv"));
}

Ear::~Ear() {
    if (_file.empty()) return;
    std::ofstream file(_file, std::ios::binary);
    const auto write = [&file](auto value) { file.write(reinterpret_cast<const char*>(&value), sizeof value); };
    const auto size = static_cast<uint32_t>(_kept.size() * sizeof(int16_t));
    const auto rate = static_cast<uint32_t>(_output.Rate());
    file << "RIFF";
    // The size leaves out the first 8 of the header's 44 bytes.
    write(size + 36);
    file << "WAVEfmt ";
    write(uint32_t{16});
    write(uint16_t{1});
    write(uint16_t{2});
    write(rate);
    // Bytes per second: two channels of two bytes each.
    write(rate * 4);
    write(uint16_t{4});
    write(uint16_t{16});
    file << "data";
    write(size);
    file.write(reinterpret_cast<const char*>(_kept.data()), size);
}

}  // namespace game
