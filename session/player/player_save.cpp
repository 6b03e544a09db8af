#include "session/player/player_save.h"

#include <algorithm>

#include "core/logging/log_wrapper.h"
#include "data/manager/data_manager.h"
#include "data/manager/game_mode.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "events/collection_events.h"
#include "events/player_events.h"

namespace Zal {

PlayerSave::PlayerSave() = default;

void PlayerSave::Reset() {
  IsSampleUser = false;
  PlayerStatus = Engine::New<Zal::PlayerStatus>();
  for (auto& decks : _decks) decks.clear();
  _discovered.Clear();
  _owned.Clear();
  PVEChallengeProgressions.clear();
  MapObjectTimeSaves.clear();
  CollectedSpawnPoint.clear();
  DroneSessionLimitPerEvent.clear();
  UnlockSave.Clear();
  CollectibleSave.Init();
  _saves.clear();
}

// --- Creatures

PlayerSave::Creatures PlayerSave::AllCreatures() const {
  Creatures all = _discovered.All();
  all.insert(all.end(), _owned.All().begin(), _owned.All().end());
  return all;
}

bool PlayerSave::IsCreatureOwned(const CreatureDNAResource& dnaResource) const {
  return std::ranges::any_of(_owned.All(), [&dnaResource](const CreaturePtr& creature) {
    return creature->Data->DnaResourceData.GetNoWarning().Get() == &dnaResource;
  });
}

bool PlayerSave::IsUnlockable(const Creature& creature) const {
  return creature.IsUnlockReady() && !IsCreatureOwned(*creature.Data);
}

PlayerSave::Creatures PlayerSave::GetReadyToCreateCreatureList() const {
  Creatures ready;
  std::ranges::copy_if(_discovered.All(), std::back_inserter(ready),
                       [](const CreaturePtr& creature) { return creature->IsUnlockReady(); });
  return ready;
}

bool PlayerSave::IsHybridAvaliable(const CreatureStaticData& lockedCreature) const {
  const auto recipes = DataManager::Instance().GetRecipeFor(lockedCreature);
  if (recipes.empty()) return false;
  const Recipe& recipe = *recipes.front();
  return std::ranges::any_of(std::array{recipe.Ingredient1, recipe.Ingredient2}, [&](const auto& ingredient) {
    const CreaturePtr owned = GetOwnedCreature(ingredient.Guid);
    return owned && recipe.IsLevelHighEnoughForFusion(owned->Level);
  });
}

int32_t PlayerSave::GetBookmarkedCreatureSizeForTracking() const {
  return static_cast<int32_t>(std::ranges::count_if(
      AllCreatures(), [](const CreaturePtr& creature) { return creature->CreatureBookmarkIndex > 0; }));
}

void PlayerSave::AddCreatures(const Creatures& creatures) {
  for (const CreaturePtr& creature : creatures) {
    creature->Initialize();
    if (!creature->Data) {
      LogWrapper::LogError(
          "A creature existing in the player save has no creature static data, it's possible the creature "
          "was "
          "removed CreatureGUID:" +
          creature->CreatureDataId);
      continue;
    }
    if (creature->Data->IsPlayable()) _owned.Put(creature);
    RemoveDiscovered(*creature);
  }
  EventDelegate::OnPlayerSaveChanged();
}

void PlayerSave::AddCreature(const CreaturePtr& creature) {
  creature->Initialize();
  if (IsCreatureOwned(creature->CreatureDataId)) {
    _owned.Put(creature);
  } else {
    AddCreatures({creature});
  }
}

void PlayerSave::TryToDiscoverCreature(const CreaturePtr& creature, bool isNew) {
  creature->Initialize();
  creature->IsNewlyUnlocked = isNew;
  if (isNew) creature->Dna = 0;
  if (!GetDiscoveredCreature(creature->CreatureDataId)) _discovered.Put(creature);
  EventDelegate::FireDiscoverNewCreature(creature);
}

// --- Decks

PlayerSave::DeckPtr PlayerSave::TryGetCreatureDeck(CreatureDeckContextId context,
                                                   const std::string& subId) const {
  const auto config = GetConfiguration<BattleConfiguration>();
  const bool isOneForAll = !config || !config->UseContextualDeck;
  const auto& decks = _decks.at(isOneForAll ? 0 : static_cast<size_t>(context));
  const DeckPtr* deck = decks.Find(isOneForAll ? MainDeck() : subId);
  return deck ? *deck : nullptr;
}

std::vector<PlayerSave::DeckPtr> PlayerSave::GetAllDecks() const {
  std::vector<DeckPtr> all;
  for (const auto& decks : _decks) {
    for (const auto& [_, deck] : decks) all.push_back(deck);
  }
  return all;
}

std::vector<PlayerSave::DeckPtr> PlayerSave::GetBlockSanctuaryCreatureDeck() const {
  std::vector<DeckPtr> decks = GetAllDecks();
  std::erase_if(decks, [](const DeckPtr& deck) { return !deck->IsBlockingSanctuary(); });
  return decks;
}

PlayerSave::Creatures PlayerSave::GetCreaturesInDeck(const CreatureDeck& deck) const {
  Creatures creatures;
  for (const std::string& guid : deck.CreatureList) {
    if (const CreaturePtr creature = GetOwnedCreature(guid)) creatures.push_back(creature);
  }
  return creatures;
}

PlayerSave::Creatures PlayerSave::GetCreaturesInDeck(CreatureDeckContextId context,
                                                     const std::string& subId) const {
  const DeckPtr deck = TryGetCreatureDeck(context, subId);
  return deck ? GetCreaturesInDeck(*deck) : Creatures();
}

bool PlayerSave::IsCreatureInAnyBlockSanctuaryDeck(const Creature& creature) const {
  return std::ranges::any_of(GetBlockSanctuaryCreatureDeck(),
                             [&creature](const DeckPtr& deck) { return IsCreatureInDeck(creature, *deck); });
}

void PlayerSave::AddCreatureDeck(const DeckPtr& deck) {
  const auto context = deck->GetContext();
  if (!context) return LogWrapper::LogError("There is no deck for battles of the kind " + deck->DeckContext);
  if (deck->DeckSubId.empty()) deck->DeckSubId = MainDeck();
  _decks.at(static_cast<size_t>(*context)).Add(deck->DeckSubId, deck);
}

void PlayerSave::UpdateDeck(const DeckPtr& deck) {
  const auto context = deck->GetContext();
  const DeckPtr known = context ? TryGetCreatureDeck(*context, deck->DeckSubId) : nullptr;
  if (known) {
    known->CreatureList = deck->CreatureList;
  } else {
    AddCreatureDeck(deck);
  }
  EventDelegate::OnDeckUpdatedChanged();
}

// --- Features

void PlayerSave::AddUnlockFeature(const std::string& key, int64_t timestamp) {
  if (!UnlockSave.Contains(key)) UnlockSave[key] = timestamp;
}

bool PlayerSave::HasEnoughCreaturesForTournament() const {
  const size_t creatures = GetCreaturesInDeck(CreatureDeckContextId::PVP).size();
  return static_cast<int32_t>(creatures) >= DataManager::Instance().GetGameModeHandSize(GameMode::Tournament);
}

}  // namespace Zal
