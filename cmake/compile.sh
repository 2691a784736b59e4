#!/usr/bin/env bash
# compile.sh ROOT COMMAND...: runs a compiler command through the compiler cache so that checkouts in other folders
# share it: paths below ROOT are written relative to the build folder, and a precompiled header, which knows where it
# was made, is told apart by the text of its headers instead of its bytes.
root=$1
shift
relative=$(realpath --relative-to=. "$root")
command=("${@//"$PWD/"/}") # as ninja knows what the build itself makes
command=("${command[@]//"$root"/$relative}")
if [[ " $* " != *" -emit-pch "* ]]; then
  exec "${command[@]}"
fi
CCACHE_DISABLE=1 "${command[@]}" || exit
while [ $# -gt 1 ]; do
  case $1 in
    -o) output=$2 ;;
    -MF) headers=$2 ;;
  esac
  shift
done
tr -s ' \\\n' '\n\n\n' <"$headers" | grep -v ':$' | sed '/^$/d' | sort -u | xargs cat | sha256sum >"$output.sum"
