#!/usr/bin/env bash
# check.sh format|folders|libraries|questions: what no compiler says. Part of the tests.
cd "$(dirname "$0")/.."

# The folders of client/, in their order.
order=$(sed -n '/^add_folders(/,/^)/p' client/CMakeLists.txt | sed '1d; $d; s/#.*//')

# Lines "FILE INCLUDED" of all includes of ours; generated headers count as the folder that they are made in.
includes() {
  find "$@" -name '*.h' -o -name '*.cpp' | xargs grep -HoE '^#include "[^"]+"' |
    sed -E 's/:#include "([^"]+)"/ \1/; s, ((core|tables|protocol|script|ui)/), client/\1,'
}

folders() {
  {
    includes engine | awk '$2 ~ "^(client|sandbox|tools|tests)/"'
    includes sandbox | awk '$2 ~ "^(tools|tests)/" || ($2 ~ "^client/" && $2 !~ "^client/(core|net|tables|protocol|resources/manifest|world/grid)/")'
    { includes client; find client -mindepth 2 -type f; } | awk -v order="$order" '
      function place(file,  i) { # the longest name that fits
        found = 0
        for (i = 1; i <= count; ++i)
          if (index(file, "client/" name[i] "/") == 1) found = i
        return found
      }
      BEGIN { count = split(order, name) }
      {
        from = place($1); to = place($2)
        if (!from) { print $1, "stands in no folder that client/CMakeLists.txt lists"; next }
        if ($2 ~ "^(tools|tests)/" || ($2 ~ "^sandbox/" && $1 !~ "^client/program/") || ($2 ~ "^client/" && to > from && !($1 ~ "^client/features/" && $2 ~ "^client/features/"))) print
        if (match($1, "^client/features/[^/]+/")) {
          mine = substr($1, 1, RLENGTH)
          if (match($2, "^client/features/[^/]+/") && substr($2, 1, RLENGTH) != mine) {
            other = substr($2, 1, RLENGTH)
            if ((other, mine) in uses) print $1, $2, "(which uses it, too)"
            uses[mine, other] = 1
          }
        }
      }'
  } | sort -u | { ! grep . ; }
}

# A folder includes only what its library depends on, directly or not. Else a fresh build may miss a generated header.
libraries() {
  {
    find client engine sandbox -name CMakeLists.txt | while read -r list; do
      sed 's/#.*//' "$list" | tr '\n' ' ' | grep -oE 'house_library\([^)]*' |
        sed -E "s,house_library\(,library $(dirname "$list") ,; s, (LIBRARIES|SOURCES) .*,,; s, DEPENDS , ,"
    done
    includes client engine sandbox
  } | awk '
    function reaches(from, to,  i) {
      if (from == to || index(known[from], " " to " ")) return 1
      if (!(from in asked)) {
        asked[from] = 1
        for (i = 1; i <= count[from]; ++i)
          if (reaches(depend[from, i], to)) { known[from] = known[from] " " to " "; return 1 }
      }
      return 0
    }
    function library(file) { # that of the nearest folder
      while (sub("/[^/]*$", "", file))
        if (file in of) return file
      return ""
    }
    $1 == "library" { of[$2] = $3; count[$3] = NF - 3; for (i = 4; i <= NF; ++i) depend[$3, i - 3] = $i; next }
    {
      from = library($1); to = library($2)
      if (!from || !to) next
      delete asked
      if (!reaches(of[from], of[to])) print $1, "includes", $2 ", but", of[from], "does not depend on", of[to]
    }' | sort -u | { ! grep . ; }
}

# Whatever one part of the client asks another one (client/core/Question.h), one file answers; what scripts call
# (client/script/Offer.h), one file offers. Of two, the one that happens to be linked last would count.
questions() {
  local failed=0
  grep -roE 'Offer<LuaStaticTools::[A-Za-z0-9]+>' client --include='*.cpp' | sort -u | cut -d: -f2- | sort | uniq -d |
    sed 's/$/ stands in several files/' | { ! grep . ; } || failed=1
  sources() { find client -name "$1" | xargs cat | tr -s '\n ' ' '; }
  answered() {
    sources '*.cpp' | grep -oE 'Answers g_[a-zA-Z0-9]+\( ?ask::[a-zA-Z0-9]+|ask::[a-zA-Z0-9]+\.AnswerWith' |
      sed 's/.*ask:://; s/\.AnswerWith//' | sort
  }
  comm -23 <(sources '*.h' | grep -oE 'constinit Question<[^;{]*\{' | grep -oE '[a-zA-Z0-9]+\{$' | tr -d '{' | sort -u) \
    <(answered | uniq) | sed 's/^/nobody answers ask::/' | { ! grep . ; } || failed=1
  answered | uniq -d | sed 's/^/two places answer ask::/' | { ! grep . ; } || failed=1
  # Else whoever asks about the one must know the other.
  grep -rl --include='*.h' 'constinit Question<' client | grep -v core/Question.h |
    xargs grep -lE '^(class [^;]*($|\{)|struct [A-Za-z]+ :)' |
    sed 's/$/ holds both questions and a class/' | { ! grep . ; } || failed=1
  return $failed
}

format() {
  find bench client cmake engine sandbox tests tools -name '*.h' -o -name '*.cpp' |
    xargs -P4 -n50 "$(type -P clang-format-16 clang-format-17 | head -n 1)" --dry-run -Werror
}

"$1"
