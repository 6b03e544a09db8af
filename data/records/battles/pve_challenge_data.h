// A challenge on the map: a short series of battles against the computer, with a reward for each step, a
// limited number of losses and paid continues.
#pragma once
#include "data/records/battles/geoloc_arena_interface.h"
#include "data/records/battles/pve_battle_data.h"
#include "data/records/resources/resource_cost.h"
#include "data/records/resources/reward_data.h"

namespace Zal {

struct IDescriptionData;
struct IPveDifficulty;
struct IPVEChallengeStepData;

enum class PveDifficultyKind { Friendly, Beginner, Experienced, Advanced, Expert, Master, Leader, None };
EnumerationNames NamesOf(PveDifficultyKind);
// How many steps a challenge has, and how many of them are milestones.
enum class ChallengeSize {
  OneStep,
  ThreeStepsOneMilestone,
  ThreeStepsTwoMilestones,
  FiveSteps,
  SixSteps,
  SevenSteps,
  TenSteps
};
EnumerationNames NamesOf(ChallengeSize);
enum class ChallengeType { Common, Rare, Epic };
EnumerationNames NamesOf(ChallengeType);

// What authored challenges and those of live events answer.
struct IPveChallengeData {
  virtual ~IPveChallengeData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::string GetName() const = 0;
  virtual std::string GetDescription() const = 0;
  virtual Ptr<IPveDifficulty> GetDifficulty() const = 0;
  virtual ChallengeSize GetSize() const = 0;
  virtual ChallengeType GetChallengeType() const = 0;
  virtual int32_t GetNumberOfLosses() const = 0;
  virtual Ptr<IGeolocArenaData> GetArena() const = 0;
  virtual std::vector<Ptr<IDescriptionData>> GetDescriptions() const = 0;
  virtual std::vector<Ptr<IPVEChallengeStepData>> GetSteps() const = 0;
  virtual Ptr<IResourceCost> GetEntryCost() const = 0;
  virtual std::vector<Ptr<IResourceCost>> GetContinueCosts() const = 0;

  bool MustPayToEnter() const { return bool(GetEntryCost()); }
  // The last price repeats. None when there are no prices.
  Ptr<IResourceCost> GetContinueCost(int32_t continueAmount) const;
  // The battle of the step that the player has reached with so many wins; the last one for more. None without steps.
  Ptr<IPveBattleData> GetBattleAfter(int64_t wins) const;
  // The last reward of the last step, or none.
  Ptr<RewardData> GetFinalRewardData() const;
};

struct IPveDifficulty {
  virtual ~IPveDifficulty() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual PveDifficultyKind GetDifficulty() const = 0;
  virtual std::optional<AssetIdentifier> GetIconAssetId() const = 0;
};

struct IDescriptionData {
  virtual ~IDescriptionData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::optional<AssetIdentifier> GetIconAssetId() const = 0;
  virtual std::string GetTitle() const = 0;
  virtual std::string GetDescription() const = 0;
};

struct IPVEChallengeStepData {
  virtual ~IPVEChallengeStepData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual std::vector<Ptr<RewardData>> GetStepRewards() const = 0;
  virtual Ptr<IPveBattleData> GetBattleData() const = 0;
};

struct PveDifficulty : Record, IPveDifficulty {
  using DifficultyEnum = PveDifficultyKind;

  DifficultyEnum Difficulty = DifficultyEnum::Friendly;
  ImageLink Icon;

  bool IsValid(const std::string& errorPrefix) const override;
  DifficultyEnum GetDifficulty() const override { return Difficulty; }
  std::optional<AssetIdentifier> GetIconAssetId() const override { return Icon.GetNoWarning(); }

  void Describe(Fields& fields) override;
};

struct DescriptionData : Record, IDescriptionData {
  ImageLink Icon;
  std::string Title = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";

  bool IsValid(const std::string& errorPrefix) const override;
  std::optional<AssetIdentifier> GetIconAssetId() const override { return Icon.GetNoWarning(); }
  std::string GetTitle() const override { return Title; }
  std::string GetDescription() const override { return Description; }

  void Describe(Fields& fields) override;
};

struct PVEChallengeStepData : Record, IPVEChallengeStepData {
  std::vector<DataLink<RewardData>> StepRewards;
  Ptr<PVEBattleData> BattleData = New<PVEBattleData>();

  bool IsValid(const std::string& errorPrefix) const override;
  std::vector<Ptr<RewardData>> GetStepRewards() const override;
  Ptr<IPveBattleData> GetBattleData() const override { return BattleData; }

  void Describe(Fields& fields) override;
};

struct PVEChallengeData : Record, IPveChallengeData {
  static constexpr std::string_view DATABASE_KEY = "DB_PVE_CHALLENGES";
  using ChallengeSize = Zal::ChallengeSize;
  using ChallengeType = Zal::ChallengeType;

  std::string Name = "IDS_PLACEHOLDER";
  std::string Description = "IDS_PLACEHOLDER";  // of the opponent's team
  Ptr<PveDifficulty> Difficulty = New<PveDifficulty>();
  ChallengeSize Size = ChallengeSize::ThreeStepsOneMilestone;
  ChallengeType Type = ChallengeType::Common;
  int32_t NumberOfLosses = 3;
  DataLink<GeolocArenaData> Arena;  // in place of the usual one
  std::vector<Ptr<DescriptionData>> Descriptions;
  std::vector<Ptr<PVEChallengeStepData>> Steps;
  Ptr<ResourceCost> EntryCost;                   // none is free
  std::vector<Ptr<ResourceCost>> ContinueCosts;  // of the first continue, the second and so on

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetName() const override { return Name; }
  std::string GetDescription() const override { return Description; }
  Ptr<IPveDifficulty> GetDifficulty() const override { return Difficulty; }
  ChallengeSize GetSize() const override { return Size; }
  ChallengeType GetChallengeType() const override { return Type; }
  int32_t GetNumberOfLosses() const override { return NumberOfLosses; }
  Ptr<IGeolocArenaData> GetArena() const override;
  std::vector<Ptr<IDescriptionData>> GetDescriptions() const override {
    return {Descriptions.begin(), Descriptions.end()};
  }
  std::vector<Ptr<IPVEChallengeStepData>> GetSteps() const override { return {Steps.begin(), Steps.end()}; }
  Ptr<IResourceCost> GetEntryCost() const override { return EntryCost; }
  std::vector<Ptr<IResourceCost>> GetContinueCosts() const override {
    return {ContinueCosts.begin(), ContinueCosts.end()};
  }

  void Describe(Fields& fields) override;
};
using PVEChallengeDataWrapper = AuthoredObjectWrapper<PVEChallengeData>;

}  // namespace Zal
