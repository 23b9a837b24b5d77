#!/usr/bin/env bash
# Installs the Debian packages of tools/packages.txt that are missing. Says nothing and returns at once when all are there.
set -euo pipefail
cd "$(dirname "$0")"

mapfile -t wanted < <(grep -v '^#' packages.txt)
# A machine may bring its own Node.js; Debian's would replace it.
if command -v npm >/dev/null; then
    kept=()
    for package in "${wanted[@]}"; do
        case $package in nodejs|npm) ;; *) kept+=("$package") ;; esac
    done
    wanted=("${kept[@]}")
fi

missing=()
installed=$(dpkg-query -W -f='${db:Status-Abbrev} ${Package}\n' "${wanted[@]}" 2>/dev/null | awk '/^ii/ {print $NF}' || true)
for package in "${wanted[@]}"; do
    grep -qxF "$package" <<<"$installed" || missing+=("$package")
done
[ ${#missing[@]} -gt 0 ] || exit 0

echo "Installing missing packages: ${missing[*]}"
sudo=()
if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || { echo "error: run 'apt-get install ${missing[*]}' as root first" >&2; exit 1; }
    sudo=(sudo)
fi
"${sudo[@]}" apt-get update -qq
"${sudo[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
