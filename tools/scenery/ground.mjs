// What is on the ground of a defense raid, and how far a place is from it. Places are [x, z], in metres.
import { readFileSync } from "node:fs";
import { fileURLToPath } from "node:url";

const content = fileURLToPath(new URL("../../content/", import.meta.url));
const ship = [0, 0];

/// An object together with what its prefab gives it.
function whole(object) {
    if (!object.prefab) return object;
    const base = whole(JSON.parse(readFileSync(`${content}${object.prefab.slice(1)}.json`, "utf8")));
    return { ...base, ...object, children: [...(base.children ?? []), ...(object.children ?? [])] };
}

function turned([x, z], degrees) {
    const angle = (degrees * Math.PI) / 180;
    return [x * Math.cos(angle) + z * Math.sin(angle), z * Math.cos(angle) - x * Math.sin(angle)];
}

/// Where something is that stands so far from the middle of an object.
function from({ at, degrees, scale }, [x, , z]) {
    const [right, ahead] = turned([x * scale, z * scale], degrees);
    return [at[0] + right, at[1] + ahead];
}

function toLine([x, z], { start, end }) {
    const [dx, dz] = [end[0] - start[0], end[1] - start[1]];
    const share = ((x - start[0]) * dx + (z - start[1]) * dz) / (dx * dx + dz * dz || 1);
    const along = Math.min(Math.max(share, 0), 1);
    return Math.hypot(x - start[0] - along * dx, z - start[1] - along * dz);
}

/// Less than nothing inside the box.
function toBox([x, z], { middle, degrees, half, radius }) {
    const [right, ahead] = turned([x - middle[0], z - middle[1]], -degrees);
    const [dx, dz] = [Math.abs(right) - half[0], Math.abs(ahead) - half[1]];
    return Math.hypot(Math.max(dx, 0), Math.max(dz, 0)) + Math.min(Math.max(dx, dz), 0) - radius;
}

/// What is there, as lines and boxes, and how far a place is from the nearest of them.
export class Ground {
    floor; // the box on which all stands
    #ways = []; // on which enemies come to the ship
    #used = []; // these, points where somebody stands or something happens, and what is shot at and seen from the ship
    #solids = []; // what bars steps
    #water = []; // of these, the beds of rivers and ponds

    toRim = (place) => -toBox(place, this.floor);
    toWays = (place) => Math.min(...this.#ways.map((line) => toLine(place, line)));
    toUsed = (place) => Math.min(...this.#used.map((line) => toLine(place, line)));
    toSolids = (place) => Math.min(...this.#solids.map((box) => toBox(place, box)));
    toWater = (place) => Math.min(...this.#water.map((box) => toBox(place, box)));

    /// A plan, or the ground of a raid, which is made of one.
    addPlan = (object) => this.#add(object, { at: ship, degrees: 0, scale: 1, points: {} });
    /// What plants may stand beside.
    addThing = (object) => this.#add(object, { at: ship, degrees: 0, scale: 1, isThing: true });

    #add(object, parent) {
        const { id, name, position, rotation, scale, components = [], children = [] } = whole(object);
        if (name === "Scenery") return; // it's what shall be made anew
        const here = {
            at: from(parent, position ?? [0, 0, 0]),
            degrees: parent.degrees + (rotation?.[1] ?? 0),
            scale: parent.scale * (scale?.[0] ?? 1),
            points: parent.points,
            isThing: parent.isThing || /^@(?!Raids)/.test(object.prefab), // Raids/ has what is made of things
            isBed: parent.isBed || /Bed$/.test(name),
        };
        const colliders = components.filter((part) => /^(Box|Capsule)Collider$/.test(part.type) && !part.IsTrigger);
        for (const collider of colliders) this.#addCollider(collider, here);
        for (const child of children) this.#add(child, here);
        if (parent.isThing) return;

        here.points[`#${id}`] ??= here.at;
        if (/BuildSpot|MurkHeart/.test(object.prefab)) this.#used.push({ start: ship, end: here.at });
        else if (position && !colliders.length) this.#used.push({ start: here.at, end: here.at });
        const plan = components.find(({ type }) => type === "TowerDefenseRaidChunk");
        for (const { Points } of plan ? [plan.MainPath, ...(plan.AlternativePaths ?? [])] : []) {
            const corners = [ship, ...Points.map((point) => here.points[point])];
            const lines = corners.slice(1).map((end, i) => ({ start: corners[i], end }));
            this.#ways.push(...lines);
            this.#used.push(...lines);
        }
    }

    #addCollider({ Center, Size = [0, 0, 0], Radius = 0 }, object) {
        const half = [(Size[0] / 2) * object.scale, (Size[2] / 2) * object.scale];
        const box = { middle: from(object, Center), degrees: object.degrees, half, radius: Radius * object.scale };
        if (Center[1] < 0) this.floor = box;
        else this.#solids.push(box);
        if (object.isBed) this.#water.push(box);
    }
}
