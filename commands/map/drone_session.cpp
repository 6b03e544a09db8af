#include "commands/map/drone_session.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "base/values/text.h"
#include "commands/map/drone_scores.h"
#include "commands/map/geo_parameters.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/drone_events.h"
#include "events/map_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = GeoInputCommandParameters;

namespace {

const SfcCommand<DroneStart_Request> DRONE_START(CommandIds::DRONE_START);
const SfcServerMessage<DroneStartVerified_Response> DRONE_START_VERIFIED(CommandIds::DRONE_START_VERIFIED);
const SfcCommand<DroneCompleted_Request> DRONE_COMPLETED(CommandIds::DRONE_COMPLETED,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<DroneExited_Request> DRONE_EXITED(CommandIds::DRONE_EXITED,
                                                   {.Critical = CriticalLevel::Low});

void TakeOverTotals(std::vector<TypeAmount>& totals, int64_t missedDarts) {
  LeaveOutMissedDarts(totals, missedDarts);
  if (!totals.empty()) ResourceManager::Instance().SetCurrencies(totals);
}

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
  fields("o", OperationUID);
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
  SfcRequestFor::Describe(fields);
}

DroneStart_Request& DroneStart_Request::With(const SpawnLocationInfo& spawn) {
  constexpr float DENOMINATOR = 10'000'000;
  CurrentSpawnType = spawn.CurrentSpawnType;
  LocationId = spawn.LocationId;
  S2CellLevel = spawn.CellLevel;
  NumericId = static_cast<int64_t>(spawn.NumericId);
  Lat = Orvex::ToText(spawn.OriginalEntry.Latitude);
  Lng = Orvex::ToText(spawn.OriginalEntry.Longitude);
  Types = Join(spawn.TypeList);
  Source = NameOf(spawn.Source);
  EventId = spawn.EventId;
  DinoGuid = spawn.DinoGuid;
  SeedNumber = spawn.SeedNumber;
  SpawnLife = spawn.SpawnLife;
  CreationTime = spawn.CreationTime;
  DinoAgePercentage = Orvex::ToInteger<int64_t>(spawn.DinoAgePercentage * DENOMINATOR);
  OriginalGooglePlaceId = spawn.OriginalEntry.Id;
  OriginalGoogleProminence = spawn.OriginalEntry.Prominence;
  Bypass_Checks = spawn.IsForced;
  return *this;
}

void DroneStart_Dispatcher::Fill(DroneStart_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  if (const auto spawn = Arguments().getParam<Ptr<SpawnLocationInfo>>(Keys::SPAWN_INFO)) request.With(*spawn);
}

void DroneStart_Dispatcher::CommandCallBack(const Ptr<DroneStart_Response>& response) {
  if (!HasSucceeded(response)) LogWrapper::LogError("Drone start has invalid input");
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

void DroneStartVerified_Dispatcher::CommandCallBack(const Ptr<DroneStartVerified_Response>& event) {
  DroneStartResult::Last = DroneStartResult::GetConst(event->AnswerConst);
  LogWrapper::Log("Drone start with this answer : " + DroneStartResult::Last);
  if (event->Result == CommandResults::OK || std::exchange(_hasReloadedMap, true)) return;
  // The places that the map knows aren't the server's.
  RunningGame::Current().ResetPlayableLocations();
  EventDelegate::ReloadMap();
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
  fields("o", OperationUID);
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
  CriticalRequest::Describe(fields);
}

void DroneCompleted_Dispatcher::Fill(DroneCompleted_Request& request) {
  const Parameters& arguments = Arguments();
  request.OperationUID = arguments.getParam<int64_t>(Keys::OPERATION_UID);
  request.DnaAmount = arguments.getParam<int64_t>(Keys::RESOURCE_AMOUNT);
  request.SpawnLocation = arguments.getParam<std::string>(Keys::SPAWN_LOCATION);
  request.LockTime = arguments.getParam<int32_t>(Keys::LOCK_TIME);
  request.CommonDartUsed = std::max(arguments.getParam<int32_t>(Keys::COMMON_DART_USED), 0);
  request.PremiumDartUsed = std::max(arguments.getParam<int32_t>(Keys::PREMIUM_DART_USED), 0);
  request.TargetMissCount = arguments.getParam<int32_t>(Keys::TARGET_MISS_COUNT);
  request.TargetHitCount = arguments.getParam<int32_t>(Keys::TARGET_HIT_COUNT);
  request.CenterHitCount = arguments.getParam<int32_t>(Keys::CENTER_HIT_COUNT);
  request.CreatureId = arguments.getParam<std::string>(Keys::CREATUREID);
  request.EventTrackingId = arguments.getParam<std::string>(Keys::EVENT_TRACKING_ID);
  request.LocationType = arguments.getParam<std::string>(Keys::LOCATION_TYPE);
  if (arguments.hasParam(Keys::DRONE_SCORE))
    request.DroneScore = arguments.getParam<DroneScore>(Keys::DRONE_SCORE);
  request.FromScent = arguments.getParam<bool>(Keys::DRONE_FROM_SCENT);
}

void DroneCompleted_Dispatcher::CommandCallBack(const Ptr<DroneCompleted_Response>& response) {
  if (!HasSucceeded(response))
    return LogResult(CommandId, response ? response->Result : CommandResults::UNKNOWN);
  PlayerSave& save = PlayerSave::Instance();
  save.TryToDiscoverCreatures(response->DiscoverList, true);
  TakeOverTotals(response->Modified_Resources, response->TotalMissedResourceDarts);
  if (response->DroneSessionLimit) save.DroneSessionLimitPerEvent = *response->DroneSessionLimit;
  if (response->NbDroneEnd) save.NbDroneEnd = *response->NbDroneEnd;
  if (response->DroneHighScore)
    save.Get<DroneScoreSave>().UpdateCreatureHighScore(response->CreatureId, *response->DroneHighScore);
}

void DroneExited_Response::Describe(Fields& fields) {
  fields("res", Modified_Resources, Optional{});
  fields("tmrd", TotalMissedResourceDarts, Optional{});
  Command_Response_Results::Describe(fields);
}

void DroneExited_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  fields("cdu", CommonDartUsed, Optional{});
  fields("pdu", PremiumDartUsed, Optional{});
  fields("iud", IsDroneUnlimited, Optional{});
  CriticalRequest::Describe(fields);
}

void DroneExited_Dispatcher::Fill(DroneExited_Request& request) {
  request.OperationUID = OperationUidGenerator::GetOperationUID();
  const auto darts = Arguments().getParam<int32_t>(Keys::COMMON_DART_USED);
  if (darts > 0) request.CommonDartUsed = darts;
  const auto premiumDarts = Arguments().getParam<int32_t>(Keys::PREMIUM_DART_USED);
  if (premiumDarts > 0) request.PremiumDartUsed = premiumDarts;
  request.IsDroneUnlimited = Arguments().getParam<bool>(Keys::IS_UNLIMITED_DRONE);
}

void DroneExited_Dispatcher::CommandCallBack(const Ptr<DroneExited_Response>& response) {
  if (!response) return LogResult(CommandId, CommandResults::UNKNOWN);
  if (HasSucceeded(response))
    TakeOverTotals(response->Modified_Resources, response->TotalMissedResourceDarts);
  std::vector<Ptr<TypeAmount>> totals;
  for (const TypeAmount& total : response->Modified_Resources)
    totals.push_back(Engine::New<TypeAmount>(total));
  EventDelegate::OnDroneExited(totals);
}

}  // namespace Zal
