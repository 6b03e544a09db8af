#include "session/player/player_save.h"

#include <algorithm>

#include "commands/creatures/bookmarks.h"
#include "commands/creatures/decks.h"
#include "commands/framework/ask.h"
#include "core/logging/log_wrapper.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/battle_configuration.h"
#include "data/records/battles/game_mode.h"
#include "data/records/battles/pve_challenge_progression.h"
#include "data/records/creatures/creature_bookmark.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/scene/world.h"
#include "events/cheat_events.h"
#include "events/collection_events.h"
#include "events/creature_sheet_events.h"
#include "events/player_events.h"
#include "session/player/creature_deck_factory.h"
#include "session/player/player_facts.h"

namespace Zal {

PlayerSave::PlayerSave() : _facts(std::make_unique<PlayerFacts>(*this)) {
  // Only developers lose creatures.
  _listeners.Add(EventDelegate::DebugRemoveCreature, [this](const Creatures& removed) {
    for (const CreaturePtr& creature : removed) _owned.Remove(creature->CreatureDataId);
    EventDelegate::OnPlayerSaveChanged();
  });
}

PlayerSave::~PlayerSave() = default;

void PlayerSave::Reset() {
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
          "was removed CreatureGUID:" +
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
  // The server may not have heard of its bookmark yet.
  if (const CreaturePtr known = GetCreature(creature->CreatureDataId))
    creature->CreatureBookmarkIndex = known->CreatureBookmarkIndex;
  if (IsCreatureOwned(creature->CreatureDataId)) {
    _owned.Put(creature);
  } else {
    AddCreatures({creature});
  }
}

// Leaves out species that the game no longer has, or not yet.
void PlayerSave::TryToDiscoverCreature(const CreaturePtr& creature, bool isNew) {
  creature->Initialize();
  if (!creature->Data || !creature->Data->IsPlayable()) return;
  creature->IsNewlyUnlocked = isNew;
  if (isNew) {
    const auto dna = creature->Data->DnaResourceData.GetNoWarning();
    creature->Dna = dna ? RunningGame::Current().ResourceAmount(dna->TypeId) : 0;
  }
  if (!GetDiscoveredCreature(creature->CreatureDataId)) _discovered.Put(creature);
  EventDelegate::FireDiscoverNewCreature(creature);
}

void PlayerSave::UpdateDna(const std::vector<TypeAmount>& totals) {
  std::unordered_map<int64_t, int64_t> amounts;
  for (const TypeAmount& total : totals) amounts[total.ResourceType] = total.ResourceAmount;
  for (const CreaturePtr& creature : AllCreatures()) {
    const auto dna = creature->Data ? creature->Data->DnaResourceData.GetNoWarning() : nullptr;
    const auto amount = dna ? amounts.find(dna->TypeId) : amounts.end();
    if (amount != amounts.end()) creature->Dna = amount->second;
  }
}

// --- Bookmarks

void PlayerSave::TryUpdateCreatureBookmark(const CreatureStaticData& species, int32_t bookmarkIndex,
                                           bool discovers) {
  if (discovers && species.IsPlayable() && !GetCreature(species)) {
    const auto met = Engine::New<Creature>();
    met->CreatureDataId = DataManager::Instance().GetGuid(species);
    TryToDiscoverCreature(met, false);
  }
  if (const CreaturePtr creature = GetCreature(species)) creature->CreatureBookmarkIndex = bookmarkIndex + 1;
}

void PlayerSave::SyncCreatureBookmarkWithServer(const CreatureBookmarks& confirmed) {
  for (const auto& [guid, bookmark] : confirmed) {
    const CreaturePtr owned = GetOwnedCreature(guid);
    const CreaturePtr creature = owned ? owned : GetDiscoveredCreature(guid);
    if (!creature) continue;
    creature->CreatureBookmarkIndex = bookmark;
    EventDelegate::FireCreatureBookmarkChanged(creature->Data);
  }
}

void PlayerSave::AssignRandomBookmarksToDiscoveredCreatures() {
  const auto config = GetConfiguration<CreatureBookmarkConfig>();
  if (!config || config->CreatureBookmarkList.empty()) return;
  Engine::Random& random = Engine::World::Current().Random;
  const auto last = static_cast<int32_t>(config->CreatureBookmarkList.size());
  ChangeBookmarks([&](const Creature& creature) {
    return creature.CreatureBookmarkIndex == 0 ? std::optional(random.Range(1, last + 1)) : std::nullopt;
  });
}

void PlayerSave::CleanAllBookmarks() {
  ChangeBookmarks([](const Creature& creature) {
    return creature.CreatureBookmarkIndex > 0 ? std::optional(0) : std::nullopt;
  });
}

void PlayerSave::ChangeBookmarks(const std::function<std::optional<int32_t>(const Creature&)>& change) {
  CreatureBookmarks bookmarks;
  for (const CreaturePtr& creature : AllCreatures()) {
    const std::optional<int32_t> bookmark = change(*creature);
    if (!bookmark) continue;
    creature->CreatureBookmarkIndex = *bookmark;
    bookmarks[creature->CreatureDataId] = *bookmark;
  }
  if (bookmarks.empty()) return;
  EventDelegate::FireReloadRosterEvent();
  SetCreatureBookmark_Request request;
  request.CreatureBookMarkMap = bookmarks;
  Ask(request).Forget();
}

// --- Decks

bool PlayerSave::HasOneDeckForAll() {
  const auto config = GetConfiguration<BattleConfiguration>();
  return !config || !config->UseContextualDeck;
}

PlayerSave::DeckPtr PlayerSave::TryGetCreatureDeck(CreatureDeckContextId context,
                                                   const std::string& subId) const {
  const bool isOneForAll = HasOneDeckForAll();
  const auto& decks = _decks.at(isOneForAll ? 0 : static_cast<size_t>(context));
  const DeckPtr* deck = decks.Find(isOneForAll ? MainDeck() : subId);
  return deck ? *deck : nullptr;
}

namespace {

Engine::Task<Ptr<UpdateDeckList_Response>> SendDecks(std::vector<Ptr<CreatureDeck>> decks) {
  UpdateDeckList_Request request;
  request.Decks = std::move(decks);
  return Ask(std::move(request));
}

}  // namespace

PlayerSave::DeckPtr PlayerSave::GetCreatureDeck(CreatureDeckContextId context, const std::string& subId) {
  if (const DeckPtr deck = TryGetCreatureDeck(context, subId)) {
    EventDelegate::FireGetCreatureDeckDone();
    return deck;
  }
  const DeckPtr deck = HasOneDeckForAll()
                           ? CreatureDeckFactory::CreateDeck(CreatureDeckContextId::PVP, MainDeck())
                           : CreatureDeckFactory::CreateDeck(context, subId);
  AddCreatureDeck(deck);
  SendDecks(GetAllDecks()).WhenDone(&EventDelegate::FireGetCreatureDeckDone);
  return deck;
}

void PlayerSave::SwapCreature(const Creature& swapOut, const Creature& swapIn, CreatureDeckContextId context,
                              const std::string& subId) {
  const DeckPtr deck = GetCreatureDeck(context, subId);
  if (!IsCreatureInDeck(swapIn, *deck)) deck->SwapCreature(swapIn.CreatureDataId, swapOut.CreatureDataId);
}

void PlayerSave::UpdateDeckOnServer() const { SendDecks(GetAllDecks()).Forget(); }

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
