/*
 * Ties single and multiple fusion to their command ids, describes their messages, and turns the
 * raw maps of a multiple fusion into tier data. The answer to a single fusion adds nothing to
 * CreatureProgress_Response, so it needs no Describe here.
 */
#include "commands/roster/fuse_creatures.h"

#include "commands/framework/command_ids.h"

namespace Zal {

using OrvexNet::GameServerMap;

namespace {
const SfcCommand<FusionCreature_Request> FUSION_CREATURE(CommandIds::FUSION_CREATURE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<MultiFusionCreature_Request> MULTI_FUSION_CREATURE(CommandIds::MULTI_FUSION_CREATURE,
                                                                    {.Critical = CriticalLevel::Low});

// The order matters, as the values fill the result by position: a map with "t" 2 and "a" 50 gives
// {2, 50}.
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
  // Calls the nearest base, which brings resources, creatures, decks and experience; going
  // straight to Command_Response_Results would lose them.
  CreatureProgress_Response::Describe(fields);
}

MultiFusionTierData MultiFusionCreature_Response::GetHighestTierAndDnaTotalData() const {
  // An answer may come without this map. An empty one then takes its place, so that the optional
  // is never read while it has no value.
  return ReadTier(HighestTierAndDnaTotalData.value_or(GameServerMap()));
}

std::vector<MultiFusionTierData> MultiFusionCreature_Response::GetTierSteps() const {
  std::vector<MultiFusionTierData> steps;
  // Keeps the answer's order. Each entry is dereferenced, so none may be null.
  for (const Ptr<GameServerMap>& step : StepTiers) steps.push_back(ReadTier(*step));
  return steps;
}

void MultiFusionCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks);
  fields("ft", FusionTimes);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
