// Numbers that the renderers share, and the file that they end in.

export const rate = 44100;

/// Always the same row of numbers for the same seed, so that a build gives the same sounds everywhere.
export function randomFrom(seed) {
    let state = [...seed].reduce((sum, letter) => Math.imul(sum ^ letter.codePointAt(0), 16777619), 2166136261);
    return () => {
        state = (state + 0x6d2b79f5) | 0;
        let t = Math.imul(state ^ (state >>> 15), 1 | state);
        t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t;
        return ((t ^ (t >>> 14)) >>> 0) / 4294967296;
    };
}

/// A misspelt name would otherwise be a sound that is subtly wrong.
export function checkNames(description, known) {
    for (const name of Object.keys(description)) if (!known.includes(name)) throw new Error(`unknown name "${name}"`);
}

/// "A4" in Hz.
export function pitchOf(name) {
    const parts = /^([A-G])([#b]?)(\d)$/.exec(name);
    if (!parts) throw new Error(`"${name}" is no note`);
    const [, letter, sign, octave] = parts;
    const semitone = { C: 0, D: 2, E: 4, F: 5, G: 7, A: 9, B: 11 }[letter] + (sign === "#") - (sign === "b");
    return 440 * 2 ** (octave - 4 + (semitone - 9) / 12);
}

export function scaleToPeak(channels, peak) {
    let highest = 1e-9;
    for (const samples of channels) for (const value of samples) highest = Math.max(highest, Math.abs(value));
    for (const samples of channels) for (let i = 0; i < samples.length; ++i) samples[i] *= peak / highest;
}

/// Adds the echoes of a small wooden room; all sounds stand in the same one. `rounds` 2 lets them run over the end of a
/// loop into its beginning.
export function addRoom(samples, amount, rounds = 1, spread = 0) {
    const length = samples.length;
    const wet = new Float32Array(length);
    for (const [delay, feedback] of [[1116, 0.74], [1277, 0.72], [1422, 0.7], [1617, 0.68]]) {
        const line = new Float32Array(delay + spread);
        let place = 0;
        let damped = 0;
        for (let i = 0; i < length * rounds; ++i) {
            const echo = line[place];
            damped = echo * 0.6 + damped * 0.4;
            line[place] = samples[i % length] + damped * feedback;
            place = (place + 1) % line.length;
            if (i >= length * (rounds - 1)) wet[i % length] += echo;
        }
    }
    for (let i = 0; i < length; ++i) samples[i] += wet[i] * amount * 0.25;
}

export function wave(channels) {
    const [frames, count] = [channels[0].length, channels.length];
    const file = Buffer.alloc(44 + frames * count * 2);
    file.write("RIFF", 0);
    file.writeUInt32LE(file.length - 8, 4);
    file.write("WAVEfmt ", 8);
    file.writeUInt32LE(16, 16);
    file.writeUInt16LE(1, 20);
    file.writeUInt16LE(count, 22);
    file.writeUInt32LE(rate, 24);
    file.writeUInt32LE(rate * count * 2, 28);
    file.writeUInt16LE(count * 2, 32);
    file.writeUInt16LE(16, 34);
    file.write("data", 36);
    file.writeUInt32LE(frames * count * 2, 40);
    for (let i = 0; i < frames; ++i)
        for (let c = 0; c < count; ++c) file.writeInt16LE(Math.round(channels[c][i] * 32767), 44 + (i * count + c) * 2);
    return file;
}
