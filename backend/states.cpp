#include "backend/states.h"

#include <filesystem>
#include <set>
#include <sqlite3.h>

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

// One statement with its values, which ends with this object.
class Statement {
 public:
  Statement(sqlite3* database, const char* sql, std::initializer_list<std::string_view> values = {})
      : _database(database) {
    Check(sqlite3_prepare_v2(database, sql, -1, &_statement, nullptr));
    int place = 0;
    for (const std::string_view value : values)
      Check(sqlite3_bind_blob64(_statement, ++place, value.data(), value.size(), SQLITE_STATIC));
  }
  ~Statement() { sqlite3_finalize(_statement); }
  Statement(const Statement&) = delete;
  Statement& operator=(const Statement&) = delete;

  // Whether there is a row, or another one.
  bool Next() {
    const int result = sqlite3_step(_statement);
    if (result != SQLITE_DONE) Check(result == SQLITE_ROW ? SQLITE_OK : result);
    return result == SQLITE_ROW;
  }
  std::string Text() const {
    const auto* const bytes = static_cast<const char*>(sqlite3_column_blob(_statement, 0));
    return {bytes, bytes + sqlite3_column_bytes(_statement, 0)};
  }

 private:
  void Check(int result) const {
    if (result != SQLITE_OK) throw DatabaseError(sqlite3_errmsg(_database));
  }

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

}  // namespace

States::States(const Engine::Folder& folder) : _path(folder.PathOf("state.db")) {
  std::filesystem::create_directories(folder.Path());
  try {
    Open();
  } catch (const DatabaseError& error) {
    sqlite3_close(std::exchange(_database, nullptr));
    const std::string aside = Engine::SetFileAside(_path);
    Engine::LogError("Backend",
                     "What the server remembered is damaged, and now in " + aside + ": " + error.what());
    Open();
  }
}

States::~States() { sqlite3_close(_database); }

// The log of changes is written at once, so that the end of the process costs nothing. Only a machine that
// stops may forget the latest.
void States::Open() {
  if (sqlite3_open(_path.c_str(), &_database) != SQLITE_OK) throw DatabaseError(sqlite3_errmsg(_database));
  sqlite3_busy_timeout(_database, 5000);
  Run(_database, "PRAGMA journal_mode = WAL");
  Run(_database, "PRAGMA synchronous = NORMAL");
  Run(_database,
      "CREATE TABLE IF NOT EXISTS state (kind BLOB, owner BLOB, value BLOB, PRIMARY KEY (kind, owner)) "
      "WITHOUT ROWID");
}

void States::Change(const std::function<void()>& change) {
  if (_isChanging) return change();
  struct Ending {
    ~Ending() {
      All._isChanging = false;
      All._kept.clear();
      All._removed.clear();
      All._whenSaved.clear();
    }
    States& All;
  };
  std::vector<std::function<void()>> afterwards;
  {
    const Ending ending{*this};
    _isChanging = true;
    change();
    Save();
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
  if (place == _kept.end()) place = _kept.emplace(key, Load(key, type, make)).first;
  const Kept& kept = place->second;
  if (kept.Object && kept.Type != &type)
    throw Engine::InvalidOperation("Two classes call themselves " + key.first + ".");
  return kept.Object.get();
}

States::Kept States::Load(const Key& key, const Engine::ValueType& type, std::shared_ptr<void> (*make)()) {
  Statement row(_database, "SELECT value FROM state WHERE kind = ? AND owner = ?", {key.first, key.second});
  if (!row.Next()) return {nullptr, &type};
  Kept kept{make(), &type, row.Text()};
  try {
    const std::span bytes(reinterpret_cast<const uint8_t*>(kept.Saved.data()), kept.Saved.size());
    SfcSerializer::ConvertValue({kept.Object.get(), type}, OrvexNet::SfcReader(bytes).ReadValue());
    return kept;
  } catch (const Engine::Error& error) {
    Engine::LogError(
        "Backend", "The " + key.first + " of " + key.second + " is damaged, and set aside: " + error.what());
    Run(_database,
        "INSERT OR REPLACE INTO state SELECT CAST(kind || '.damaged' AS BLOB), owner, value FROM state "
        "WHERE kind = ? AND owner = ?",
        {key.first, key.second});
    return {nullptr, &type};
  }
}

std::vector<std::string> States::OwnersOf(const std::string& kind) {
  CheckThatItChanges();
  std::set<std::string> owners;
  Statement rows(_database, "SELECT owner FROM state WHERE kind = ?", {kind});
  while (rows.Next()) owners.insert(rows.Text());
  for (const auto& [key, kept] : _kept) {
    if (key.first != kind) continue;
    if (kept.Object) {
      owners.insert(key.second);
    } else {
      owners.erase(key.second);
    }
  }
  return {owners.begin(), owners.end()};
}

void States::Save() {
  std::vector<std::pair<const Key*, std::string>> changes;
  for (const auto& [key, kept] : _kept) {
    std::string value = kept.Object ? Write(kept.Object.get(), *kept.Type) : "";
    if (value != kept.Saved) changes.emplace_back(&key, std::move(value));
  }
  if (changes.empty()) return;
  Run(_database, "BEGIN IMMEDIATE");
  try {
    for (const auto& [key, value] : changes) {
      if (value.empty()) {
        Run(_database, "DELETE FROM state WHERE kind = ? AND owner = ?", {key->first, key->second});
      } else {
        Run(_database, "INSERT OR REPLACE INTO state VALUES (?, ?, ?)", {key->first, key->second, value});
      }
    }
    Run(_database, "COMMIT");
  } catch (...) {
    if (!sqlite3_get_autocommit(_database)) Run(_database, "ROLLBACK");
    throw;
  }
}

}  // namespace Backend
