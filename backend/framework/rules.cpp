#include "backend/framework/rules.h"

#include <algorithm>

#include "backend/player/campaign.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/drone.h"
#include "backend/player/ftue.h"
#include "backend/player/membership.h"
#include "backend/player/release_dates.h"
#include "backend/player/resources.h"
#include "backend/player/sanctuaries.h"
#include "backend/player/status.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/tutorials/tutorial_step.h"
#include "features/constraints/constraints.h"

namespace Backend {

Rules::Rules(World& world) : Rules(world, nullptr, world.Data.Present()) {}
Rules::Rules(World& world, int64_t dataOf) : Rules(world, nullptr, world.Data.Of(dataOf)) {}
Rules::Rules(Account& player) : Rules(player.World, &player, player.World.Data.Of(player.Id)) {}
Rules::Rules(World& world, Account* player, std::shared_ptr<DataSet> data)
    : _world(world),
      _player(player),
      _set(std::move(data)),
      _data(_set->Assets, *this, &_set->Records()),
      _costs([this](const Zal::CreatureStaticData& species) { return CostReductionOf(species); }) {}

int32_t Rules::PlayerLevel() const { return _player ? _player->Get<Status>().Level : 1; }
bool Rules::HasActiveSubscription() const { return _player && IsMember(*_player); }
int64_t Rules::ResourceAmount(int32_t typeId) const {
  return _player ? _player->Get<Resources>().Of(typeId) : 0;
}
bool Rules::OwnsCollectible(const std::string& guid) const {
  return _player && _player->Get<Collectibles>().Has(guid);
}
bool Rules::OwnsCreature(const std::string& speciesGuid) const {
  return _player && _player->Get<Creatures>().Find(speciesGuid);
}
bool Rules::AreReleaseDatesSwitchedOff() const { return _player && ReleaseDates::AreOffFor(*_player); }
Engine::Ptr<Zal::ICreature> Rules::FindCreature(const Zal::CreatureStaticData& species) const {
  if (!_player) return nullptr;
  const std::string guid = _set->Records().Data.CreatureStaticData.GuidOf(species);
  const Creatures& creatures = _player->Get<Creatures>();
  const Engine::Ptr<Zal::Creature> owned = creatures.Find(guid);
  return owned ? owned : creatures.FindDiscovered(guid);
}
bool Rules::IsInSanctuary(const std::string& speciesGuid) const {
  return _player && _player->Get<CreaturesAway>().Has(speciesGuid);
}

Engine::Ptr<Zal::ICreature> Rules::NewCreature(const std::string& speciesGuid, int32_t level) const {
  const auto creature = Engine::New<Zal::Creature>();
  creature->CreatureDataId = speciesGuid;
  creature->Level = level;
  creature->Initialize();
  return creature->Data ? creature : nullptr;
}

Engine::Ptr<Zal::IConstraint> Rules::MakeConstraint(const Engine::Ptr<Zal::ConstraintBaseData>& data) const {
  return Zal::ConstraintHelper::MakeConstraint(data);
}

bool Rules::IsTutorialComplete() const { return _player && _player->Get<Ftue>().IsComplete; }
int32_t Rules::FinishedDroneGames() const {
  return _player ? static_cast<int32_t>(_player->Get<DroneGames>().Finished) : 0;
}
std::string Rules::DroneModeGuid() const {
  const std::string guid = _player ? _player->Get<Ftue>().FtueDataGuid : "";
  const auto tutorial = Zal::DataLink<Zal::FTUEData>(guid).GetNoWarning();
  return tutorial ? tutorial->DroneConfigMode.Guid : "";
}
int32_t Rules::UnlockedRewardArena() const {
  return _player ? _player->Get<Status>().UnlockedRewardArena : 0;
}
bool Rules::IsChapterCleared(const std::string& chapterGuid) const {
  return _player && std::ranges::count(_player->Get<Campaign>().ClearedChapters, chapterGuid) > 0;
}
int64_t Rules::SpecialOfferPurchases(const std::string& trackingId) const {
  return _player ? _player->Get<Status>().GetPurchasesForSpecialOffer(trackingId) : 0;
}

// --- Discounts

Engine::Ptr<Zal::CreatureCostReductionObject> Rules::CostReductionOf(
    const Zal::CreatureStaticData& species) const {
  if (!IsTutorialComplete()) return nullptr;
  if (!_costReduction) _costReduction = RunningCostReduction(_world);
  return *_costReduction ? (*_costReduction)->GetCostReductionByCreature(species) : nullptr;
}
int32_t Rules::EvolveDnaDiscount(const Zal::CreatureStaticData& species) const {
  const auto reduction = CostReductionOf(species);
  return reduction ? reduction->EvolutionDnaCostReductionPercentage : 0;
}

}  // namespace Backend
