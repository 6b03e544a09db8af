#include "commands/rewards/resource_rewards.h"

#include "base/values/numbers.h"
#include "commands/creatures/creature.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

namespace {
template <class Resource>
void Find(Ptr<Resource>& resource, int32_t typeId) {
  resource = DataManager::Instance().GetResource<Resource>(typeId);
}

template <class SomeReward>
void Add(SomeReward& reward, const SomeReward& other, const char* refusal) {
  if (reward.ResourceType != other.ResourceType) throw Engine::InvalidOperation(refusal);
  reward.ResourceAmount = Orvex::AddWrapping(reward.ResourceAmount, other.ResourceAmount);
}
}  // namespace

void ResourceReward::Read(const GameServerMap& networkObject) {
  Reward::Read(networkObject);
  if (networkObject.Read(RewardParameters::RESOURCE_TYPE, ResourceType)) FindResource();
  int64_t amount = 0;
  if (networkObject.Read(RewardParameters::RESOURCE_AMOUNT, amount)) SetAmount(amount);
}

void ResourceReward::Set(const char* rewardType, int32_t resourceType, int64_t amount) {
  RewardType = rewardType;
  ResourceType = resourceType;
  FindResource();
  SetAmount(amount);
}

std::string ResourceReward::NameOfResource() const {
  const auto resource = GetResource();
  return resource ? resource->GetResourceTypeAsString() : "";
}

std::string ResourceReward::IconOfResource() const {
  const auto resource = GetResource();
  return resource ? resource->GetRewardIconCdnPath() : "";
}

Ptr<ResourceTypeData> RewardCurrency::GetResource() const { return CurrencyResource; }
Ptr<ResourceTypeData> RewardDna::GetResource() const { return CreatureDnaResource; }
Ptr<ResourceTypeData> RewardGenericDNA::GetResource() const { return GenericDnaResource; }
Ptr<ResourceTypeData> RewardIOTTicket::GetResource() const { return IotTicketResource; }
Ptr<ResourceTypeData> RewardPheromone::GetResource() const { return PheromoneResource; }
Ptr<ResourceTypeData> RewardCaring::GetResource() const { return CaringResource; }
Ptr<ResourceTypeData> RewardAEP::GetResource() const { return AEPResource; }
Ptr<ResourceTypeData> RewardAEPResetToken::GetResource() const { return AEPResetTokenResource; }

void RewardCurrency::FindResource() { Find(CurrencyResource, ResourceType); }
void RewardDna::FindResource() { Find(CreatureDnaResource, ResourceType); }
void RewardGenericDNA::FindResource() { Find(GenericDnaResource, ResourceType); }
void RewardIOTTicket::FindResource() { Find(IotTicketResource, ResourceType); }
void RewardPheromone::FindResource() { Find(PheromoneResource, ResourceType); }
void RewardCaring::FindResource() { Find(CaringResource, ResourceType); }
void RewardAEP::FindResource() { Find(AEPResource, ResourceType); }
void RewardAEPResetToken::FindResource() { Find(AEPResetTokenResource, ResourceType); }

void RewardCurrency::AddResource(const RewardCurrency& other) {
  Add(*this, other, "RewardCurrency operator +: Resource Type are not compatible ");
}
void RewardGenericDNA::AddResource(const RewardGenericDNA& other) {
  Add(*this, other, "RewardGenericDNA operator +: Resource Type are not compatible ");
}
void RewardIOTTicket::AddResource(const RewardIOTTicket& other) {
  Add(*this, other, "RewardIOTTicket operator +: Resource Type are not compatible ");
}

std::vector<Ptr<Creature>> RewardDna::GetDiscoveredCreatures() const {
  const auto species = CreatureDnaResource ? CreatureDnaResource->CreatureData.GetNoWarning() : nullptr;
  if (!species || RunningGame::Current().FindCreature(*species)) return {};
  const auto creature = Engine::New<Creature>();
  creature->CreatureDataId = CreatureDnaResource->CreatureData.Guid;
  creature->Initialize();
  creature->IsNewlyUnlocked = true;
  return {creature};
}

}  // namespace Zal
