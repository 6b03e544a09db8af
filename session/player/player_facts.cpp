#include "session/player/player_facts.h"

#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/creatures/player_experience.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/time/network_timer.h"

namespace Zal {

PlayerFacts::PlayerFacts(PlayerSave& save) : _save(save) {
  RunningGame::SetCurrent(this);
  EventDelegate::SetPlayerExperience(this);
}

PlayerFacts::~PlayerFacts() {
  if (&RunningGame::Current() == this) RunningGame::SetCurrent(nullptr);
  EventDelegate::SetPlayerExperience(nullptr);
}

int32_t PlayerFacts::PlayerLevel() const { return _save.PlayerStatus->Level; }
int64_t PlayerFacts::ResourceAmount(int32_t typeId) const {
  return ResourceManager::Instance().GetCurrencyAmount(typeId);
}
int64_t PlayerFacts::ServerTime() const { return NetworkTimer::GetServerTime(); }
int64_t PlayerFacts::HighestTrophies() const { return _save.PlayerStatus->HighestTrophies; }
int64_t PlayerFacts::CurrentTrophies() const { return _save.PlayerStatus->Trophies; }
int64_t PlayerFacts::SeasonalRank() const { return _save.PlayerStatus->CurrentPvPSeasonalRank; }
int32_t PlayerFacts::UnlockedRewardArena() const { return _save.PlayerStatus->UnlockedRewardArena; }
int32_t PlayerFacts::FinishedDroneGames() const { return static_cast<int32_t>(_save.NbDroneEnd); }
int64_t PlayerFacts::SpecialOfferPurchases(const std::string& trackingId) const {
  return _save.PlayerStatus->GetPurchasesForSpecialOffer(trackingId);
}

bool PlayerFacts::OwnsCollectible(const std::string& guid) const {
  return _save.CollectibleSave.IsCollectibleOwned(guid);
}
bool PlayerFacts::OwnsCreature(const std::string& speciesGuid) const {
  return _save.IsCreatureOwned(speciesGuid);
}

Engine::Ptr<ICreature> PlayerFacts::FindCreature(const CreatureStaticData& species) const {
  const Engine::Ptr<Creature> owned = _save.GetOwnedCreature(species);
  return owned ? owned : _save.GetDiscoveredCreature(species);
}

Engine::Ptr<ICreature> PlayerFacts::NewCreature(const std::string& speciesGuid, int32_t level) const {
  const auto creature = Engine::New<Creature>();
  creature->CreatureDataId = speciesGuid;
  creature->Level = level;
  creature->Initialize();
  return creature;
}

std::string PlayerFacts::ChosenSkin(const CreatureStaticData& species) const {
  const Engine::Ptr<Creature> creature = _save.GetOwnedCreature(species);
  return creature ? creature->SkinId : "";
}

bool PlayerFacts::IsInTeam(const std::string& speciesGuid) const {
  using enum CreatureDeckContextId;
  for (const CreatureDeckContextId context : {PVP, FRIENDLYBATTLE}) {
    const auto deck = _save.TryGetCreatureDeck(context);
    if (deck && deck->Contains(speciesGuid)) return true;
  }
  return false;
}

int32_t PlayerFacts::CreaturesInMainDeck() const {
  return static_cast<int32_t>(_save.GetCreaturesInDeck(CreatureDeckContextId::PVP).size());
}

int32_t& PlayerFacts::Level() { return _save.PlayerStatus->Level; }
int64_t& PlayerFacts::Experience() { return _save.PlayerStatus->Experience; }
int64_t& PlayerFacts::ExperienceToNextLevel() { return _save.PlayerStatus->ExperienceToNextLevel; }

int64_t PlayerFacts::ExperienceOnCurve(int32_t level) const {
  const auto curve = GetConfiguration<PlayerExperienceCurveDB>();
  const LevelEntryData* entry = curve ? curve->GetEntryAtLevel(level) : nullptr;
  return entry ? entry->ExperienceToNextLevel : 0;
}

}  // namespace Zal
