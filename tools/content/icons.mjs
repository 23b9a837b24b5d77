// Single SVG files from the icon package. They are drawn in the colour that the sprite asks for.
import { readFileSync } from "node:fs";
import { createRequire } from "node:module";

export function iconFiles(listFile) {
    const { icons, aliases = {} } = createRequire(import.meta.url)("@iconify-json/game-icons/icons.json");
    const files = [];
    readFileSync(listFile, "utf8").split("\n").forEach((line, index) => {
        const name = line.replace(/#.*/, "").trim();
        if (!name) return;
        const icon = icons[name] ?? icons[aliases[name]?.parent];
        if (!icon) throw new Error(`${listFile}:${index + 1}: no icon is called "${name}"`);
        const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="512" height="512" viewBox="0 0 512 512">${icon.body}</svg>\n`;
        files.push({ path: `Icons/${name}.svg`, description: svg, render: () => svg });
    });
    return files;
}
