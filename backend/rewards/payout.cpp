#include "backend/rewards/payout.h"

#include "backend/framework/rules.h"
#include "backend/player/battle_pass_season.h"
#include "backend/player/collectibles.h"
#include "backend/player/creatures.h"
#include "backend/player/resources.h"
#include "backend/rewards/missed_rewards.h"
#include "backend/tracking/resource_report.h"
#include "commands/rewards/reward_parameters.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/single_rewards.h"

namespace Backend {

using namespace Zal;
using OrvexNet::GameServerMap;

namespace {

// How the client calls a reward of a resource. Any that has no kind of its own counts as a currency.
const char* TypeOfReward(const ResourceTypeData& resource) {
  const std::type_info& type = typeid(resource);
  if (type == typeid(CreatureDNAResource)) return RewardParameters::REWARD_DNA;
  if (type == typeid(GenericDNAResourceData)) return RewardParameters::REWARD_GENERIC_DNA;
  if (type == typeid(IOTTicketResource)) return RewardParameters::REWARD_IOT_TICKET;
  if (type == typeid(PheromoneResourceData)) return RewardParameters::REWARD_PHEROMONE;
  if (type == typeid(CaringResourceData)) return RewardParameters::REWARD_CARING;
  if (type == typeid(AEPResourceData)) return RewardParameters::REWARD_AEP;
  if (type == typeid(AEPResetTokenResourceData)) return RewardParameters::REWARD_AEP_RESET_TOKEN;
  return RewardParameters::REWARD_CURRENCY;
}

void AddUnlessEmpty(GameServerMap& map, const char* key, const std::string& text) {
  if (!text.empty()) map[key] = text;
}

}  // namespace

void Payout::Take(int32_t typeId, int64_t amount, const char* refusal) {
  int64_t& held = _player.Get<Resources>().Amounts[typeId];
  if (amount < 0 || held < amount) throw Refused(refusal);
  held -= amount;
  _told.insert(typeId);
  _player.Did(ResourceSpent{typeId, amount});
}

void Payout::Give(const Ptr<RewardData>& reward, int64_t times) {
  if (!reward) throw Refused(CommandResults::FAILED);
  const Rules rules(_player);
  for (const Drawn& drawn : Draw(reward, times, _player.World.Random, &Ways)) {
    if (const Descriptor paid = Pay(drawn)) _rewards.push_back(paid);
  }
}

void Payout::Give(const IRewardItem& item) {
  const Rules rules(_player);
  Give(item.GetReward(), DrawAmount(item.GetQuantity().Get(), _player.World.Random));
}

void Payout::Give(const ResourceTypeData& resource, int64_t amount) {
  const Rules rules(_player);
  if (const Descriptor paid = PayResource(resource, amount)) _rewards.push_back(paid);
}

void Payout::GiveDna(const CreatureStaticData& species, int64_t amount) {
  const auto dna = New<RewardDnaData>();
  dna->CreatureResource = species.DnaResourceData;
  if (amount > 0) Give(dna, amount);
}

void Payout::Tell(RewardAnswer& answer) const {
  answer.Rewards = _rewards;
  answer.ModifiedResources = Totals();
  answer.MissedRewardId = KeepUntilSeen(_player, *this);
}

std::vector<TypeAmount> Payout::Totals() const {
  std::vector<TypeAmount> totals;
  for (const int32_t typeId : _told) {
    const auto given = _given.find(typeId);
    totals.emplace_back();
    totals.back().ResourceType = typeId;
    totals.back().ResourceAmount =
        _player.Get<Resources>().Of(typeId) - (given == _given.end() ? 0 : given->second);
  }
  return totals;
}

Payout::Descriptor Payout::Pay(const Drawn& drawn) {
  const auto single = drawn.Reward.As<SingleReward>();
  if (!single) return PayIncubator(drawn);
  const auto given = Ptr<Record>(ResolveLink(single->GetGiven(), MissingLink::Warns));
  if (!given) return nullptr;
  if (const auto resource = given.As<ResourceTypeData>()) return PayResource(*resource, drawn.Amount);
  if (const auto collectible = given.As<CollectibleTypeData>()) return PayCollectible(*collectible);
  if (const auto incubator = single.As<RewardBattleIncubatorData>()) {
    _player.Did(BattleIncubatorWon{incubator});
    auto map = New<GameServerMap>(
        GameServerMap{{RewardParameters::REWARD_TYPE, RewardParameters::REWARD_BATTLE_INCUBATOR},
                      {RewardParameters::REWARD_INCUBATOR_DATA, incubator->IncubatorResource.Guid},
                      {RewardParameters::REWARD_INCUBATING_TIME, int64_t(incubator->IncubatingTime)}});
    AddUnlessEmpty(*map, RewardParameters::REWARD_INCUBATOR_ASSET, incubator->IncubatorIcon.Guid);
    return map;
  }
  const int64_t points = BattlePassConfig::PointsWithPerk(drawn.Amount);
  if (const std::string season = SeasonThatGainsPoints(_player); !season.empty()) {
    _player.Did(PassExperienceGained{points, season});
    ResourceReport::NotePassPoints(_player, points);
  }
  return New<GameServerMap>(
      GameServerMap{{RewardParameters::REWARD_TYPE, RewardParameters::REWARD_BATTLE_PASS_XP},
                    {RewardParameters::AMOUNT, points}});
}

void Payout::TakeDarts(int64_t common, int64_t premium) {
  if (common > 0) Take(SorvelResourceType::Dart, common);
  if (premium > 0) Take(SorvelResourceType::PremiumDart, premium);
}

void Payout::Take(const std::vector<Ptr<ResourceCost>>& price, const char* refusal) {
  const Rules rules(_player);
  for (const Ptr<ResourceCost>& part : price) {
    const auto resource = part ? part->GetResourceTypeData() : nullptr;
    if (!resource) throw Refused(CommandResults::FAILED);
    Take(resource->TypeId, part->GetValue(0), refusal);
  }
}

int64_t Payout::Add(const ResourceTypeData& resource, int64_t amount) {
  const Rules rules(_player);
  _told.insert(resource.TypeId);
  return Hold(resource, amount);
}

// The client adds the amount by the same limits.
Payout::Descriptor Payout::PayResource(const ResourceTypeData& resource, int64_t amount) {
  if (const auto most = MostOf ? MostOf(resource.TypeId) : std::nullopt) {
    amount = std::min(amount, *most - _given[resource.TypeId]);
    if (amount <= 0) return nullptr;
  }
  _given[resource.TypeId] += Hold(resource, amount);
  return New<GameServerMap>(GameServerMap{{RewardParameters::REWARD_TYPE, TypeOfReward(resource)},
                                          {RewardParameters::RESOURCE_TYPE, resource.TypeId},
                                          {RewardParameters::RESOURCE_AMOUNT, amount}});
}

bool Payout::MayFillInventory(const ResourceTypeData& resource) const {
  const bool needsRealMoney = dynamic_cast<const AEPResetTokenResourceData*>(&resource) ||
                              dynamic_cast<const GenericDNAResourceData*>(&resource);
  return needsRealMoney ? _kind == PayoutKind::RealMoneyPurchase : _kind != PayoutKind::Play;
}

int64_t Payout::Hold(const ResourceTypeData& resource, int64_t amount) {
  const bool isPurchase = MayFillInventory(resource);
  const auto* const dna = dynamic_cast<const CreatureDNAResource*>(&resource);
  if (dna) Discover(*dna);
  int64_t& held = _player.Get<Resources>().Amounts[resource.TypeId];
  const int64_t total = dna ? std::min(held + amount, dna->GetLimitAmount(isPurchase))
                            : resource.GetCappedAmount(amount, isPurchase);
  const int64_t added = total - held;
  held = total;
  _player.Did(ResourceGained{resource.TypeId, amount, amount - added, Context});
  ResourceReport::NoteOverflow(_player, resource.TypeId, amount - added);
  return added;
}

void Payout::Discover(const CreatureDNAResource& dna) {
  const std::string& species = dna.CreatureData.Guid;
  if (_player.Get<Creatures>().Discover(species)) _player.Did(CreatureDiscovered{species});
}

// Who has it already gets what its record gives instead, if anything.
Payout::Descriptor Payout::PayCollectible(const CollectibleTypeData& collectible) {
  Collectibles& collectibles = _player.Get<Collectibles>();
  if (collectibles.Has(collectible.Id)) {
    if (collectible.AlternateReward) Give(*collectible.AlternateReward);
    return nullptr;
  }
  collectibles.Add(collectible.Id);
  _player.Did(CollectibleReceived{collectible.Id});
  return New<GameServerMap>(
      GameServerMap{{RewardParameters::REWARD_TYPE, RewardParameters::REWARD_COLLECTIBLE},
                    {CollectibleParameters::COLLECTIBLE_TYPE, collectible.Type},
                    {CollectibleParameters::COLLECTIBLE_ID, collectible.Id}});
}

Payout::Descriptor Payout::PayIncubator(const Drawn& incubator) {
  _player.Did(IncubatorOpened{Incubators});
  OrvexNet::SessionList contents;
  for (const Drawn& drawn : incubator.Contents) {
    if (const Descriptor paid = Pay(drawn)) contents.emplace_back(paid);
  }
  auto map =
      New<GameServerMap>(GameServerMap{{RewardParameters::REWARD_TYPE, RewardParameters::RewardIncubator},
                                       {RewardParameters::REWARD_ARRAY, std::move(contents)}});
  AddUnlessEmpty(*map, RewardParameters::RewardId,
                 DataManager::Instance().Data.RewardData.GuidOf(*incubator.Reward));
  if (const auto looks = incubator.Reward.As<RewardIncubatorV2Data>()) {
    AddUnlessEmpty(*map, RewardParameters::IncubatorImg, looks->ImageName);
    AddUnlessEmpty(*map, RewardParameters::IncubatorModel, looks->Model.Guid);
    AddUnlessEmpty(*map, RewardParameters::CustomVisual, looks->CustomVisual.Guid);
  }
  return map;
}

}  // namespace Backend
