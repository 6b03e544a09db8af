// The data set that ships with the game, as docs/data.md lays it out: one JSON file for each record, below
// the package's folder data/. A record's GUID is its file's name. The client completes its data from here,
// and the game server makes what it delivers from here. Files are listed once; any thread may read them.
#pragma once
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/values/dictionary.h"
#include "engine/files/folder.h"

namespace Zal {

struct AuthoredMember;

class DataFiles {
 public:
  // Where the records are that exist once, each under the name of its configuration.
  static constexpr const char* CONFIGURATIONS = "configuration";

  static constexpr const char* DATABASE = "DataDatabase.json";
  static constexpr const char* LOCAL_DATA = "LOCAL_AUTHORED_DATA.json";

  // Throws InvalidOperation when two files hold records of the same GUID.
  explicit DataFiles(const Engine::Folder& package);

  // The GUIDs of a table's records in the order of their files' paths, or that of a configuration's one record.
  const std::vector<std::string>& RecordsOf(const AuthoredMember& member) const;
  // All records: GUIDs to paths below the folder.
  const Orvex::Dictionary<std::string, std::string>& Database() const { return _paths; }
  bool Has(const std::string& guid) const { return _paths.Contains(guid); }
  // The name of the record's file without its extension; "na" when it has none.
  std::string NameOf(const std::string& guid) const;
  // Throws InvalidOperation when there is no such record.
  std::string Read(const std::string& guid) const;
  std::optional<std::string> LocalList() const { return _folder.ReadIfThere(LOCAL_DATA); }

 private:
  void Add(const std::string& guid, const std::string& path);

  const Engine::Folder _folder;
  Orvex::Dictionary<std::string, std::string> _paths;
  std::unordered_map<std::string, std::vector<std::string>> _members;  // GUIDs by a member's name
};

}  // namespace Zal
