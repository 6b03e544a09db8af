// Reads a damaged database of the server's state without SQLite, which gives up a table at its first broken page. Whatever
// part of a page still makes sense is found, so that damage costs only the entries that it has hit.
#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace Backend {

struct SavedState {
  std::string Kind, Owner, Value;
};

struct Salvage {
  std::vector<SavedState> Found;
  // What was there and can't be read, as far as it can be told.
  std::vector<std::string> Lost;
};

// The bytes of the whole file, whose one table is that of States.
Salvage SalvageStates(std::string_view database);

}  // namespace Backend
