// The voices of dialogues: no words, but syllables that follow the text, in the speaker's manner. Each line of
// content/Dialogues gets its own file, as long as its AudioDuration.
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

import { addRoom, randomFrom, rate, scaleToPeak, wave } from "./wave.mjs";

// Hz, the share of breath in the voice, of a hum below it, and how far the voice moves about its pitch.
const manners = {
    Wick: { pitch: 96, breath: 0.05, hum: 0.5, melody: 0.1, size: 0.9 },
    Juno: { pitch: 205, breath: 0.08, hum: 0, melody: 0.16, size: 1.12 },
    Stella: { pitch: 262, breath: 0.12, hum: 0, melody: 0.24, size: 1.2 },
    Vell: { pitch: 168, breath: 0.3, hum: 0.15, melody: 0.04, size: 1.05 },
    Unknown: { pitch: 150, breath: 0.45, hum: 0.2, melody: 0.05, size: 1 },
};

// First and second resonance of the mouth, Hz.
const vowels = { a: [780, 1250], e: [480, 1950], i: [300, 2300], o: [480, 850], u: [330, 800], y: [320, 2000] };

export function speechFiles(folder) {
    const files = [];
    for (const name of readdirSync(folder, { recursive: true }).filter((name) => name.endsWith(".json")).sort()) {
        const dialogue = JSON.parse(readFileSync(join(folder, name), "utf8"));
        for (const { ReplicaId, Speaker, Text, AudioDuration } of dialogue.Replicas ?? []) {
            if (AudioDuration === 0) continue;
            if (!ReplicaId || !AudioDuration) {
                const seconds = secondsFor(Text);
                throw new Error(`${name}: "${Text}" needs a "ReplicaId" of its own and an "AudioDuration", about ${seconds}`);
            }
            const speaker = Speaker?.split("/").at(-1) ?? "Unknown";
            const line = { speaker, Text, AudioDuration };
            files.push({ path: `Sounds/Voices/Lines/${ReplicaId}.wav`, description: line, render: () => speak(line) });
        }
    }
    return files;
}

/// At the pace of all others.
function secondsFor(text) {
    const count = syllables(text).filter(({ vowel, length }) => vowel || length > 1).length;
    return Math.max(0.8, (count + 1) * 0.152).toFixed(2);
}

function speak({ speaker, Text, AudioDuration }) {
    const manner = manners[speaker];
    if (!manner) throw new Error(`nobody knows how ${speaker} speaks`);
    const random = randomFrom(Text);
    const samples = new Float32Array(Math.round(AudioDuration * rate));
    const sounds = syllables(Text);
    const total = sounds.reduce((sum, { length }) => sum + length, 0);
    const scale = (samples.length * 0.94) / total;
    let place = 0;
    sounds.forEach(({ vowel, length, end }, index) => {
        const count = Math.floor(length * scale);
        if (vowel) {
            const falling = 1.06 - (0.14 * index) / sounds.length;
            const asking = end === "?" ? 1.25 : end === "!" ? 1.12 : 1;
            const pitch = manner.pitch * falling * asking * (1 + (random() - 0.5) * 2 * manner.melody);
            addSyllable(samples, place, Math.floor(count * 0.92), pitch, vowels[vowel], manner, random);
        }
        place += count;
    });
    addRoom(samples, 0.06);
    scaleToPeak([samples], 0.5);
    return wave([samples]);
}

/// Vowels with their length, and the silence of commas and full stops.
function syllables(text) {
    const found = [];
    const words = text.toLowerCase().match(/[a-z']+|[.,:;!?]/g) ?? [];
    words.forEach((word, i) => {
        if (/[.,:;!?]/.test(word)) return found.push({ length: word === "," ? 0.8 : 1.5 });
        const parts = word.match(/[aeiouy]+/g) ?? ["e"];
        for (const part of parts) found.push({ vowel: part[0], length: part.length > 1 ? 1.25 : 1 });
        found.at(-1).end = words[i + 1];
        found.push({ length: 0.18 });
    });
    while (found.length > 1 && !found.at(-1).vowel) found.pop();
    return found;
}

function addSyllable(samples, start, count, pitch, [first, second], manner, random) {
    const low = resonance(first * manner.size, 90);
    const high = resonance(second * manner.size, 140);
    let phase = 0;
    for (let i = 0; i < count && start + i < samples.length; ++i) {
        const t = i / count;
        phase += (pitch * (1 + 0.04 * Math.sin(t * Math.PI))) / rate;
        const pulse = 1 - 2 * (phase % 1) + (random() - 0.5) * 2 * manner.breath;
        const strength = Math.min(t / 0.12, 1) * Math.min((1 - t) / 0.25, 1);
        const hum = manner.hum * Math.sin(phase * Math.PI * 2);
        samples[start + i] += strength * (low(pulse) + 0.5 * high(pulse) + hum * 0.6);
    }
}

/// Lets through what lies around a frequency.
function resonance(frequency, width) {
    const radius = Math.exp((-Math.PI * width) / rate);
    const turn = 2 * radius * Math.cos((2 * Math.PI * frequency) / rate);
    let [before, earlier] = [0, 0];
    return (input) => {
        const output = (1 - radius) * input + turn * before - radius * radius * earlier;
        earlier = before;
        before = output;
        return output;
    };
}
