// What the player has used up today of the map's supplies, of advertisements, and of the victories that pay.
#pragma once
#include <unordered_map>

#include "commands/framework/messages.h"
#include "commands/player/type_amount.h"

namespace Zal {

// What he has collected of each resource.
struct ResourceAmountList {
  void Describe(Fields& fields) { fields("rl", ResourceLimitList, Optional{}); }
  std::vector<TypeAmount> ResourceLimitList;
};

// From objects on the map, by the limits under which it counts.
struct MapObjectDailyLimit {
  void Describe(Fields& fields) { fields("rlm", ResourceLimitMap, Optional{}); }
  int64_t GetCurrentAmount(const std::string& capId, int64_t resourceId) const;
  void Add(const std::string& capId, int64_t resourceId, int64_t amount);

  std::unordered_map<std::string, ResourceAmountList> ResourceLimitMap;
};

struct AdViews {
  void Describe(Fields& fields);
  std::string Key;
  int64_t Count = 0;
};

// PlayerSave::Instance().Get<DailyLimitsSave>(). Times are in milliseconds since 1970.
struct DailyLimitsSave {
  void Describe(Fields& fields);
  // The midnight at which all begins anew.
  int64_t GetNextResetTimeInMillisec() const;
  // How many advertisements the player has watched at a place.
  int64_t AdsWatchedAt(const std::string& placement) const;
  // Of these, the ones for a single purpose.
  int64_t& AdsWatchedFor(const std::string& placement, const std::string& key);

  Zal::MapObjectDailyLimit MapObjectDailyLimit;
  std::unordered_map<std::string, std::vector<AdViews>> AdPlacementLimit;  // by placement
  int64_t DailyVictory = 0;
  int64_t BrawlDailyVictory = 0;
  int64_t BrawlDailyVictoryResetTimestamp = 0;
  int64_t DailyTimeStamp = 0;  // some time of the present day
};

class DailyLimits_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::optional<Zal::DailyLimitsSave> DailyLimitsSave;
};

class GetDailyLimits_Response : public DailyLimits_Response {};
class GetDailyLimits_Request : public SfcRequestFor<GetDailyLimits_Response> {};
// Ends with EventDelegate::BrawlDailyVictoryLimitRetrieved.
class GetBrawlDailyVictoryLimit_Response : public DailyLimits_Response {};
class GetBrawlDailyVictoryLimit_Request : public SfcRequestFor<GetBrawlDailyVictoryLimit_Response> {};
// By this, developers change how many battles their player has won today. Other servers refuse it.
class CheatSetDailyVictoryCount_Response : public DailyLimits_Response {};
class CheatSetDailyVictoryCount_Request : public SfcRequestFor<CheatSetDailyVictoryCount_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t DailyVictoryCount = 0, BrawlDailyVictoryCount = 0;
};

}  // namespace Zal
