# Reads the paths of all sources and headers, and prints a line for each folder:
#
#   folder(PATH SOURCES A,B,... C,D,... HEADERS ... TESTS ... BENCHMARKS ... USES ...)
#
# Commas join sources that can be compiled as one, since no two give a name of their own to different things.
#
# Fails when a folder includes what cmake/layers doesn't allow, and when folders include one another in a circle.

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

# The first of the folders that count as one with it.
function room_of(folder,  siblings) {
  siblings = folder_of(folder) "/*"
  return folder in room ? room[folder] : siblings in room ? room[siblings] : folder
}

function kind_of(path) {
  if (path ~ /\.h$/) return "HEADERS"
  if (path ~ /^(app|devtools\/options)\/(main|developers)\.cpp$/) return "MAIN"
  if (path ~ /_test\.cpp$/) return "TESTS"
  if (path ~ /_benchmark\.cpp$/) return "BENCHMARKS"
  return "SOURCES"
}

function fail(message) {
  print message >"/dev/stderr"
  has_failed = 1
}

function check_layers(user, used, from, to) {
  from = layered(user)
  to = layered(used)
  if (from == to) return
  if (layer[from] >= layer[to] && (!(to in users) || index(users[to], " " from " "))) return
  fail(included_in[user, used] " includes " used ", which cmake/layers doesn't allow.")
}

# Takes away the rooms that use nobody, then those that used only them, and so on. What is left leads into circles.
function check_circles(  pair, ends, one, todo, list, count, i, way, shortest) {
  for (pair in needed_in) {
    split(pair, ends, SUBSEP)
    needs[ends[1]] = needs[ends[1]] " " ends[2]
    needed_by[ends[2]] = needed_by[ends[2]] " " ends[1]
    left[ends[1]]++
  }
  for (one in needed_by) if (!(one in left)) todo = todo " " one
  while (todo) {
    one = first_of(todo)
    todo = substr(todo, length(one) + 2)
    count = split(needed_by[one], list, " ")
    for (i = 1; i <= count; i++) {
      if (--left[list[i]]) continue
      delete left[list[i]]
      todo = todo " " list[i]
    }
  }
  for (one in left) {
    way = way_back(one)
    if (way && (!shortest || split(way, list, "\n") < split(shortest, ends, "\n"))) shortest = way
  }
  if (shortest) fail("One of these includes must go, since they make a circle:" shortest)
}

# The includes that lead from a room back to it, on the shortest way; none when there is no way.
function way_back(start,  ways, todo, one, list, count, i, way) {
  todo = " " start
  while (todo) {
    one = first_of(todo)
    todo = substr(todo, length(one) + 2)
    count = split(needs[one], list, " ")
    for (i = 1; i <= count; i++) {
      way = ways[one] "\n  " needed_in[one, list[i]]
      if (list[i] == start) return way
      if (!(list[i] in left) || list[i] in ways) continue
      ways[list[i]] = way
      todo = todo " " list[i]
    }
  }
}

# Of names with a blank before each.
function first_of(names,  list) {
  split(names, list, " ")
  return list[1]
}

# The names that a line gives for its file alone: "constexpr float GAP = 4, SIZE = 20;" two.
function note_names(source, line,  name) {
  if (line ~ /^namespace \{/) {
    is_private = 1
    return
  }
  if (line ~ /^\}  \/\/ namespace$/) is_private = 0
  if (line ~ /^using namespace OrvexNet/) opens_net[source] = 1
  if (line !~ (is_private ? "^([A-Za-z]|    )" : "^(using|namespace) [A-Za-z]+ = ") || line ~ /^template/) return
  gsub(/"[^"]*"/, "", line)
  while (match(line, /(, |^    +)[A-Za-z_0-9]+( = |\{)/)) {
    name = substr(line, RSTART, RLENGTH)
    line = substr(line, 1, RSTART - 1) " = " substr(line, RSTART + RLENGTH)
    gsub(/[^A-Za-z_0-9]/, "", name)
    own_names[source] = own_names[source] " " name
  }
  if (line ~ /^ /) return
  sub(/ final /, " ", line)
  sub(/ *([({=;\[]|: ).*/, "", line)
  if (match(line, /[A-Za-z_0-9]+$/)) own_names[source] = own_names[source] " " substr(line, RSTART)
}

# The folder's sources: each joins the first group that has none of its names yet. Who opens OrvexNet stays alone, since
# Backend and others in it are ours elsewhere.
function groups_of(folder,  sources, source_count, names, name_count, i, j, group, is_taken, size, taken, groups, list) {
  source_count = split(files[folder, "SOURCES"], sources, " ")
  for (i = 1; i <= source_count; i++) {
    if (sources[i] in opens_net) {
      list = list " " sources[i]
      continue
    }
    name_count = split(own_names[sources[i]], names, " ")
    group = 0
    do {
      is_taken = size[++group] == 10
      for (j = 1; j <= name_count; j++) if ((group, names[j]) in taken) is_taken = 1
    } while (is_taken)
    for (j = 1; j <= name_count; j++) taken[group, names[j]] = 1
    groups[group] = groups[group] (size[group]++ ? "," : " ") sources[i]
  }
  for (group = 1; group in groups; group++) list = list groups[group]
  return list
}

BEGIN {
  while ((getline line <"cmake/layers") > 0) {
    if (line ~ /^#/) continue
    if (sub(/^= /, "", line)) {
      count = split(line, names, " ")
      for (i = 1; i <= count; i++) room[names[i]] = names[1]
      continue
    }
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
  is_private = 0
  while ((getline line <$0) > 0) {
    if (kind == "SOURCES") note_names($0, line)
    if (line !~ /^#include ".*\/.*"/) continue
    split(line, parts, "\"")
    used = folder_of(parts[2])
    # Forward declarations need nothing.
    if (used == folder || parts[2] ~ /\/forward\.h$/) continue
    if (!((folder, used) in included_in)) included_in[folder, used] = $0
    # Tests may use whatever they like.
    if (kind == "TESTS" || kind == "BENCHMARKS" || room_of(folder) == room_of(used)) continue
    if (!((room_of(folder), room_of(used)) in needed_in))
      needed_in[room_of(folder), room_of(used)] = $0 " includes " parts[2]
  }
  close($0)
  files[folder, kind] = files[folder, kind] " " $0
}

END {
  kind_count = split("SOURCES HEADERS TESTS BENCHMARKS", kinds, " ")
  for (i = 1; i <= folder_count; i++) {
    folder = folders[i]
    if ((folder, "SOURCES") in files) files[folder, "SOURCES"] = groups_of(folder)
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
  check_circles()
  exit has_failed
}
