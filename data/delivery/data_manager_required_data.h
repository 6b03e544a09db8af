// The authored data as the game server delivers it: a unit for each table and each configuration, known by a
// short key such as "cr". Large units arrive in several pieces and are joined here.
#pragma once
#include <unordered_map>

#include "base/values/dictionary.h"
#include "net/protocol/game_server_map.h"

namespace Zal {

struct AuthoredDataUnit : Engine::Object {
  std::string Name;
  std::string Checksum;
  // None when the server only confirms that what the client has is up to date.
  Engine::Ptr<OrvexNet::GameServerMap> Data;

  // The records of a table by GUID, in the table's order, each as the pieces that OnlineOptionCompression
  // reads. An entry that can't be read is logged and left out. Throws ArgumentMissing without data.
  Orvex::Dictionary<std::string, std::vector<std::string>> EncodedRecords() const;
  // The same for a configuration. Throws when there are none.
  std::vector<std::string> EncodedConfiguration() const;

  void Describe(Engine::Fields& fields) override;
};

class DataManagerRequiredData {
 public:
  static constexpr std::string_view OOChuckSuffix = "_chk";  // between a unit's key and the number of a piece

  // Takes the units over. Throws InvalidOperation when two pieces of a unit hold the same record.
  explicit DataManagerRequiredData(const std::vector<Engine::Ptr<AuthoredDataUnit>>& units);

  // None, and a message, when the server didn't deliver it.
  Engine::Ptr<AuthoredDataUnit> getAuthoredUnit(const std::string& key) const;

 private:
  static void Join(AuthoredDataUnit& unit, const AuthoredDataUnit& piece);

  std::unordered_map<std::string, Engine::Ptr<AuthoredDataUnit>> _dictAuthoredDataUnits;
};

}  // namespace Zal
