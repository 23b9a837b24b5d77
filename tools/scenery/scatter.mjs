// Scatters the plants and stones of a land over a ground of defense raids: make scenery, see the Makefile. They keep
// clear of all that PLAN has there: a plan alone, or better the raids that share the ground, with spots and landmarks.
//
// A land, such as Sunder.json, has groups, and each makes way for those before it:
//   density: how many places are tried on 100 m2; those that don't suit stay empty
//   clump: how many pieces stand about such a place; apart: the least distance between any two
//   rim: how far from the rim of the ground they get fewer and fewer
//   clear: the least distance to all where people walk, build and look
//   ways, water, solids: the least distance to these, and the greatest for what grows beside them; below 0 is inside
//   kinds: prefabs with their smallest and largest size, how high they lie, and how many parts of all they are
import { existsSync, readFileSync, writeFileSync } from "node:fs";

import { checkNames, randomFrom } from "../content/wave.mjs";
import { Ground } from "./ground.mjs";

const [landName, target, seed, ...plans] = process.argv.slice(2);
if (!landName || !target || !plans.length) {
    console.error("error: what to scatter where? make scenery LAND=Sunder PLAN=... TO=...");
    process.exit(1);
}
const read = (file) => JSON.parse(readFileSync(file, "utf8"));
const land = read(new URL(`${landName}.json`, import.meta.url));
const ground = new Ground();
const pieces = [];
const random = randomFrom(seed);
const between = (least, most) => least + (most - least) * random();
const rounded = (number) => Math.round(number * 100) / 100;

function scatter(group) {
    checkNames(group, ["density", "clump", "apart", "rim", "clear", "ways", "water", "solids", "kinds"]);
    const isWithin = (distance, [least, most = Infinity] = [-Infinity]) => distance >= least && distance <= most;
    const suits = (place) =>
        ground.toRim(place) > 0 &&
        ground.toUsed(place) > group.clear &&
        isWithin(ground.toWays(place), group.ways) &&
        isWithin(ground.toWater(place), group.water) &&
        isWithin(ground.toSolids(place), group.solids) &&
        pieces.every(({ position: [x, , z] }) => Math.hypot(x - place[0], z - place[1]) > group.apart);

    const first = pieces.length;
    const kinds = group.kinds.flatMap((kind) => Array(kind.share ?? 1).fill(kind));
    const { middle, half } = ground.floor;
    for (let tries = (group.density * half[0] * half[1]) / 25; tries > 0; --tries) {
        const place = middle.map((metres, axis) => metres + between(-half[axis], half[axis]));
        if (group.rim && random() > Math.max(1 - ground.toRim(place) / group.rim, 0.2)) continue;
        for (let i = 0; i < (group.clump ?? 1); ++i) {
            const [x, z] = place.map((metres) => rounded(metres + (i && between(-2, 2) * group.apart)));
            if (!suits([x, z])) continue;
            const { prefab, sizes, y = 0 } = kinds[Math.floor(between(0, kinds.length))];
            const rotation = [0, Math.floor(between(0, 360)), 0];
            const piece = { prefab, position: [x, y, z], rotation, scale: Array(3).fill(rounded(between(...sizes))) };
            pieces.push(piece);
            ground.addThing(piece);
        }
    }
    return pieces.slice(first);
}

/// As all content is written: what fits into a line stands in one.
function written(value, indent = "", label = "") {
    const line = JSON.stringify(value, null, 1).replace(/\n */g, " ").replace(/\[ /g, "[").replace(/ \]/g, "]");
    if (typeof value !== "object" || indent.length + label.length + line.length < 120) return label + line;
    const [open, close] = Array.isArray(value) ? "[]" : "{}";
    const deeper = `${indent}  `;
    const labelOf = (name) => (open === "{" ? `"${name}": ` : "");
    const parts = Object.entries(value).map(([name, part]) => deeper + written(part, deeper, labelOf(name)));
    return `${label}${open}\n${parts.join(",\n")}\n${indent}${close}`;
}

const write = (...children) => writeFileSync(target, `${written({ name: "Scenery", children })}\n`);
if (!existsSync(target)) write(); // the ground may name it already
for (const file of plans) ground.addPlan(read(file));
ground.addThing({ prefab: "@Gameplay/PlayerTransport" });
ground.addThing({ prefab: land.rim });
const groups = Object.entries(land.groups)
    .map(([name, group]) => ({ name, children: scatter(group) }))
    .filter(({ children }) => children.length > 0); // no banks without water
write({ prefab: land.rim }, ...groups, { prefab: land.life });
console.log(groups.map(({ name, children }) => `${name}: ${children.length}`).join(", "));
