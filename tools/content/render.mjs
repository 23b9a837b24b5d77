// Makes the content that is described rather than drawn or recorded: sounds from content/project/sounds/*.json and
// icons from content/project/icons.txt, and the voices of content/Dialogues. They go to build/content, which the game's asset store reads after content/, so
// a file there is asked for by its path: "Sounds/Steps/Grass1", "Icons/wood-axe".
//
// The build runs this whenever one of these files changes; only what really changed is rendered anew. To hear a sound
// at once after an edit: node tools/content/render.mjs && aplay build/content/Sounds/Steps/Grass1.wav
import { createHash } from "node:crypto";
import { existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { dirname, join, relative } from "node:path";
import { fileURLToPath } from "node:url";

import { iconFiles } from "./icons.mjs";
import { soundFiles } from "./sounds.mjs";
import { speechFiles } from "./speech.mjs";

const tools = dirname(fileURLToPath(import.meta.url));
const root = join(tools, "../..");
const outputFolder = join(root, "build/content");
const listFile = join(outputFolder, "rendered.json");

const hash = (...parts) => createHash("sha256").update(parts.join("\0")).digest("hex").slice(0, 16);
const programs = readdirSync(tools).sort().map((name) => readFileSync(join(tools, name), "utf8"));
const common = hash(readFileSync(join(root, "package-lock.json"), "utf8"), ...programs);

function rendered() {
    try {
        return JSON.parse(readFileSync(listFile, "utf8"));
    } catch {
        return {};
    }
}

try {
    // Each file: its path, the description that it hangs on, and the function that renders it.
    const files = [
        ...soundFiles(join(root, "content/project/sounds")),
        ...speechFiles(join(root, "content/Dialogues")),
        ...iconFiles(join(root, "content/project/icons.txt")),
    ];
    const before = rendered();
    const now = {};
    let count = 0;
    for (const { path, description, render } of files) {
        const target = join(outputFolder, path);
        if (now[path]) throw new Error(`${path} is described twice`);
        now[path] = hash(common, JSON.stringify(description));
        if (before[path] === now[path] && existsSync(target)) continue;
        mkdirSync(dirname(target), { recursive: true });
        rmSync(target, { force: true }); // a running game goes on with the old file
        writeFileSync(target, render());
        ++count;
    }
    for (const path of Object.keys(before)) if (!now[path]) rmSync(join(outputFolder, path), { force: true });
    mkdirSync(outputFolder, { recursive: true });
    writeFileSync(listFile, JSON.stringify(now, null, 1));
    if (count) console.log(`Rendered ${count} of ${files.length} sounds and icons to ${relative(process.cwd(), outputFolder)}`);
} catch (error) {
    console.error(`error: ${error.message}`);
    process.exit(1);
}
