# Reads the paths of all sources and headers, and prints a line for each folder:
#
#   folder(PATH SOURCES ... HEADERS ... TESTS ... BENCHMARKS ... REGISTERED ... USES ...)
#
# Registered sources are those that no other file names, and that are linked all the same: a folder's setup
# (core/setup/setup.h) and the areas of the backend.

function folder_of(path) {
  sub("/[^/]*$", "", path)
  return path
}

# The folder itself, or the closest one around it, that cmake/layers names.
function layered(folder) {
  while (!(folder in layer) && sub("/[^/]*$", "", folder)) {
  }
  return folder
}

function kind_of(path) {
  if (path ~ /\.h$/) return "HEADERS"
  if (path ~ /^(app|devtools\/options)\/(main|developers)\.cpp$/) return "MAIN"
  if (path ~ /_test\.cpp$/) return "TESTS"
  if (path ~ /_benchmark\.cpp$/) return "BENCHMARKS"
  return "SOURCES"
}

function check_layers(user, used, from, to) {
  from = layered(user)
  to = layered(used)
  if (!(used in has_sources) || from == to) return
  if (layer[from] >= layer[to] && (!(to in users) || index(users[to], " " from " "))) return
  print included_in[user, used] " includes " used ", which cmake/layers doesn't allow." >"/dev/stderr"
  has_failed = 1
}

BEGIN {
  while ((getline line <"cmake/layers") > 0) {
    if (line ~ /^#/) continue
    lines++
    has_users = split(line, sides, " <- ") > 1
    count = split(sides[1], names, " ")
    for (i = 1; i <= count; i++) {
      layer[names[i]] = lines
      if (has_users) users[names[i]] = " " sides[2] " "
    }
  }
}

{
  folder = folder_of($0)
  kind = kind_of($0)
  if (!(folder in known)) {
    known[folder] = 1
    folders[++folder_count] = folder
  }
  while ((getline line <$0) > 0) {
    if (line ~ /^#include ".*\/.*"/) {
      split(line, parts, "\"")
      used = folder_of(parts[2])
      # Forward declarations need nothing.
      if (used != folder && parts[2] !~ /\/forward\.h$/ && !((folder, used) in included_in)) included_in[folder, used] = $0
    } else if (kind == "SOURCES" && line ~ /^const (Setup|Area) /) {
      kind = "REGISTERED"
    }
  }
  close($0)
  if (kind == "SOURCES") has_sources[folder] = 1
  files[folder, kind] = files[folder, kind] " " $0
}

END {
  kind_count = split("SOURCES HEADERS TESTS BENCHMARKS REGISTERED", kinds, " ")
  for (i = 1; i <= folder_count; i++) {
    folder = folders[i]
    printf "folder(%s", folder
    for (k = 1; k <= kind_count; k++) {
      if ((folder, kinds[k]) in files) printf " %s%s", kinds[k], files[folder, kinds[k]]
    }
    printf " USES"
    for (j = 1; j <= folder_count; j++) {
      if (!((folder, folders[j]) in included_in)) continue
      printf " %s", folders[j]
      check_layers(folder, folders[j])
    }
    print ")"
  }
  exit has_failed
}
