#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "commands/roster/fuse_creatures.h"
#include "commands/roster/grow_creature.h"
#include "core/logging/log_wrapper.h"
#include "events/collection_events.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "session/player/experience.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

namespace {

// A success without the creature leaves nothing to show.
template <class Response>
Ptr<Response> WithCreature(const Ptr<Response>& response) {
  const bool isMissing = HasSucceeded(response) && response->Creatures.empty();
  if (isMissing) LogWrapper::LogError("The server's answer lacks the creature that it changed.");
  return AnswerOrFailure(isMissing ? nullptr : response);
}

void TakeOverCreature(const CreatureProgress_Response& response) {
  if (!response.ModifiedResources.empty()) {
    ResourceManager::Instance().SetCurrencies(response.ModifiedResources);
  }
  for (const Ptr<CreatureDeck>& deck : response.Decks) PlayerSave::Instance().UpdateDeck(deck);
  for (const Ptr<Creature>& creature : response.Creatures) creature->Initialize();
  if (!response.Creatures.empty()) PlayerSave::Instance().AddCreature(response.Creatures.front());
}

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

void TakeOverFusion(const CreatureProgress_Response& response) {
  TakeOverCreature(response);
  TakeOverExperience(response);
  EventDelegate::FireSetNeedToSortRoster();
}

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

const Setup CREATURE_ACTIONS([](Engine::World& world) {
  DefineCommand<UnlockCreature_Request>(world, &TakeOver,
                                        {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<EvolveCreature_Request>(world, &TakeOver,
                                        {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<FusionCreature_Request>(world, &TakeOver,
                                        {.WaitsForAnswer = true, .Refused = Refusal::Explained});
  DefineCommand<MultiFusionCreature_Request>(world, &TakeOver,
                                             {.WaitsForAnswer = true, .Refused = Refusal::Explained});
});

}  // namespace Zal
