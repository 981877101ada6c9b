# Shared by ./play and ./check. Sourcing this changes to the checkout's root and installs missing packages.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
export PATH=/usr/lib/llvm-19/bin:$PATH # where Debian has clang's tools without a version in their names

say() { echo "== $*"; }

# The build may work without these packages, so those who have built before see the advice only if something fails.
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

# In a read-only checkout, only what was built before can run.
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
            flock 9 # builds that start at the same time take turns
            # A build folder that another compiler began, or that was moved, is configured afresh: its libraries and
            # CMake's settings may not fit. Without a note of that, as after a build by hand, CMake decides.
            begun="$(clang++ --version) in $PWD"
            fresh=
            if [[ -e build/$1/begun ]]; then
                [[ $(<"build/$1/begun") == "$begun" ]] || fresh=--fresh
            elif ! cmake --preset "$1" &>/dev/null; then
                fresh=--fresh
            fi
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
