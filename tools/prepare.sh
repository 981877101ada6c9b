# What ./play and ./check share. Sourcing it leads to the root of the checkout and installs missing packages.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export PATH=/usr/lib/llvm-19/bin:$PATH # on Debian, clang has its names without a number there

say() { echo "== $*"; }

# Maybe it goes without them, so whoever has built before is only told when it fails.
advise() {
    advice=$1
    [[ -e build ]] || say "$advice"
    trap '(($? == 0)) || say "$advice"' EXIT
}

install_missing_packages() {
    local needed installed missing
    needed=$(grep '^[^#]' tools/packages.txt)
    if ! command -v apt-get >/dev/null; then
        advise "There is no apt here. What the game needs, Debian calls: ${needed//$'\n'/ }"
        return
    fi
    installed=$(dpkg-query --show --showformat='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
    missing=$(grep -vxF "$installed" <<<"$needed" | tr '\n' ' ') || return 0
    local apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
    if [[ $EUID != 0 ]] && ! command -v sudo >/dev/null; then
        advise "Packages are missing, and there is no sudo here. As root, run: apt-get install $missing"
        return
    fi
    say "Installing from Debian's packages: $missing"
    [[ $EUID == 0 ]] || apt=(sudo "${apt[@]}")
    "${apt[@]}" update
    "${apt[@]}" install --yes --no-install-recommends $missing >/dev/null
}

# Whoever may only read the checkout runs what was built before.
may_build() { [[ -w build || (! -e build && -w .) ]]; }

need_own_folder() {
    say "$1, and $PWD may only be read. Copy it to a folder of your own."
    exit 1
}

# build PRESET [TARGET ...]
build() {
    if may_build; then
        say "Building in build/$1"
        mkdir -p "build/$1"
        (
            flock 9 # two that begin at once take turns
            # What another compiler has begun, or this one in another folder, begins anew: neither libraries nor
            # CMake's settings need to fit.
            begun="$(clang++ --version) in $PWD"
            fresh=
            [[ $(cat "build/$1/begun" 2>&1) == "$begun" ]] || fresh=--fresh
            cmake $fresh --preset "$1" >/dev/null
            echo "$begun" >"build/$1/begun"
            cmake --build --preset "$1" ${2+--target "${@:2}"}
        ) 9<"build/$1"
        return
    fi
    local target
    for target in "${@:2}"; do
        if [[ ! -x build/$1/$target ]]; then
            need_own_folder "Nobody has built this yet"
        fi
    done
}

! may_build || install_missing_packages
