// What the data manager holds: tables of records of one class by GUID, and configurations, of which there is
// one each. A table's records are read when they are first asked for. For the data manager's thread only.
#pragma once
#include <string>
#include <utility>
#include <vector>

#include "data/framework/record_table.h"

namespace Zal {

using Engine::Ptr;

// A table or configuration as files and the server know it.
struct AuthoredMember {
  const AuthoredType& Type;
  // Its folder in the data set, or the name of its one file.
  const std::string Name;
  // The unit in which the server delivers it; empty for what only ships with the game.
  const std::string UnitKey;
  // Its place in the local data set; empty for what only the server delivers.
  const std::string LocalKey;
};

class AuthoredTable {
 public:
  // Joins a list of tables.
  AuthoredTable(std::vector<AuthoredTable*>& tables, AuthoredMember about);
  AuthoredTable(const AuthoredTable&) = delete;
  AuthoredTable& operator=(const AuthoredTable&) = delete;

  const AuthoredMember About;

  bool IsLoaded() const { return _isLoaded; }
  const std::string& Checksum() const { return _checksum; }
  std::vector<std::string> Guids() const;
  size_t Count() const { return _records.size(); }
  void Fill(const std::vector<std::string>& guids, std::string checksum);
  void Clear();

  // The GUID of this very record; empty when it isn't in the table.
  std::string GuidOf(const Record& record);
  // None for a GUID of another table, too.
  Ptr<Record> FindRecord(const std::string& guid);
  // What can't be read has been logged.
  const RecordTable& AllRecords();

 private:
  Ptr<Record> Read(const std::string& guid) const;

  bool _isLoaded = false;
  bool _isWhollyRead = false;
  std::string _checksum;
  RecordTable _records;
};

template <class T>
class AuthoredDictionary : public AuthoredTable {
 public:
  AuthoredDictionary(std::vector<AuthoredTable*>& tables, const char* name, const char* unit,
                     const char* local)
      : AuthoredTable(tables, {AUTHORED_TYPE<T>, name, unit, local}) {}

  Ptr<T> Find(const std::string& guid) { return CastRecord<T>(FindRecord(guid)); }
  // All that can be read, in the table's order: for (const auto& [guid, recipe] : recipes.Dictionary())
  auto Dictionary() { return RecordsIn<T>(AllRecords()); }
  std::vector<Ptr<T>> Records() {
    std::vector<Ptr<T>> records;
    for (auto [_, record] : Dictionary()) records.push_back(std::move(record));
    return records;
  }
};

class AuthoredSingle {
 public:
  // Joins a list of configurations.
  AuthoredSingle(std::vector<AuthoredSingle*>& configurations, AuthoredMember about);
  AuthoredSingle(const AuthoredSingle&) = delete;
  AuthoredSingle& operator=(const AuthoredSingle&) = delete;

  const AuthoredMember About;

  const Ptr<Record>& GetRecord() const { return _record; }
  const std::string& Checksum() const { return _checksum; }
  void Set(Ptr<Record> record, std::string checksum);
  void Clear() { Set(nullptr, ""); }

 private:
  Ptr<Record> _record;
  std::string _checksum;
};

template <class T>
class AuthoredConfiguration : public AuthoredSingle {
 public:
  AuthoredConfiguration(std::vector<AuthoredSingle*>& configurations, const char* name, const char* unit,
                        const char* local)
      : AuthoredSingle(configurations, {AUTHORED_TYPE<T>, name, unit, local}) {}

  // None until it is loaded.
  Ptr<T> Get() const { return CastRecord<T>(GetRecord()); }
  explicit operator bool() const { return bool(GetRecord()); }
  // Throws MissingReference until it is loaded.
  Ptr<T> operator->() const { return Get(); }
};

}  // namespace Zal
