# Sourced by ./play and ./test: installs what is missing and builds. Quiet and quick when nothing is to do.

cd "$(dirname "${BASH_SOURCE[0]}")/.."

installed_packages() { dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u; }

# What is missing of scripts/packages.txt, with this version of clang instead of 16.
missing_packages() { comm -23 <(sed "s/-16/-$1/" scripts/packages.txt | sort -u) <(installed_packages); }

# The first version from 16 on among the names of packages.
first_clang() { sed -nE 's/^clang-(1[6-9]|[2-9][0-9])$/\1/p' | sort -n | head -n 1; }

install_packages() {
  local clang missing as_root=(env)
  clang=$(installed_packages | first_clang)
  missing=$(missing_packages "${clang:-16}")
  [ -n "$missing" ] || return 0
  if [ "$(id -u)" != 0 ]; then
    if type -P sudo >/dev/null && sudo true; then as_root=(sudo env); else as_root=(); fi
  fi
  [ ${#as_root[@]} = 0 ] || "${as_root[@]}" apt-get update -qq
  if [ -z "$clang" ]; then
    clang=$(apt-cache search --names-only '^clang-[0-9]+$' | cut -d' ' -f1 | first_clang)
    missing=$(missing_packages "${clang:-16}")
  fi
  if [ ${#as_root[@]} = 0 ]; then
    echo "Some packages are missing, and only root can install them. Run this as root, then start again:"
    echo "apt-get install --no-install-recommends" $missing
    exit 1
  fi
  echo "Installing $(echo $missing) ..."
  # shellcheck disable=SC2086
  "${as_root[@]}" DEBIAN_FRONTEND=noninteractive DEBCONF_NOWARNINGS=yes \
    apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

# build PRESET [TARGET or -D option of cmake]...: configures once, then builds what changed, everything unless told. Says
# nothing unless something fails.
build() {
  local preset=$1 folder=build word options=() targets=()
  shift
  for word in "$@"; do
    if [[ "$word" == -* ]]; then options+=("$word"); else targets+=("$word"); fi
  done
  [ "$preset" = dev ] || folder=build/$preset
  if [ ! -f "$folder/build.ninja" ] || [ ${#options[@]} -gt 0 ]; then
    cmake --preset "$preset" "${options[@]}" >"/tmp/configure-$$.log" 2>&1 || { cat "/tmp/configure-$$.log"; rm -f "/tmp/configure-$$.log"; exit 1; }
    rm -f "/tmp/configure-$$.log"
  fi
  if [ -t 1 ]; then
    ninja -C "$folder" "${targets[@]}"
  else
    ninja -C "$folder" --quiet "${targets[@]}"
  fi
}
