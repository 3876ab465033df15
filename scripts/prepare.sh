# Shared by ./run, ./test and ./phone: the packages of packages.txt, and the build.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

# install_packages LIST: those of them that this computer lacks.
install_packages() {
    local missing=() as_root=""
    for package in $(grep -v '^#' "$1"); do
        [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    echo "Installing: ${missing[*]}"
    [ "$(id -u)" = 0 ] || as_root=sudo
    $as_root apt-get update -qq
    $as_root env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}
install_packages packages.txt

# Compiling a layer takes about 1.5 GB, which a small machine does not have for each of its cores.
jobs=$(awk -v cores="$(nproc)" '/^MemTotal/ { fit = int($2 / 2e6); print (fit < 1 ? 1 : fit < cores ? fit : cores) }' /proc/meminfo)

# build FOLDER TARGET [CMake options]
build() {
    cmake -S . -B "$1" -G Ninja -DSTRICT="${STRICT:-OFF}" "${@:3}" >/dev/null
    # The first build takes minutes; who waits for it sees how far it is.
    if [ -t 1 ]; then ninja -C "$1" -j "$jobs" "$2"; else ninja -C "$1" -j "$jobs" --quiet "$2"; fi
}
