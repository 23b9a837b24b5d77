// Short effects. A layer is a set of parameters as the editor on sfxr.me writes them ("serialize"); what is left out
// keeps that editor's defaults. Beside them:
//   shape        takes its parameters from the file's "shapes", and changes only what it names itself
//   note         "A4" instead of p_base_freq
//   gain, delay  strength, and seconds before it begins
// For the whole effect:
//   variants     so many files, numbered from 1, each a little different: for sounds that are heard often
//   level        the loudest sample, 0..1
//   room         share of the room's echoes
//   length       seconds, for a sound that is played in a loop
import { jsfxr, sfxr } from "jsfxr";

import { addRoom, checkNames, pitchOf, randomFrom, rate, scaleToPeak } from "./wave.mjs";

const parameterNames = Object.keys(new jsfxr.Params());

export function renderEffect(effect, seed) {
    checkNames(effect, ["layers", "shapes", "variants", "level", "room", "length"]);
    const { layers, shapes = {}, variants = 1, level = 0.6, room = 0.15, length: seconds } = effect;
    const random = randomFrom(seed);
    const detune = variants > 1 ? 1 + (random() - 0.5) * 0.08 : 1;
    const parts = layers.map((layer) => {
        if (layer.shape && !shapes[layer.shape]) throw new Error(`no shape is called "${layer.shape}"`);
        const full = { ...shapes[layer.shape], ...layer };
        return { ...full, samples: renderLayer(full, detune, random) };
    });
    const start = ({ delay = 0 }) => Math.round(delay * rate);
    const tail = room > 0 ? 0.35 : 0.01;
    const length = Math.max(...parts.map((part) => start(part) + part.samples.length)) + Math.round(tail * rate);
    const mixed = new Float32Array(length);
    for (const part of parts)
        part.samples.forEach((sample, i) => (mixed[start(part) + i] += sample * (part.gain ?? 1)));
    removeRumble(mixed);
    addRoom(mixed, room);
    scaleToPeak([mixed], level);
    const heard = withoutSilentEnd(mixed);
    if (!seconds) return heard;
    const loop = new Float32Array(Math.round(seconds * rate));
    loop.set(heard.subarray(0, loop.length));
    return loop;
}

function renderLayer(layer, detune, random) {
    checkNames(layer, [...parameterNames, "shape", "note", "gain", "delay"]);
    const parameters = Object.assign(new jsfxr.Params(), layer, { sample_rate: rate, sample_size: 16 });
    if (layer.note) parameters.p_base_freq = Math.sqrt(pitchOf(layer.note) / (0.08 * rate) - 0.001);
    parameters.p_base_freq *= detune;
    const original = Math.random;
    Math.random = random;  // the synthesizer's noise
    try {
        return sfxr.toWave(parameters).buffer;
    } finally {
        Math.random = original;
    }
}

/// What nobody hears takes room from what they do.
function removeRumble(samples) {
    let [before, kept] = [0, 0];
    for (let i = 0; i < samples.length; ++i) {
        kept = samples[i] - before + kept * 0.996;
        before = samples[i];
        samples[i] = kept;
    }
}

function withoutSilentEnd(samples) {
    const fade = 256;
    let end = samples.length;
    while (end > fade && Math.abs(samples[end - 1]) < 0.002) --end;
    for (let i = 1; i <= fade; ++i) samples[end - i] *= i / fade;
    return samples.slice(0, end);
}
