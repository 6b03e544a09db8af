// What a game server is to put right once, for players whom a fault has cost something, or to give away on a day. Designers
// write these beside the game's data, and tools/options delivers each as one online option. The game itself doesn't read them,
// nor does the server in backend/.
//
//   {"$type": "AepResetConfiguration", "Enabled": true, "TotalAepUsed": [20]}      # tools/options publish reset.json
#pragma once
#include <map>

#include "base/json/json_value.h"
#include "data/records/record.h"

namespace Zal {

struct IOnlineOptions : Record {
  using Contents = std::map<std::string, std::string>;  // by the option's name
  virtual Contents ToKeyContent() const = 0;
};

// Takes back the boosts of all creatures.
struct AepResetConfiguration : IOnlineOptions {
  bool Enabled = false;
  std::vector<int32_t> TotalAepUsed;
  int32_t DefaultAttack = 0, DefaultHealth = 0, DefaultSpeed = 0;

  Orvex::JsonValue::Object Option() const;
  Contents ToKeyContent() const override;
  void Describe(Fields& fields) override;
};

// What an account has too much of.
struct AepReset2PurchaseToRefund : Record {
  int64_t AccountId = 0;
  int64_t ToRemoveHP = 0, ToRemoveSpeed = 0, ToRemoveAttack = 0;

  void Describe(Fields& fields) override;
};

// The same for single accounts.
struct AepReset2Configuration : IOnlineOptions {
  Ptr<Zal::AepResetConfiguration> AepResetConfiguration;
  std::vector<Ptr<AepReset2PurchaseToRefund>> ToRefund;

  Contents ToKeyContent() const override;
  void Describe(Fields& fields) override;
};
struct AepReset2020JanConfiguration : IOnlineOptions {
  std::vector<Ptr<AepReset2PurchaseToRefund>> ToRefund;

  Contents ToKeyContent() const override;
  void Describe(Fields& fields) override;
};

// A badge for each day.
struct AnniversaryBadgeGiveawayConfiguration : IOnlineOptions {
  struct DateBadgeJsonPair {
    int64_t Date = 0;
    DataLink<PlayerBadgeData> Collectible;
    void Describe(Fields& fields);
  };
  std::string OnlineOptionName = "ANNIVBADGEGIVEAWAY";
  bool Enabled = false;
  std::vector<DateBadgeJsonPair> DateBadgeJsonPairs;

  // Throws InvalidOperation for two badges on a day.
  Contents ToKeyContent() const override;
  void Describe(Fields& fields) override;
};

// A JSON file beside the data.
struct JsonDataReference {
  std::string JsonData;  // its path

  // Throws when there is none, or when it holds no object.
  Orvex::JsonValue GetJsonObject() const;
  void Describe(Fields& fields);
};

// Other values for single creatures.
struct ApexMar2021FixConfiguration : IOnlineOptions {
  struct CreatureJsonDataPair {
    JsonDataReference JsonData;
    DataLink<CreatureStaticData> Creature;
    void Describe(Fields& fields);
  };
  std::string OnlineOptionName = "APEXMAR2021";
  bool Enabled = false;
  std::vector<CreatureJsonDataPair> CreatureJsonDataPairs;

  // Throws InvalidOperation for two values of one creature, and what GetJsonObject throws.
  Contents ToKeyContent() const override;
  void Describe(Fields& fields) override;
};

}  // namespace Zal
