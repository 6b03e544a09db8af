// The units in which the game server delivers game data: one for each table and each configuration, but for those
// that only ship with the game. The data manager reads them, a server makes them.
//
// A table's unit maps GUIDs to encoded records (data/framework/online_option_compression.h), the last record
// first; a configuration's has its one record under "data". A large unit comes in several pieces, whose names
// end in "_chk" and a number.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/fields/fields.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

class DataFiles;

struct AuthoredDataUnit {
  std::string Name;
  std::string Checksum;
  Engine::Ptr<OrvexNet::GameServerMap> Data;  // none when what the client keeps is up to date

  void Describe(Engine::Fields& fields);
};

// What the server delivered, its pieces joined.
class DataManagerRequiredData {
 public:
  static constexpr std::string_view OOChuckSuffix = "_chk";

  // Of a record that two pieces hold, the first one counts.
  explicit DataManagerRequiredData(std::vector<AuthoredDataUnit> delivered);

  // None when there is no such unit.
  const AuthoredDataUnit* GetAuthoredUnit(const std::string& key) const;

 private:
  void Join(AuthoredDataUnit& unit, const AuthoredDataUnit& piece);

  std::unordered_map<std::string, AuthoredDataUnit> _units;
};

// The encoded records of a table's unit by GUID, in the table's order. An entry that is no record is logged
// and left out.
using EncodedRecord = std::vector<std::string>;
std::vector<std::pair<std::string, EncodedRecord>> ReadTableUnit(const OrvexNet::GameServerMap& data);

// Whatever a server delivers of the data set.
std::vector<AuthoredDataUnit> MakeAuthoredUnits(const DataFiles& files);
// The unit of a table whose records are these JSON texts, by GUID: a large one in pieces.
std::vector<AuthoredDataUnit> MakeTableUnit(const std::string& name,
                                            std::vector<std::pair<std::string, std::string>> records);
AuthoredDataUnit MakeConfigurationUnit(const std::string& name, const std::string& json);

}  // namespace Zal
