# Shared by ./play, ./test and ./lab. Everything here writes to the error stream, so that what a program
# prints can be piped.
set -euo pipefail

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/../.." && pwd)

# install_missing PACKAGE...
install_missing() {
  if ! command -v dpkg-query >/dev/null; then
    echo "This is not Debian or Ubuntu: please see to the likes of $* yourself." >&2
    return
  fi
  local installed package missing=()
  installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' "$@" 2>/dev/null || true)
  for package in "$@"; do
    grep -qxF "installed $package" <<<"$installed" || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  if [ "$(id -u)" -ne 0 ] && ! command -v sudo >/dev/null; then
    echo "Please let somebody with root rights install ${missing[*]}" >&2
    exit 1
  fi
  echo "Installing ${missing[*]}" >&2
  local apt=(env DEBIAN_FRONTEND=noninteractive apt-get -qq -o DPkg::Lock::Timeout=300)
  [ "$(id -u)" -eq 0 ] || apt=(sudo "${apt[@]}")
  # One unreachable package source must not stop us: the install says so if it mattered.
  "${apt[@]}" update >&2 || true
  "${apt[@]}" install -y --no-install-recommends "${missing[@]}" >&2
}

set_up() {
  local packages
  mapfile -t packages < <(grep -vE '^(#|$)' "$root/tools/scripts/packages.txt")
  install_missing "${packages[@]}"
}

# build DEFAULT_PRESET TARGET: sets $build_folder. TOVRA_PRESET chooses another preset.
build() {
  local preset=${TOVRA_PRESET:-$1}
  build_folder=$root/build/$preset
  set_up
  if [ ! "$build_folder/build.ninja" -nt "$root/CMakePresets.json" ]; then
    cmake -S "$root" --preset "$preset" --log-level=WARNING >/dev/null
    touch "$build_folder/build.ninja"
  fi
  cmake --build "$build_folder" --target "$2" >&2
}
