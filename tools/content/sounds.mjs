// Reads the sound descriptions. A file holds one family: names of sounds ("Steps/Grass") with their descriptions, and
// under "defaults" what all of them share. A sound with "layers" is an effect (effects.mjs), one with "beats" or
// "seconds" a loop (loops.mjs).
import { readdirSync, readFileSync } from "node:fs";
import { join } from "node:path";

import { renderEffect } from "./effects.mjs";
import { renderLoop } from "./loops.mjs";
import { wave } from "./wave.mjs";

export function soundFiles(folder) {
    const files = [];
    for (const name of readdirSync(folder).filter((name) => name.endsWith(".json")).sort()) {
        const file = join(folder, name);
        const { defaults = {}, ...sounds } = read(file);
        for (const [key, own] of Object.entries(sounds)) {
            const sound = { ...defaults, ...own };
            const make = (path, render) =>
                files.push({ path, description: sound, render: () => named(`${file}: ${key}`, render) });
            if (!sound.layers) {
                make(`Sounds/${key}.wav`, () => wave(renderLoop(sound)));
                continue;
            }
            const variants = sound.variants ?? 1;
            for (let i = 1; i <= variants; ++i)
                make(`Sounds/${key}${variants > 1 ? i : ""}.wav`, () => wave([renderEffect(sound, `${key}${i}`)]));
        }
    }
    return files;
}

function read(file) {
    return named(file, () => JSON.parse(readFileSync(file, "utf8")));
}

function named(place, action) {
    try {
        return action();
    } catch (error) {
        throw new Error(`${place}: ${error.message ?? error}`);
    }
}
