#include "commands/roster/creature_progress.h"

#include "events/player_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"

namespace Zal {

void CreatureProgress_Response::Describe(Fields& fields) {
  fields("res", ModifiedResources, Optional{});
  fields("cl", Creatures, Optional{});
  fields("cdl", Decks, Optional{});
  ExperienceGained::Describe(fields);
  Command_Response_Results::Describe(fields);
}

void TakeOverCreature(const CreatureProgress_Response& response) {
  if (!response.ModifiedResources.empty()) {
    ResourceManager::Instance().SetCurrencies(response.ModifiedResources);
  }
  for (const Ptr<CreatureDeck>& deck : response.Decks) PlayerSave::Instance().UpdateDeck(deck);
  for (const Ptr<Creature>& creature : response.Creatures) creature->Initialize();
  if (!response.Creatures.empty()) PlayerSave::Instance().AddCreature(response.Creatures.front());
}

void TakeOverExperience(const ExperienceGained& response) {
  if (response.Experience > 0) EventDelegate::OnExperienceReceived(response.Experience);
  if (response.LevelUpCount > 0) {
    EventDelegate::OnLevelUpOccurred(response.LevelUpCount, response.NewExperience);
  }
  if (response.PlayerStatus) PlayerSave::Instance().PlayerStatus = response.PlayerStatus;
}

}  // namespace Zal
