# Shared by all scripts of the project: installs the packages of packages.txt that are missing, then builds a preset.
# Usage: . tools/build.sh; install_packages [MORE ...]; build PRESET [TARGET ...]
# The project and the scripts that source this file may be reached through symbolic links: hence their `readlink`, and
# `cd -P` here.
set -euo pipefail
cd -P "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
    local required installed missing
    required=$(grep -v '^#' packages.txt; [ $# -eq 0 ] || printf '%s\n' "$@")
    installed=$(dpkg-query -W -f '${Package} ${db:Status-Status}\n' $required 2>/dev/null | awk '$2 == "installed" {print $1}') || true
    missing=($(grep -vxFf <(echo "$installed") <<<"$required")) || true
    [ ${#missing[@]} -eq 0 ] && return 0
    local install="apt-get install -y --no-install-recommends ${missing[*]}"
    local wait_for_lock="-o DPkg::Lock::Timeout=-1"
    local sudo=""
    if [ "$(id -u)" -ne 0 ]; then
        if ! command -v sudo >/dev/null; then
            echo "Some packages are missing. As root, run: apt-get update && $install" >&2
            exit 1
        fi
        sudo="sudo"
    fi
    echo "Installing ${#missing[@]} packages ..." >&2
    # Many machines install updates when they have just started, and nobody else can install anything meanwhile.
    local messages
    until messages=$($sudo env LC_ALL=C apt-get update -qq 2>&1); do
        [[ $messages == *"Could not get lock"* ]] || { echo "$messages" >&2 && exit 1; }
        echo "Waiting for another installation to end ..." >&2
        sleep 5
    done
    [ -z "$messages" ] || echo "$messages" >&2 # warnings, for example without a network
    $sudo $install $wait_for_lock --download-only -q >&2
    $sudo env DEBIAN_FRONTEND=noninteractive $install $wait_for_lock -qq >/dev/null
}

# Lets all clones of the project share what is in the compiler's cache.
export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1 CCACHE_SLOPPINESS=time_macros

build() {
    local preset=$1 unwritable
    mkdir -p build
    unwritable=$(find build -maxdepth 2 ! -writable -print -quit)
    if [ -n "$unwritable" ]; then
        echo "You cannot write to $PWD/$unwritable, perhaps because of an earlier run with sudo." >&2
        echo "To change that, run: sudo chown -R $(id -un) '$PWD/build'" >&2
        exit 1
    fi
    # Two builds of a preset at the same time would damage each other's files, so each one locks this file.
    build_locked "$@" 9>"build/$preset.lock"
}

build_locked() {
    local preset=$1 log=build/$1.log
    shift
    flock --nonblock 9 || { echo "Waiting for another build to end ..." >&2; flock 9; }
    # If the project was moved or copied, its build folder would still compile the sources at the old path.
    if [ -f "build/$preset/CMakeCache.txt" ] &&
        ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "build/$preset/CMakeCache.txt"; then
        rm -r "build/$preset"
    fi
    if [ ! -f "build/$preset/build.ninja" ]; then
        cmake --preset "$preset" >"$log" 2>&1 || { cat "$log" >&2; exit 1; }
    fi
    # A compiler takes up to 800 MB, or 1.2 GB for a whole folder with a sanitizer. So with little memory fewer of them
    # run at the same time.
    local jobs compiler_kb=800000
    [[ $preset == ?san ]] && compiler_kb=1200000
    jobs=$(awk -v compiler_kb=$compiler_kb -v max_jobs=$(($(nproc) + 2)) '
        /^MemAvailable/ {
            jobs = int($2 / compiler_kb)
            print jobs < 1 ? 1 : jobs < max_jobs ? jobs : max_jobs
        }' /proc/meminfo)
    # Prints nothing when everything is up to date, otherwise ninja's progress. What ninja starts doesn't get the lock,
    # because a process that outlives the build would keep it. `sed` keeps it until ninja ends, even if this script is
    # killed.
    ninja -j "${CMAKE_BUILD_PARALLEL_LEVEL:-$jobs}" -C "build/$preset" "$@" 9>&- |
        sed -u -E '/Entering directory|Re-checking globbed|no work to do/d' >&2
}
