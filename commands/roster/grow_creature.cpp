#include "commands/roster/grow_creature.h"

#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "session/player/player_save.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

using Keys = LabInputCommandParameters;

namespace {

const SfcCommand<UnlockCreature_Request> UNLOCK_CREATURE(CommandIds::UNLOCK_CREATURE,
                                                         {.Critical = CriticalLevel::Low});
const SfcCommand<EvolveCreature_Request> EVOLVE_CREATURE(CommandIds::EVOLVE_CREATURE,
                                                         {.Critical = CriticalLevel::Low});

// A success without the creature leaves nothing to show.
template <class Response>
Ptr<Response> WithCreature(const Ptr<Response>& response) {
  const bool isMissing = HasSucceeded(response) && response->Creatures.empty();
  if (isMissing) LogWrapper::LogError("The server's answer lacks the creature that it changed.");
  return AnswerOrFailure(isMissing ? nullptr : response);
}

}  // namespace

// --- Unlocking

void UnlockCreature_Response::Describe(Fields& fields) {
  fields("dvl", Discovered, Optional{});
  CreatureProgress_Response::Describe(fields);
}

void UnlockCreature_Request::Describe(Fields& fields) {
  fields("o", OperationUID);
  fields("cid", CreatureUID);
  fields("c", BypassChecks);
  CriticalRequest::Describe(fields);
}

void UnlockCreature_Dispatcher::Fill(UnlockCreature_Request& request) {
  request.CreatureUID = Arguments().getParam<std::string>(Keys::CREATURE_UID);
  request.BypassChecks = Arguments().getParam<bool>(Keys::BYPASS_CHECKS);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void UnlockCreature_Dispatcher::CommandCallBack(const Ptr<UnlockCreature_Response>& answer) {
  const auto response = WithCreature(answer);
  // One that is owned already comes along, for a client that missed how it came to be.
  const bool isOwned = response->Result == CommandResults::CREATURE_ALREADY_OWNED;
  if (HasSucceeded(response) || isOwned) {
    if (!isOwned && PlayerSave::Instance().OwnedCreatures().size() == 1) {
      EventDelegate::FireSecondCreatureUnlockedEvent();
    }
    TakeOverCreature(*response);
    for (const Ptr<Creature>& hybrid : response->Discovered) {
      PlayerSave::Instance().TryToDiscoverCreature(hybrid, false);
    }
    TakeOverExperience(*response);
    EventDelegate::FireSetNeedToSortRoster();
    EventDelegate::FireReloadRosterEvent();
  } else {
    LogWrapper::LogError("The command " + CommandId + " was refused: " + response->Result);
  }
  EventDelegate::FireCreatureUnlockedEvent(response);
}

// --- Evolving

void EvolveCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks, Optional{});
  fields("n", NumberOfEvolution);
  fields("o", OperationUID);
  CriticalRequest::Describe(fields);
}

void EvolveCreature_Dispatcher::Fill(EvolveCreature_Request& request) {
  request.CreatureUID = Arguments().getParam<std::string>(Keys::CREATURE_UID);
  request.Bypass_Checks = Arguments().getParam<bool>(Keys::BYPASS_CHECKS);
  request.NumberOfEvolution = Arguments().getParam<int64_t>(Keys::NUMBER_OF_EVOLUTION);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void EvolveCreature_Dispatcher::CommandCallBack(const Ptr<EvolveCreature_Response>& answer) {
  const auto response = WithCreature(answer);
  if (HasSucceeded(response)) {
    TakeOverCreature(*response);
    TakeOverExperience(*response);
  }
  EventDelegate::FireCreatureEvolvedEvent(response);
  EventDelegate::FireSetNeedToSortRoster();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace Zal
