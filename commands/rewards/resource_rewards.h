// Rewards that are an amount of one resource. The resource's record is none when the game doesn't know the
// resource.
#pragma once
#include "commands/rewards/reward.h"
#include "data/records/forward.h"

namespace Zal {

class ResourceReward : public Reward {
 public:
  int32_t ResourceType = 0;  // the backend's id

  void Read(const GameServerMap& networkObject) override;
  virtual Ptr<ResourceTypeData> GetResource() const = 0;

 protected:
  void Set(const char* rewardType, int32_t resourceType, int64_t amount);
  virtual void FindResource() = 0;
  virtual void SetAmount(int64_t amount) = 0;
  // Empty for a resource that the game doesn't know.
  std::string NameOfResource() const;
  std::string IconOfResource() const;
};

class RewardCurrency : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_CURRENCY; }
  RewardCurrency() = default;
  RewardCurrency(int32_t resourceType, int64_t amount) { Set(Get_Type(), resourceType, amount); }

  int64_t ResourceAmount = 0;
  Ptr<CurrencyResourceData> CurrencyResource;

  // Throws InvalidOperation for another currency.
  void AddResource(const RewardCurrency& other);

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return ResourceAmount; }
  std::string GetDescriptiveRewardName() const override { return NameOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { ResourceAmount = amount; }
};

class RewardDna : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_DNA; }

  int64_t DnaAmount = 0;
  Ptr<CreatureDNAResource> CreatureDnaResource;

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return DnaAmount; }
  std::vector<Ptr<Creature>> GetDiscoveredCreatures() const override;

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { DnaAmount = amount; }
};

class RewardGenericDNA : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_GENERIC_DNA; }

  int64_t ResourceAmount = 0;
  Ptr<GenericDNAResourceData> GenericDnaResource;

  // Throws InvalidOperation for DNA of another rarity.
  void AddResource(const RewardGenericDNA& other);

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return ResourceAmount; }
  std::string GetDescriptiveRewardName() const override { return NameOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { ResourceAmount = amount; }
};

class RewardIOTTicket : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_IOT_TICKET; }

  int64_t ResourceAmount = 0;
  Ptr<IOTTicketResource> IotTicketResource;

  // Throws InvalidOperation for another kind of ticket.
  void AddResource(const RewardIOTTicket& other);

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return ResourceAmount; }
  std::string GetDescriptiveRewardName() const override { return NameOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { ResourceAmount = amount; }
};

class RewardPheromone : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_PHEROMONE; }
  RewardPheromone() = default;
  RewardPheromone(int32_t resourceType, int64_t amount) { Set(Get_Type(), resourceType, amount); }

  int64_t PheromoneAmount = 0;
  Ptr<PheromoneResourceData> PheromoneResource;

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return PheromoneAmount; }
  std::string GetDescriptiveRewardName() const override { return NameOfResource(); }
  std::string GetCardIconCdnPath() const override { return IconOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { PheromoneAmount = amount; }
};

class RewardCaring : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_CARING; }
  RewardCaring() = default;
  RewardCaring(int32_t resourceType, int64_t amount) { Set(Get_Type(), resourceType, amount); }

  int64_t CaringAmount = 0;
  Ptr<CaringResourceData> CaringResource;

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return CaringAmount; }
  std::string GetDescriptiveRewardName() const override { return NameOfResource(); }
  std::string GetCardIconCdnPath() const override { return IconOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { CaringAmount = amount; }
};

// Points that boost one attribute of a creature.
class RewardAEP : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_AEP; }
  RewardAEP() = default;
  RewardAEP(int32_t resourceType, int64_t amount) { Set(Get_Type(), resourceType, amount); }

  int64_t AEPAmount = 0;
  Ptr<AEPResourceData> AEPResource;

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return AEPAmount; }
  std::string GetCardIconCdnPath() const override { return IconOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { AEPAmount = amount; }
};

class RewardAEPResetToken : public ResourceReward {
 public:
  static constexpr const char* Get_Type() { return RewardParameters::REWARD_AEP_RESET_TOKEN; }
  RewardAEPResetToken() = default;
  RewardAEPResetToken(int32_t resourceType, int64_t amount) { Set(Get_Type(), resourceType, amount); }

  int64_t TokenAmount = 0;
  Ptr<AEPResetTokenResourceData> AEPResetTokenResource;

  Ptr<ResourceTypeData> GetResource() const override;
  int64_t GetRewardAmount() const override { return TokenAmount; }
  std::string GetCardIconCdnPath() const override { return IconOfResource(); }

 private:
  void FindResource() override;
  void SetAmount(int64_t amount) override { TokenAmount = amount; }
};

}  // namespace Zal
