#include "commands/roster/grow_creature.h"

#include "commands/framework/define_command.h"
#include "core/logging/log_wrapper.h"
#include "core/setup/setup.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "session/player/player_save.h"

namespace Zal {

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
  fields("cid", CreatureUID);
  fields("c", BypassChecks);
  OperationRequest::Describe(fields);
}

// --- Evolving

void EvolveCreature_Request::Describe(Fields& fields) {
  fields("cid", CreatureUID);
  fields("c", Bypass_Checks, Optional{});
  fields("n", NumberOfEvolution);
  OperationRequest::Describe(fields);
}

// --- What the answers change

namespace {

void TakeOver(const Ptr<UnlockCreature_Response>& answer) {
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
  }
  EventDelegate::FireCreatureUnlockedEvent(response);
}

void TakeOver(const Ptr<EvolveCreature_Response>& answer) {
  const auto response = WithCreature(answer);
  if (HasSucceeded(response)) {
    TakeOverCreature(*response);
    TakeOverExperience(*response);
  }
  EventDelegate::FireCreatureEvolvedEvent(response);
  EventDelegate::FireSetNeedToSortRoster();
  EventDelegate::FireReloadRosterEvent();
}

}  // namespace

const Setup GROWING([](Engine::World& world) {
  DefineCommand<UnlockCreature_Request>(world, &TakeOver, {.WaitsForAnswer = true});
  DefineCommand<EvolveCreature_Request>(world, &TakeOver, {.WaitsForAnswer = true});
});

}  // namespace Zal
