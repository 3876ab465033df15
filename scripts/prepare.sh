# Shared by ./run, ./test and ./phone: the packages of packages.txt and of the lists in more_packages, and the build.
set -euo pipefail
started=$(realpath "$0")

# Debian's compiler, tools and libraries fit each other. In many shells those of Conda, Homebrew and the like come first, by
# the path or by one of these variables.
players_path=$PATH
export PATH=/usr/sbin:/usr/bin
unset CC CXX CFLAGS CXXFLAGS LDFLAGS "${!CMAKE_@}" "${!PKG_CONFIG@}"
unset CPATH C_INCLUDE_PATH CPLUS_INCLUDE_PATH LIBRARY_PATH LD_LIBRARY_PATH CDPATH

cd -P "$(dirname "${BASH_SOURCE[0]}")/.."

# apt_get ARGUMENTS: as root, and once nothing else installs. A new Debian installs updates by itself, and ./run may install
# what ./test needs, too.
apt_get() {
    local as_root=() error told=""
    [ "$(id -u)" = 0 ] || as_root=(sudo --preserve-env=http_proxy,https_proxy)
    until error=$("${as_root[@]}" env LC_ALL=C DEBIAN_FRONTEND=noninteractive apt-get -qq "$@" 2>&1 >/dev/null); do
        [[ $error =~ "Could not get lock"[^$'\n']* ]] || {
            echo "$error" >&2
            return 1
        }
        [ "$told" = "${BASH_REMATCH[0]}" ] || echo "Waiting: ${BASH_REMATCH[0]}"
        told=${BASH_REMATCH[0]}
        sleep 1
    done
    [ -z "$error" ] || echo "$error" >&2  # apt only warns of an archive that it can't reach
}

# install_packages LIST...: those of them that this computer lacks.
install_packages() {
    local installed missing=()
    installed=$(dpkg-query -W -f ' ${Package}:${db:Status-Status} ')
    for package in $(grep -hv '^#' "$@"); do
        [[ $installed = *" $package:installed "* ]] || missing+=("$package")
    done
    [ ${#missing[@]} -gt 0 ] || return 0
    echo "Installing: ${missing[*]}"
    [ "$(id -u)" = 0 ] || { command -v sudo >/dev/null && sudo true; } || {
        echo "Without sudo, root's password installs them: su - -c 'apt-get update && apt-get install -y ${missing[*]}'"
        return 1
    }
    apt_get update
    apt_get install -y --no-install-recommends "${missing[@]}"
}
install_packages packages.txt ${more_packages:-}

# Who starts this as root, by sudo or su, still builds and plays as the folder's owner, who could neither change what root has
# built, nor go on where root has played. Not by another's sudo, whose screen isn't the owner's, nor for an owner without a home.
owner=$(stat -c %U .)
if [[ $EUID = 0 && $owner != root && ${SUDO_USER:-$owner} = "$owner" ]] &&
    runuser -u "$owner" -- sh -c 'test -w "$0" && test -w ~' "$PWD" 2>/dev/null; then
    unset TMPDIR  # root's may be closed to him
    # The variable is where his sound is found. Sudo drops it.
    XDG_RUNTIME_DIR=/run/user/$(id -u "$owner") exec runuser -u "$owner" -- bash "$started" "$@"
fi

# at_once MB: how many processes that take so much memory run at once here: one on each core, if they fit.
at_once() {
    # In a container the first file tells of the whole computer, and one of the others of what the container may take.
    awk -v cores="$(nproc)" -v each="$1" '
        /^MemTotal/ { kb = $2 }
        /^[0-9]+$/ && $1 / 1024 < kb { kb = $1 / 1024 }
        END { fit = int(kb / 1000 / each); print (fit < 1 ? 1 : fit < cores ? fit : cores) }
    ' <(cat /proc/meminfo /sys/fs/cgroup/memory.max /sys/fs/cgroup/memory/memory.limit_in_bytes 2>/dev/null)
}
jobs=$(at_once 2000)  # compiling a layer takes up to 1.7 GB

# Where ccache can't write, as without a home, it refuses to compile.
ccache g++ -fsyntax-only -x c++ /dev/null 2>/dev/null || export CCACHE_DISABLE=1

# build FOLDER TARGET [CMake options]
build() (
    if ! mkdir -p "$1" || [ -n "$(find "$1" -type d ! -writable -print -quit)" ]; then
        echo "Not all of $1 is yours. If root has built there, this gives it back, as root: chown -R $(id -un) ${PWD@Q}"
        echo "If root has played, too, that progress is in ~root/.local/share/quarnfell."
        return 1
    fi
    # ./run beside ./test would spoil the files that both make, and ccache would keep them so.
    exec 9<"$1"
    flock --nonblock 9 || {
        echo "Waiting: another build goes on in $1."
        flock 9
    }
    # An archive, or a clock that was wrong, leaves files from the future, for which ninja would begin anew for ever.
    find . -name .git -prune -o -type f -newermt now -exec touch -c {} + || true

    # CMake keeps what it has found, and fails when an upgrade of Debian or the like has removed that. Then all is built anew,
    # since what was compiled before doesn't fit either.
    local configure=(cmake -S . -B "$1" -G Ninja -DSTRICT="${STRICT:-OFF}" "${@:3}")
    "${configure[@]}" &>/dev/null || "${configure[@]}" --fresh >/dev/null
    # The first build takes minutes; who waits for it sees how far it is.
    if [ -t 1 ]; then ninja -C "$1" -j "$jobs" "$2"; else ninja -C "$1" -j "$jobs" --quiet "$2"; fi
)
