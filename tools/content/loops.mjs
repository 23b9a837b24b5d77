// Music and ambience that repeats without a seam: what sounds beyond the end is heard at the beginning.
//
//   beatsPerMinute, beats   length of the loop; or "seconds"
//   tracks                  { instrument, step, notes, gain, pan }: one note after the other, each "step" beats long. A
//                           list that is shorter than the loop repeats. "A3" plays, "A3+C4" a chord, "." nothing, "-"
//                           holds the last one longer, "x" an instrument without pitch; "!" behind it is loud, "?" soft.
//   winds                   { frequency, width, sweep, swell, cycles, gain }: noise around a frequency that wanders up
//                           and down by "sweep" octaves and swells "cycles" times in the loop
//   instruments             partials: [times the pitch, gain, seconds until it has faded], attack, release,
//                           sustain: true holds the note at full strength instead of letting it fade
//                           drop: octaves that the pitch falls at the beginning; wobble: vibrato in semitones
//                           noise: [frequency, gain, seconds], the breath or stroke of it
//                           pitch: in Hz, for instruments that play "x"
import { addRoom, checkNames, pitchOf, randomFrom, rate, scaleToPeak } from "./wave.mjs";

export function renderLoop(loop) {
    checkNames(loop, ["beatsPerMinute", "beats", "seconds", "tracks", "winds", "instruments", "level", "room"]);
    const beat = 60 / (loop.beatsPerMinute ?? 60);
    const seconds = loop.seconds ?? loop.beats * beat;
    const length = Math.round(seconds * rate);
    const sides = [new Float32Array(length), new Float32Array(length)];
    const random = randomFrom("loop");
    const played = new Map();
    const sound = (name, instrument, pitch, seconds) => {
        const key = `${name} ${pitch} ${seconds}`;
        if (!played.has(key)) played.set(key, play(instrument, pitch, seconds, random));
        return played.get(key);
    };
    for (const track of loop.tracks ?? []) {
        checkNames(track, ["instrument", "step", "notes", "gain", "pan"]);
        const instrument = loop.instruments?.[track.instrument];
        if (!instrument) throw new Error(`no instrument is called "${track.instrument}"`);
        for (const note of notesOf(track, seconds / beat)) {
            // A hand is never quite exact.
            const start = Math.round((note.start * beat + random() * 0.008) * rate);
            const strength = note.strength * (0.92 + random() * 0.16) * (track.gain ?? 1);
            for (const pitch of note.pitches) {
                const samples = sound(track.instrument, instrument, pitch ?? instrument.pitch, note.length * beat);
                add(sides, samples, start, strength, track.pan ?? 0);
            }
        }
    }
    for (const wind of loop.winds ?? []) addWind(sides, wind, random);
    sides.forEach((side, i) => addRoom(side, loop.room ?? 0.3, 2, i * 23));
    scaleToPeak(sides, loop.level ?? 0.5);
    return sides;
}

function notesOf({ notes, step }, beats) {
    const words = [notes].flat().join(" ").split(/\s+/).filter(Boolean);
    const played = [];
    for (let i = 0; i * step < beats - 1e-6; ++i) {
        const word = words[i % words.length];
        if (word === "-" && played.length) played.at(-1).length += step;
        if (word === "-" || word === ".") continue;
        const strength = word.endsWith("!") ? 1.4 : word.endsWith("?") ? 0.6 : 1;
        const pitches = word.replace(/[!?]$/, "").split("+").map((name) => (name === "x" ? undefined : pitchOf(name)));
        played.push({ start: i * step, length: step, strength, pitches });
    }
    return played;
}

function play(instrument, pitch, seconds, random) {
    checkNames(instrument, ["partials", "attack", "release", "sustain", "drop", "wobble", "noise", "pitch"]);
    const { partials = [], attack = 0.002, release = 0.15, sustain = false, drop = 0, wobble = 0, noise } = instrument;
    const longest = Math.max(0, ...partials.map(([, , fade]) => fade), noise?.[2] ?? 0);
    const samples = new Float32Array(Math.round((sustain ? seconds + release : longest) * rate));
    for (const [factor, gain, fade] of partials) {
        const base = (2 * Math.PI * pitch * factor) / rate;
        if (base > Math.PI * 0.9) continue;
        const fading = sustain ? 1 : Math.exp(-5 / fade / rate);
        let phase = random() * 0.4;
        let strength = gain;
        let speed = base;
        for (let i = 0; i < samples.length; ++i) {
            if (i % 64 === 0 && (drop || wobble)) {
                const time = i / rate;
                speed = base * 2 ** (drop * Math.exp(-time * 30) + (wobble / 12) * Math.sin(time * 32) * Math.min(time, 1));
            }
            phase += speed;
            strength *= fading;
            samples[i] += Math.sin(phase) * strength;
        }
    }
    if (noise) {
        const [frequency, gain, fade] = noise;
        const band = bandPass(1.2);
        band.tune(frequency);
        for (let i = 0; i < Math.min(samples.length, fade * rate); ++i)
            samples[i] += band.pass(random() * 2 - 1) * gain * Math.exp((-5 * i) / rate / fade);
    }
    const [rise, fall] = [attack * rate, release * rate];
    for (let i = 0; i < samples.length; ++i)
        samples[i] *= Math.min(1, i / rise) * Math.min(1, (samples.length - i) / (sustain ? fall : 200));
    return samples;
}

function add(sides, sound, start, gain, pan) {
    const length = sides[0].length;
    const gains = [gain * Math.min(1, 1 - pan), gain * Math.min(1, 1 + pan)];
    for (let i = 0; i < sound.length; ++i) {
        const place = (start + i) % length;
        sides[0][place] += sound[i] * gains[0];
        sides[1][place] += sound[i] * gains[1];
    }
}

function addWind(sides, wind, random) {
    checkNames(wind, ["frequency", "width", "sweep", "swell", "cycles", "gain"]);
    const { frequency, width = 1, sweep = 0.5, swell = 0.5, cycles = 2, gain = 1 } = wind;
    sides.forEach((side, s) => {
        const length = side.length;
        const noise = Float32Array.from({ length }, () => random() * 2 - 1);
        const band = bandPass(1 / width);
        // The first round only brings the filter into the state in which the loop's end leaves it.
        let strength = 0;
        for (let i = 0; i < length * 2; ++i) {
            if (i % 64 === 0) {
                const turn = (2 * Math.PI * (i % length)) / length;
                const slow = Math.sin(turn * cycles + s * 0.7);
                const quick = Math.sin(turn * (cycles * 3 + 1) + s);
                band.tune(frequency * 2 ** (sweep * (slow * 0.7 + quick * 0.3)));
                strength = gain * (1 - swell * (0.5 - slow * 0.35 - quick * 0.15));
            }
            const value = band.pass(noise[i % length]) * strength;
            if (i >= length) side[i - length] += value;
        }
    });
}

/// A state-variable filter: lets through what lies around a frequency.
function bandPass(sharpness) {
    let [low, band, f] = [0, 0, 0];
    return {
        tune: (frequency) => (f = 2 * Math.sin((Math.PI * Math.min(frequency, rate / 7)) / rate)),
        pass: (input) => {
            low += f * band;
            band += f * (input - low - band / sharpness);
            return band;
        },
    };
}
