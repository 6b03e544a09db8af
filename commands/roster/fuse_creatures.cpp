#include "commands/roster/fuse_creatures.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"

namespace Zal {

using OrvexNet::GameServerMap;

namespace {
const SfcCommand<FusionCreature_Request> FUSION_CREATURE(CommandIds::FUSION_CREATURE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<MultiFusionCreature_Request> MULTI_FUSION_CREATURE(CommandIds::MULTI_FUSION_CREATURE,
                                                                    {.Critical = CriticalLevel::Low});

void TakeOverFusion(const CreatureProgress_Response& response) {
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
  OperationRequest::Describe(fields);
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
  OperationRequest::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const Ptr<FusionCreature_Response>& answer) {
  const auto response = AnswerOrFailure(answer);
  if (HasSucceeded(response)) TakeOverFusion(*response);
  EventDelegate::FireCreatureFusedEvent(response);
}

void TakeOver(const Ptr<MultiFusionCreature_Response>& answer) {
  const auto response = AnswerOrFailure(answer);
  if (HasSucceeded(response)) TakeOverFusion(*response);
  EventDelegate::FireCreatureMultiFusedEvent(response);
}

}  // namespace

const Setup FUSION([](Engine::World& world) {
  DefineCommand<FusionCreature_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<MultiFusionCreature_Request>(world, &TakeOver, {.WaitsForAnswer = true});
});

}  // namespace Zal
