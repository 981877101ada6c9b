# What ./play and ./check share. Sourcing it leads to the root of the checkout and installs missing packages.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

say() { echo "== $*"; }

install_missing_packages() {
    local installed missing
    installed=$(dpkg-query --show --showformat='${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
    missing=$(grep '^[^#]' tools/packages.txt | grep -vxF "$installed") || return 0
    say "Installing from Debian's packages:" $missing
    local apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
    [[ $EUID == 0 ]] || apt=(sudo "${apt[@]}")
    "${apt[@]}" update
    "${apt[@]}" install --yes --no-install-recommends $missing >/dev/null
}

# build PRESET [TARGET ...]
build() {
    say "Building in build/$1"
    cmake --preset "$1" >/dev/null
    cmake --build --preset "$1" ${2+--target "${@:2}"}
}

install_missing_packages
