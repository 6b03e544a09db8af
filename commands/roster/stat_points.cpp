#include "commands/roster/stat_points.h"

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/creature_properties.h"
#include "core/logging/log_wrapper.h"
#include "events/creature_sheet_events.h"
#include "events/shell_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = AttributeDistributionCommandParameters;

namespace {

const SfcCommand<SetCreatureStatsLevel_Request> SET_STATS(CommandIds::SET_CREATURE_STATS_LEVEL);
const SfcCommand<ResetCreatureStatsLevels_Request> RESET_STATS(CommandIds::RESET_CREATURE_STAT_LEVELS);
const SfcCommand<SetCreatureAutoAssign_Request> SET_AUTO_ASSIGN(CommandIds::SET_CREATURE_AUTO_ASSIGN);

void LogRefusal(const std::string& result, const char* whatTheResourcesAreFor) {
  if (result == CommandResults::NOT_ENOUGH_RESOURCES) {
    LogWrapper::LogWarning(std::string("Don't have enough resource to ") + whatTheResourcesAreFor);
  } else if (result == CommandResults::INPUT_INVALID) {
    LogWrapper::LogWarning("Invalid input parameter");
  } else if (result == CommandResults::CREATURE_NOT_OWNED) {
    LogWrapper::LogWarning("Creature not owned");
  } else if (result == CommandResults::OVER_ATTRIBUTE_CAP) {
    LogWrapper::LogWarning("upgraded value exceed attribute cap");
  }
}

void TakeOver(const std::vector<TypeAmount>& totals) {
  if (!totals.empty()) ResourceManager::Instance().SetCurrencies(totals);
}

// Before the change, of which analytics is told.
Properties ReportOf(const std::string& creatureId) {
  const auto creature = PlayerSave::Instance().GetOwnedCreature(creatureId);
  Properties report = PropertiesOfCreature(creatureId);
  report["omega_initial_stats"] = creature ? ToProperties(creature->Attributes) : Properties();
  report["initial_stat_tokens"] = creature ? creature->UnassignedPoints : 0;
  report["is_auto_assign"] = creature && creature->AutoAssignEnabled;
  return report;
}

}  // namespace

// --- Raising stats

void SetCreatureStatsLevel_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("atr", Attributes, Optional{});
  fields("uapts", UnassignedPoints, Optional{});
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCreatureStatsLevel_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("som", StatOffsetsMap);
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

void SetCreatureStatsLevel_Dispatcher::Fill(SetCreatureStatsLevel_Request& request) {
  request.CreatureUniqueID = Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID);
  request.StatOffsetsMap = Arguments().getParam<StatOffsets>(Keys::STAT_OFFSET_MAP);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void SetCreatureStatsLevel_Dispatcher::CommandCallBack(const Ptr<SetCreatureStatsLevel_Response>& response) {
  if (HasSucceeded(response)) {
    const Properties report = ReportOf(response->CreatureUniqueId);
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUniqueId)) {
      creature->UnassignedPoints = response->UnassignedPoints;
      creature->Attributes = response->Attributes;
    }
    TakeOver(response->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaStatsChange, report);
  } else {
    LogRefusal(AnswerOrFailure(response)->Result, "set stat level");
  }
  EventDelegate::FireCreatureAttributeStatLevelChanged(
      Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID));
}

// --- Taking all tokens back

void ResetCreatureStatsLevels_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("uapts", UnassignedPoints, Optional{});
  fields("aae", AutoAssignEnabled, Optional{});
  fields("res", ModifiedResources, Optional{});
  Command_Response_Results::Describe(fields);
}

void ResetCreatureStatsLevels_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("o", OperationUID);
  SfcRequestFor::Describe(fields);
}

void ResetCreatureStatsLevels_Dispatcher::Fill(ResetCreatureStatsLevels_Request& request) {
  request.CreatureUniqueID = Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void ResetCreatureStatsLevels_Dispatcher::CommandCallBack(
    const Ptr<ResetCreatureStatsLevels_Response>& response) {
  if (HasSucceeded(response)) {
    const Properties report = ReportOf(response->CreatureUniqueId);
    if (const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUniqueId)) {
      creature->UnassignedPoints = response->UnassignedPoints;
      creature->AutoAssignEnabled = response->AutoAssignEnabled;
      creature->Attributes.Clear();
    }
    TakeOver(response->ModifiedResources);
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::OmegaResetStats, report);
  } else {
    LogRefusal(AnswerOrFailure(response)->Result, "reset");
  }
  EventDelegate::FireCreatureAttributeResetAll(Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID));
}

// --- Leaving it to the server

void SetCreatureAutoAssign_Response::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueId);
  fields("aae", AutoAssignEnabled, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetCreatureAutoAssign_Request::Describe(Fields& fields) {
  fields("cuid", CreatureUniqueID);
  fields("aae", AutoAssignEnabled);
  SfcRequestFor::Describe(fields);
}

void SetCreatureAutoAssign_Dispatcher::Fill(SetCreatureAutoAssign_Request& request) {
  request.CreatureUniqueID = Arguments().getParam<std::string>(Keys::CREATURE_UNIQUE_ID);
  request.AutoAssignEnabled = Arguments().getParam<bool>(Keys::AUTO_ASSIGN_ENABLED);
}

void SetCreatureAutoAssign_Dispatcher::CommandCallBack(const Ptr<SetCreatureAutoAssign_Response>& response) {
  if (!HasSucceeded(response)) {
    EventDelegate::FireShowErrorToaster("IDS_AD_FAILED_BODY_EXPIRED");
  } else if (const auto creature = PlayerSave::Instance().GetOwnedCreature(response->CreatureUniqueId)) {
    creature->AutoAssignEnabled = response->AutoAssignEnabled;
  }
  EventDelegate::FireCreatureAutoAssignUpdatedEvent();
}

}  // namespace Zal
