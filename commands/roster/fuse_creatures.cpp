#include "commands/roster/fuse_creatures.h"

#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using OrvexNet::GameServerMap;
using Keys = LabInputCommandParameters;

namespace {
const SfcCommand<FusionCreature_Request> FUSION_CREATURE(CommandIds::FUSION_CREATURE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<MultiFusionCreature_Request> MULTI_FUSION_CREATURE(CommandIds::MULTI_FUSION_CREATURE,
                                                                    {.Critical = CriticalLevel::Low});

void TakeOver(const CreatureProgress_Response& response) {
  TakeOverCreature(response);
  TakeOverExperience(response);
  EventDelegate::FireSetNeedToSortRoster();
}

MultiFusionTierData ReadTier(const GameServerMap& map) {
  return {map.Get<int64_t>("t"), map.Get<int64_t>("a")};
}

}  // namespace

// --- Once

void FusionCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks);
  fields("o", OperationUID);
  CriticalRequest::Describe(fields);
}

void FusionCreature_Dispatcher::Fill(FusionCreature_Request& request) {
  request.CreatureUID = Arguments().getParam<std::string>(Keys::CREATURE_UID);
  request.Bypass_Checks = Arguments().getParam<bool>(Keys::BYPASS_CHECKS);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void FusionCreature_Dispatcher::CommandCallBack(const Ptr<FusionCreature_Response>& answer) {
  const auto response = AnswerOrFailure(answer);
  if (HasSucceeded(response)) TakeOver(*response);
  EventDelegate::FireCreatureFusedEvent(response);
}

// --- Many times

void MultiFusionCreature_Response::Describe(Fields& fields) {
  fields("ftier", HighestTierAndDnaTotalData, Optional{});
  fields("tdnagl", StepTiers, Optional{});
  fields("fft", FinalFusionTime, Optional{});
  CreatureProgress_Response::Describe(fields);
}

MultiFusionTierData MultiFusionCreature_Response::GetHighestTierAndDnaTotalData() const {
  return ReadTier(HighestTierAndDnaTotalData.value_or(GameServerMap()));
}

std::vector<MultiFusionTierData> MultiFusionCreature_Response::GetTierSteps() const {
  std::vector<MultiFusionTierData> steps;
  for (const Ptr<GameServerMap>& step : StepTiers) steps.push_back(ReadTier(*step));
  return steps;
}

void MultiFusionCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks);
  fields("ft", FusionTimes);
  fields("o", OperationUID);
  CriticalRequest::Describe(fields);
}

void MultiFusionCreature_Dispatcher::Fill(MultiFusionCreature_Request& request) {
  request.CreatureUID = Arguments().getParam<std::string>(Keys::CREATURE_UID);
  request.Bypass_Checks = Arguments().getParam<bool>(Keys::BYPASS_CHECKS);
  request.FusionTimes = Arguments().getParam<int64_t>(Keys::FUSION_TIMES);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void MultiFusionCreature_Dispatcher::CommandCallBack(const Ptr<MultiFusionCreature_Response>& answer) {
  const auto response = AnswerOrFailure(answer);
  if (HasSucceeded(response)) TakeOver(*response);
  EventDelegate::FireCreatureMultiFusedEvent(response);
}

}  // namespace Zal
