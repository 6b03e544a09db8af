/*
 * Keeps typed objects as serialized blobs in one SQLite table, keyed by kind and owner. Within
 * Change, objects are loaded on demand into _kept; at the end each is serialized again, and
 * whatever differs from its saved text is written in one transaction. A change marked by
 * KeepUntilSaved that can't be written goes to _unsaved, which later reads look at before the
 * database and later saves try again. Opening checks the file, and rebuilds a damaged one from
 * what can be salvaged.
 */
#include "backend/framework/states.h"

#include <algorithm>
#include <filesystem>
#include <iterator>
#include <set>
#include <sqlite3.h>
#include <system_error>

#include "backend/framework/salvage.h"
#include "base/values/text.h"
#include "engine/core/error.h"
#include "engine/core/log.h"
#include "engine/files/file.h"
#include "net/protocol/codec.h"
#include "net/protocol/sfc_serializer.h"

namespace Backend {

using OrvexNet::SfcSerializer;

namespace {

class DatabaseError : public Engine::Error {
  using Error::Error;
};
// A type of its own, so that the constructor repairs only a damaged file and not, say, one on a
// full disk.
class DamagedDatabase : public DatabaseError {
  using DatabaseError::DatabaseError;
};

void Check(sqlite3* database, int result) {
  if (result == SQLITE_OK) return;
  // The low byte of an extended result code is its primary code: SQLITE_CORRUPT_VTAB is 267, and
  // 267 & 0xFF is 11, SQLITE_CORRUPT.
  const int kind = result & 0xFF;
  if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) throw DamagedDatabase(sqlite3_errmsg(database));
  const int cause = sqlite3_system_errno(database);
  std::string message = sqlite3_errmsg(database);
  if (cause != 0) message += ": " + std::generic_category().message(cause);
  throw DatabaseError(message);
}

// One statement with its values, which ends with this object.
class Statement {
 public:
  Statement(sqlite3* database, const char* sql, std::initializer_list<std::string_view> values = {})
      : _database(database) {
    Check(database, sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr));
    int place = 0;
    // SQLITE_STATIC means that SQLite doesn't copy the bytes, so whatever the views point to has
    // to outlive the last Next().
    for (const std::string_view value : values)
      Check(database, sqlite3_bind_blob64(_statement, ++place, value.data(), value.size(), SQLITE_STATIC));
  }
  ~Statement() { sqlite3_finalize(_statement); }
  Statement(const Statement&) = delete;
  Statement& operator=(const Statement&) = delete;

  // Whether there is a row, or another one.
  bool Next() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_DONE) Check(_database, result == SQLITE_ROW ? SQLITE_OK : result);
    return result == SQLITE_ROW;
  }
  std::string Text(int column = 0) const {
    // SQLite's pointer holds only until the next step or the end of the statement, hence the copy.
    // An empty blob gives null and a length of 0, which makes an empty string.
    const auto* const bytes = static_cast<const char*>(sqlite3_column_blob(_statement, column));
    return {bytes, bytes + sqlite3_column_bytes(_statement, column)};
  }

 private:
  sqlite3* const _database;
  sqlite3_stmt* _statement = nullptr;
};

void Run(sqlite3* database, const char* sql, std::initializer_list<std::string_view> values = {}) {
  Statement statement(database, sql, values);
  while (statement.Next()) {
  }
}

std::string Write(void* object, const Engine::ValueType& type) {
  std::vector<uint8_t> bytes;
  OrvexNet::SfcWriter(bytes).WriteValue(SfcSerializer::ToValue({object, type}));
  return {bytes.begin(), bytes.end()};
}

// Creates the file when it isn't there. Like a key, it is nobody else's business.
sqlite3* OpenFile(const std::string& path) {
  sqlite3* database = nullptr;
  try {
    // SQLite usually hands out a handle even when opening fails. Check takes the message from it,
    // and the catch below closes it.
    const int result = sqlite3_open(path.c_str(), &database);
    Check(database, result);
    for (const char* const suffix : {"", "-wal", "-shm"}) {
      if (std::filesystem::exists(path + suffix))
        std::filesystem::permissions(
            path + suffix, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
    }
    return database;
  } catch (...) {
    sqlite3_close(database);
    throw;
  }
}

void MakeTable(sqlite3* database) {
  Run(database,
      "CREATE TABLE IF NOT EXISTS state (kind BLOB, owner BLOB, value BLOB, PRIMARY KEY (kind, owner)) "
      "WITHOUT ROWID");
}

// A new database that holds what was found, complete or not at all.
void WriteDatabase(const std::string& path, const std::vector<SavedState>& found) {
  // What an interrupted repair has left would otherwise mix its rows with these.
  std::filesystem::remove(path);
  const std::unique_ptr<sqlite3, int (*)(sqlite3*)> database(OpenFile(path), &sqlite3_close);
  Run(database.get(), "BEGIN");
  MakeTable(database.get());
  for (const SavedState& state : found)
    Run(database.get(), "INSERT OR REPLACE INTO state VALUES (?, ?, ?)",
        {state.Kind, state.Owner, state.Value});
  Run(database.get(), "COMMIT");
}

// For whoever starts the game, who has to do something about it.
std::string WhyClosed(const std::string& path, const char* reason) {
  constexpr uint64_t ROOM_TO_START = 1 << 20;
  if (Engine::DiskSpaceAt(path).Available < ROOM_TO_START)
    return "The disk is full: the game's server has no room for " + path + ".";
  return "The game's server can't use the file in which it remembers everything, " + path + ": " + reason;
}

}  // namespace

// Repairs at most once. If the second Open finds damage again, the outer catch takes it as any
// other DatabaseError, since DamagedDatabase is one.
States::States(const Engine::Folder& folder) : _path(folder.PathOf("state.db")) {
  std::filesystem::create_directories(folder.Path());
  std::error_code isMissing;
  // A missing file sets the error code and is an ordinary first start; only one that exists with
  // no bytes is reported.
  if (std::filesystem::file_size(_path, isMissing) == 0 && !isMissing)
    Engine::LogError("Backend", "What the server remembered is gone: " + _path + " is empty.");
  try {
    try {
      Open();
    } catch (const DamagedDatabase& error) {
      Repair(error.what());
      Open();
    }
  } catch (const DatabaseError& error) {
    const std::string reason = WhyClosed(_path, error.what());
    // The destructor doesn't run when a constructor throws, so the handle is closed here. Closing
    // null does nothing.
    sqlite3_close(_database);
    throw DatabaseError(reason);
  } catch (...) {
    sqlite3_close(_database);
    throw;
  }
}

States::~States() {
  try {
    if (HasUnsaved()) Write(_unsaved);
  } catch (const Engine::Error& error) {
    Engine::LogError("Backend", std::string("What waited for room on the disk is lost: ") + error.what());
  }
  sqlite3_close(_database);
}

// The log of changes is written at once, so that the end of the process costs nothing. Only a machine that
// stops may forget the latest.
void States::Open() {
  _database = OpenFile(_path);
  sqlite3_busy_timeout(_database, 5000);
  Run(_database, "PRAGMA journal_mode = WAL");
  Run(_database, "PRAGMA synchronous = NORMAL");
  // Otherwise what was removed would come back when a damaged file is read.
  Run(_database, "PRAGMA secure_delete = ON");
  MakeTable(_database);
  // Damage shows now, and not to a player.
  Statement check(_database, "PRAGMA quick_check");
  // A sound database answers with the single row "ok"; otherwise the rows describe the damage.
  if (check.Next() && check.Text() != "ok")
    throw DamagedDatabase(Orvex::Join(Orvex::Split(check.Text(), '\n'), "; "));
}

// The damaged file stays as it was until all that can be read of it is in a new one.
void States::Repair(const std::string& damage) {
  // Brings what was changed last into the file, if that is still possible.
  if (_database) sqlite3_wal_checkpoint_v2(_database, nullptr, SQLITE_CHECKPOINT_TRUNCATE, nullptr, nullptr);
  // Cleared as it is closed, so that the constructor's catch doesn't close it a second time if
  // something below throws.
  sqlite3_close(std::exchange(_database, nullptr));
  const Salvage salvage = SalvageStates(Engine::ReadFile(_path));
  const std::string repaired = _path + ".repaired";
  WriteDatabase(repaired, salvage.Found);
  const std::string aside = Engine::SetFileAside(_path);
  for (const char* const suffix : {"-wal", "-shm"}) {
    // They would be taken for the new file's.
    if (std::filesystem::exists(_path + suffix)) Engine::SetFileAside(_path + suffix);
  }
  std::filesystem::rename(repaired, _path);
  Engine::LogError("Backend", "What the server remembered was damaged, and is now in " + aside + ": " +
                                  damage + ". " + std::to_string(salvage.Found.size()) +
                                  " entries are saved.");
  for (const std::string& lost : salvage.Lost) Engine::LogError("Backend", "Lost: " + lost);
}

// The outermost call owns the transaction, and a nested one just runs within it. Whether the
// change succeeds or throws, Ending drops the loaded objects, so pointers from Find or Get end
// here.
void States::Change(const std::function<void()>& change) {
  if (_isChanging) return change();
  struct Ending {
    ~Ending() {
      All._isChanging = All._isKept = false;
      All._kept.clear();
      All._removed.clear();
      All._setAside.clear();
      All._whenSaved.clear();
      // Autocommit is off while a transaction is open. That is so after a change that only read,
      // as Save then returns without a commit, and can be so after a failed one.
      if (!sqlite3_get_autocommit(All._database))
        sqlite3_exec(All._database, "ROLLBACK", nullptr, nullptr, nullptr);
    }
    States& All;
  };
  std::vector<std::function<void()>> afterwards;
  {
    const Ending ending{*this};
    _isChanging = true;
    change();
    Save();
    // Taken out before Ending clears the list. The actions run once _isChanging is false again, so
    // each may begin a change of its own.
    afterwards = std::move(_whenSaved);
  }
  for (const auto& action : afterwards) action();
}

void States::WhenSaved(std::function<void()> action) {
  if (!_isChanging) return action();
  _whenSaved.push_back(std::move(action));
}

void States::CheckThatItChanges() const {
  if (!_isChanging) throw Engine::InvalidOperation("State is there within a change only.");
}

void* States::Find(const Key& key, const Engine::ValueType& type, std::shared_ptr<void> (*make)()) {
  CheckThatItChanges();
  auto place = _kept.find(key);
  // What isn't there is kept too, as an entry without an object, so that the database is asked
  // once per change.
  if (place == _kept.end()) place = _kept.emplace(key, Load(key, type, make)).first;
  Kept& kept = place->second;
  // Entries made by RemoveAll have no type yet. Without an object there is nothing that a wrong
  // cast could harm, so the type may still be set.
  if (!kept.Object) kept.Type = &type;
  if (kept.Type != &type) throw Engine::InvalidOperation("Two classes call themselves " + key.first + ".");
  return kept.Object.get();
}

// Nobody else changes the state between what is read here and what is saved afterwards.
void States::Begin() {
  // IMMEDIATE takes the write lock with the first read already. If a transaction is open, this
  // joins it.
  if (sqlite3_get_autocommit(_database)) Run(_database, "BEGIN IMMEDIATE");
}

std::optional<std::string> States::Read(const Key& key) {
  // What waits in _unsaved is newer than the database. An empty text there stands for a removal,
  // so the older row mustn't be read instead.
  if (const auto unsaved = _unsaved.find(key); unsaved != _unsaved.end())
    return unsaved->second.empty() ? std::nullopt : std::optional(unsaved->second);
  Begin();
  Statement row(_database, "SELECT value FROM state WHERE kind = ? AND owner = ?", {key.first, key.second});
  return row.Next() ? std::optional(row.Text()) : std::nullopt;
}

States::Kept States::Load(const Key& key, const Engine::ValueType& type, std::shared_ptr<void> (*make)()) {
  std::optional<std::string> saved = Read(key);
  if (!saved) return {nullptr, &type};
  Kept kept{make(), &type, std::move(*saved)};
  try {
    const std::span bytes(reinterpret_cast<const uint8_t*>(kept.Saved.data()), kept.Saved.size());
    SfcSerializer::ConvertValue({kept.Object.get(), type}, OrvexNet::SfcReader(bytes).ReadValue());
    return kept;
  } catch (const Engine::Error& error) {
    Engine::LogError(
        "Backend", "The " + key.first + " of " + key.second + " is damaged, and set aside: " + error.what());
    // A damaged "alliance" is saved as "alliance.damaged" under the same owner. The entry returned
    // has an empty Saved, so nothing is written under the old key unless a new object is made.
    _setAside[{key.first + ".damaged", key.second}] = kept.Saved;
    return {nullptr, &type};
  }
}

void States::RemoveAll(const std::string& owner) {
  CheckThatItChanges();
  Begin();
  // The space comes directly before "!" in ASCII, so for owner "7" the range takes in "7 a" but
  // not "70".
  const std::string after = owner + " ", before = owner + "!";
  Statement rows(_database, "SELECT owner, kind FROM state WHERE owner = ? OR (owner > ? AND owner < ?)",
                 {owner, after, before});
  while (rows.Next()) _kept.try_emplace({rows.Text(1), rows.Text()}, Kept{nullptr, nullptr, "saved"});
  const auto isHis = [&](const Key& key) {
    return key.second == owner || key.second.starts_with(owner + " ");
  };
  // Entries that were already loaded stay as they are. For the others Saved holds some text
  // without an object, "saved" being merely a filler, and Changed takes that difference for a
  // removal.
  for (const auto& [key, value] : _unsaved)
    if (isHis(key)) _kept.try_emplace(key, Kept{nullptr, nullptr, value});
  // The objects move to _removed instead of being destroyed, so that pointers handed out earlier
  // in this change stay valid until it ends.
  for (auto& [key, kept] : _kept)
    if (isHis(key) && kept.Object) _removed.push_back(std::exchange(kept.Object, nullptr));
}

std::vector<std::string> States::OwnersOf(const std::string& kind) {
  CheckThatItChanges();
  Begin();
  std::set<std::string> owners;
  Statement rows(_database, "SELECT owner FROM state WHERE kind = ?", {kind});
  while (rows.Next()) owners.insert(rows.Text());
  const auto note = [&](const Key& key, bool isThere) {
    if (key.first != kind) return;
    if (isThere) {
      owners.insert(key.second);
    } else {
      owners.erase(key.second);
    }
  };
  // Three layers, the later ones winning: the database, then what waits to be saved, then what
  // this change has loaded, made or removed.
  for (const auto& [key, value] : _unsaved) note(key, !value.empty());
  for (const auto& [key, kept] : _kept) note(key, bool(kept.Object));
  return {owners.begin(), owners.end()};
}

// Nothing has to be marked as changed: every loaded object is serialized and compared with its
// saved text. What is absent and was absent gives "" on both sides and is skipped.
States::Values States::Changed() const {
  Values changed = _setAside;
  for (const auto& [key, kept] : _kept) {
    std::string value = kept.Object ? ::Backend::Write(kept.Object.get(), *kept.Type) : "";
    if (value != kept.Saved) changed[key] = std::move(value);
  }
  return changed;
}

void States::Write(const Values& values) {
  Begin();
  for (const auto& [key, value] : values) {
    if (value.empty()) {
      Run(_database, "DELETE FROM state WHERE kind = ? AND owner = ?", {key.first, key.second});
    } else {
      Run(_database, "INSERT OR REPLACE INTO state VALUES (?, ?, ?)", {key.first, key.second, value});
    }
  }
  Run(_database, "COMMIT");
}

void States::Save() {
  Values changed = Changed();
  if (changed.empty() && _unsaved.empty()) return;
  const bool isOnlyRead = changed.empty();
  // insert leaves keys alone that are there already, so this change's value wins over the one that
  // waits.
  changed.insert(_unsaved.begin(), _unsaved.end());  // what is older gives way
  try {
    Write(changed);
  } catch (const DatabaseError& error) {
    // Only the older backlog failed to be written. It stays in _unsaved, and this change, which
    // altered nothing, still succeeds.
    if (isOnlyRead) return;
    if (!_isKept) throw;
    if (!HasUnsaved())
      Engine::LogError("Backend", std::string("The state can't be saved for now: ") + error.what());
    // Holds the earlier backlog as well, since that was merged in above.
    _unsaved = std::move(changed);
    // These actions now wait for the backlog, so Change finds none to run.
    std::ranges::move(std::exchange(_whenSaved, {}), std::back_inserter(_whenUnsavedIsSaved));
    return;
  }
  _unsaved.clear();
  // Actions that waited from earlier changes run before this one's, which keeps their order.
  auto waiting = std::exchange(_whenUnsavedIsSaved, {});
  std::ranges::move(_whenSaved, std::back_inserter(waiting));
  _whenSaved = std::move(waiting);
}

}  // namespace Backend
