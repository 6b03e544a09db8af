#include "commands/map/drone_messages.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "commands/framework/command_ids.h"
#include "data/records/resources/sorvel_resource_type.h"

namespace Zal {

namespace {

const SfcCommand<DroneStart_Request> DRONE_START(CommandIds::DRONE_START);
const SfcServerMessage<DroneStartVerified_Response> DRONE_START_VERIFIED(CommandIds::DRONE_START_VERIFIED);
const SfcCommand<DroneCompleted_Request> DRONE_COMPLETED(CommandIds::DRONE_COMPLETED,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<DroneExited_Request> DRONE_EXITED(CommandIds::DRONE_EXITED,
                                                   {.Critical = CriticalLevel::Low});

std::string Join(const std::vector<std::string>& types) {
  std::string all;
  for (const std::string& type : types) all += all.empty() ? type : "," + type;
  return all;
}

}  // namespace

void LeaveOutMissedDarts(std::vector<TypeAmount>& totals, int64_t missedDarts) {
  const auto darts = std::ranges::find(totals, int64_t(SorvelResourceType::Dart), &TypeAmount::ResourceType);
  if (darts != totals.end() && missedDarts > 0) darts->ResourceAmount -= missedDarts;
}

// --- The start

void DroneStart_Response::Describe(Fields& fields) {
  fields("res", Modified_Resources, Optional{});
  Command_Response_Results::Describe(fields);
}

void DroneStart_Request::Describe(Fields& fields) {
  fields("cyp", CurrentSpawnType);
  fields("li", LocationId);
  fields("sl", S2CellLevel);
  fields("id", NumericId);
  fields("lt", Lat);
  fields("ln", Lng);
  fields("typ", Types);
  fields("so", Source);
  fields("ed", EventId);
  fields("dg", DinoGuid);
  fields("sn", SeedNumber);
  fields("sp", SpawnLife);
  fields("ct", CreationTime);
  fields("dp", DinoAgePercentage);
  fields("opi", OriginalGooglePlaceId);
  fields("ogp", OriginalGoogleProminence);
  fields("c", Bypass_Checks, Optional{});
  OperationRequest::Describe(fields);
}

DroneStart_Request DroneStart_Request::For(const SpawnLocationInfo& spawn) {
  constexpr float DENOMINATOR = 10'000'000;
  DroneStart_Request request;
  request.CurrentSpawnType = spawn.CurrentSpawnType;
  request.LocationId = spawn.LocationId;
  request.S2CellLevel = spawn.CellLevel;
  request.NumericId = static_cast<int64_t>(spawn.NumericId);
  request.Lat = Orvex::ToText(spawn.OriginalEntry.Latitude);
  request.Lng = Orvex::ToText(spawn.OriginalEntry.Longitude);
  request.Types = Join(spawn.TypeList);
  request.Source = NameOf(spawn.Source);
  request.EventId = spawn.EventId;
  request.DinoGuid = spawn.DinoGuid;
  request.SeedNumber = spawn.SeedNumber;
  request.SpawnLife = spawn.SpawnLife;
  request.CreationTime = spawn.CreationTime;
  request.DinoAgePercentage = Orvex::ToInteger<int64_t>(spawn.DinoAgePercentage * DENOMINATOR);
  request.OriginalGooglePlaceId = spawn.OriginalEntry.Id;
  request.OriginalGoogleProminence = spawn.OriginalEntry.Prominence;
  request.Bypass_Checks = spawn.IsForced;
  return request;
}

std::string DroneStartResult::GetConst(const std::string& code) {
  static const std::map<std::string, std::string> NAMES = {{VALID_DRONE, "VALID_DRONE"},
                                                           {"epi", "ERROR_PLACE_ID"},
                                                           {ERROR_LOCATION_ID, "ERROR_LOCATION_ID"},
                                                           {"ety", "ERROR_GOOGLE_TYPES"},
                                                           {ERROR_SPAWN_TYPE, "ERROR_SPAWN_TYPE"},
                                                           {ERROR_BAD_DINO, "ERROR_BAD_DINO"},
                                                           {"epr", "ERROR_PROMINENCE"},
                                                           {"ess", "ERROR_SPAWN_SOURCE"},
                                                           {"evn", "ERROR_BAD_EVENT_DATA"},
                                                           {ERROR_INVALID_POINT, "ERROR_INVALID_POINT"},
                                                           {"etmct", "ERROR_TOO_MANY_CATCH_TODAY"},
                                                           {"esr", "VALID_DRONE"}};
  const auto name = NAMES.find(code);
  return name == NAMES.end() ? code : name->second;
}

void DroneStartVerified_Response::Describe(Fields& fields) {
  fields("ers", AnswerConst, Optional{});
  CommandEventsResults::Describe(fields);
}

// --- The end

void DroneCompleted_Response::Describe(Fields& fields) {
  fields("res", Modified_Resources, Optional{});
  fields("slt", SaveLockTime, Optional{});
  fields("rew", Rewards, Optional{});
  fields("dvl", DiscoverList, Optional{});
  fields("dcda", IsNewDroneDino, Optional{});
  fields("dsl", DroneSessionLimit, Optional{});
  fields("nde", NbDroneEnd, Optional{});
  fields("cid", CreatureId, Optional{});
  fields("drhsc", DroneHighScore, Optional{});
  fields("tmrd", TotalMissedResourceDarts, Optional{});
  Command_Response_Results::Describe(fields);
}

void DroneCompleted_Request::Describe(Fields& fields) {
  fields("ra", DnaAmount);
  fields("sl", SpawnLocation);
  fields("lt", LockTime);
  fields("cdu", CommonDartUsed);
  fields("pdu", PremiumDartUsed, Optional{});
  fields("tmc", TargetMissCount);
  fields("thc", TargetHitCount);
  fields("chc", CenterHitCount);
  fields("cid", CreatureId, Optional{});
  fields("etid", EventTrackingId, Optional{});
  fields("loct", LocationType, Optional{});
  fields("drsc", DroneScore, Optional{});
  fields("dfs", FromScent);
  OperationRequest::Describe(fields);
}

void DroneExited_Response::Describe(Fields& fields) {
  fields("res", Modified_Resources, Optional{});
  fields("tmrd", TotalMissedResourceDarts, Optional{});
  Command_Response_Results::Describe(fields);
}

void DroneExited_Request::Describe(Fields& fields) {
  fields("cdu", CommonDartUsed, Optional{});
  fields("pdu", PremiumDartUsed, Optional{});
  fields("iud", IsDroneUnlimited, Optional{});
  OperationRequest::Describe(fields);
}

}  // namespace Zal
