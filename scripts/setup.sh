# Sourced by ./play and ./test: installs what is missing and builds. Quiet and quick when nothing is to do.

cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
  local missing
  missing=$(comm -23 <(sort -u scripts/packages.txt) \
    <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
  [ -n "$missing" ] || return 0
  echo "Installing $(echo $missing) ..."
  local as_root=()
  [ "$(id -u)" = 0 ] || as_root=(sudo)
  "${as_root[@]}" apt-get update -qq
  # shellcheck disable=SC2086
  DEBIAN_FRONTEND=noninteractive "${as_root[@]}" apt-get install -y -qq --no-install-recommends $missing >/dev/null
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
