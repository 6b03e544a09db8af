# Reads the paths of all sources and headers, and prints a line for each folder:
#
#   folder(PATH SOURCES ... HEADERS ... TESTS ... BENCHMARKS ... USES ...)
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
  while ((getline line <$0) > 0) {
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
