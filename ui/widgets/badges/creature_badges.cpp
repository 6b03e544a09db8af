#include "ui/widgets/badges/creature_badges.h"

#include "commands/account/collectible_commands.h"
#include "data/framework/running_game.h"
#include "data/records/resources/collectible_type_data.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "session/player/player_save.h"
#include "ui/widgets/badges/call_to_action_helper.h"

namespace Zal {

void CreatureBadges::OnCreated() {
  const auto note = [this](const auto&...) { _hasChanged = true; };
  _listeners.Add(EventDelegate::PlayerSaveChanged, note);
  _listeners.Add(EventDelegate::DiscoverNewCreatureEvent, note);
  _listeners.Add(EventDelegate::CurrenciesChanged, note);
  _listeners.Add(EventDelegate::CollectibleUnlockedEvent, &CreatureBadges::FileCollectibles);
}

void CreatureBadges::FileCollectibles(const Engine::Ptr<UnlockCollectible_Response>& unlocked) {
  if (!HasSucceeded(unlocked)) return;
  for (const auto& collectible : unlocked->Collectibles) {
    const auto id = collectible->Get<std::string>(CollectibleParameters::COLLECTIBLE_ID);
    if (const auto record = DataLink<CollectibleTypeData>(id).GetNoWarning())
      CallToActionHelper::DispatchNewCollectible(*record);
  }
}

void CreatureBadges::OnFrame() {
  if (std::exchange(_hasChanged, false)) Refresh();
}

void CreatureBadges::Refresh() {
  const PlayerSave& save = PlayerSave::Instance();
  std::set<std::string> evolvable, creatable;
  for (const auto& creature : save.OwnedCreatures()) {
    const std::string& species = creature->CreatureDataId;
    if (!creature->IsEvolveReady() || RunningGame::Current().IsInSanctuary(species)) continue;
    evolvable.insert(species);
    if (!_evolvable.contains(species)) CallToActionHelper::DispatchEvolveCreature(*creature);
  }
  for (const auto& creature : save.GetReadyToCreateCreatureList()) {
    creatable.insert(creature->CreatureDataId);
    if (!_creatable.contains(creature->CreatureDataId)) CallToActionHelper::DispatchUnlockCreature(*creature);
  }
  Creature gone;
  for (const std::string& species : _evolvable) {
    gone.CreatureDataId = species;
    if (!evolvable.contains(species)) CallToActionHelper::RemoveEvolveCreature(gone);
  }
  for (const std::string& species : _creatable) {
    gone.CreatureDataId = species;
    if (!creatable.contains(species)) CallToActionHelper::RemoveUnlockCreature(gone);
  }
  _evolvable = std::move(evolvable);
  _creatable = std::move(creatable);
}

}  // namespace Zal
