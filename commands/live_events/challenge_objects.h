// Challenges against the computer that live events bring to the map.
#pragma once
#include "commands/live_events/constraint_objects.h"
#include "data/records/battles/pve_challenge_data.h"
#include "data/records/store/cost_object.h"

namespace Zal {

// --- Battles

struct PveBattleCreatureObject : Orvex::GlimraObject, IBattleCreatureData {
  // The link keeps the GUID, so GetCreatureStaticDataGuid can answer without looking up the
  // record.
  DataLink<Zal::CreatureStaticData> CreatureStaticData;
  int32_t Level = 1;
  int32_t AepAttackTier = 0;
  int32_t AepHealthTier = 0;
  int32_t AepSpeedTier = 0;

  // Makes no demands on the values. Whether a creature is there at all is for PveBattleObject to
  // check.
  bool IsValid(const std::string&) const override { return true; }
  Ptr<Zal::CreatureStaticData> GetCreatureStaticData() const override { return CreatureStaticData.Get(); }
  std::string GetCreatureStaticDataGuid() const override { return CreatureStaticData.Guid; }
  int32_t GetLevel() const override { return Level; }
  int32_t GetAepHealthTier() const override { return AepHealthTier; }
  int32_t GetAepAttackTier() const override { return AepAttackTier; }
  int32_t GetAepSpeedTier() const override { return AepSpeedTier; }
  // These opponents carry no health from earlier battles, so callers must expect null.
  Ptr<Zal::CreatureHpState> GetCreatureHpState() const override { return nullptr; }
  void Describe(Fields& fields) override;
};

struct TeamSelectSlotObject : Orvex::GlimraObject, ITeamSelectSlotData {
  bool EmptySlotObject = false;  // asks for nothing, but keeps its place
  // Null when the slot forces no creature, which IsValid accepts.
  Ptr<PveBattleCreatureObject> ForcedCreature;
  std::vector<Ptr<ConstraintObject>> Constraints;
  std::vector<Ptr<ConstraintObject>> Recommendations;

  // Converted anew at each call, so callers do better to keep the result than to ask in a loop. It
  // holds no null entries.
  std::vector<Ptr<IConstraint>> GetConstraints() const override { return Convert(Constraints); }
  std::vector<Ptr<IConstraint>> GetRecommendations() const override { return Convert(Recommendations); }
  // Not declared as an override: PveBattleObject calls it on the slots it holds by their own type.
  bool IsValid(const std::string& errorPrefix) const;
  void Describe(Fields& fields) override;

 private:
  // Static, since it needs nothing but the list it is given; both getters above go through it.
  static std::vector<Ptr<IConstraint>> Convert(const std::vector<Ptr<ConstraintObject>>& objects);
};

struct PveBattleObject : Orvex::GlimraObject, IPveBattleData {
  AIName AiName = AIName::Little_Timmy;
  bool SwapAllowed = true;
  // GetNumSwapCount hands out the -1 as it is, so callers must test for it before they compare or
  // count down.
  int32_t NumSwapAllowed = -1;  // no limit
  // A battle needs no tutorial. The getter therefore looks the link up without a warning, and null
  // is an ordinary answer.
  DataLink<TutorialBattleData> TutoBattleData;
  std::vector<Ptr<PveBattleCreatureObject>> Team;
  // Each side has its own count, so winning and losing can take different numbers of kills.
  KillCount WinCondition = KillCount::FOUR;
  KillCount LoseCondition = KillCount::FOUR;
  int32_t PlayerCreatureLimit = 1;
  // Null means that the battle has no such rules; GetModifiersData then returns null, too.
  Ptr<ClampingRulesObject> ModifiersData;
  std::vector<Ptr<TeamSelectSlotObject>> PlayerSlots;

  bool IsValid(const std::string& errorPrefix) const override;
  AIName GetAiName() const override { return AiName; }
  bool GetSwapAllowed() const override { return SwapAllowed; }
  int32_t GetNumSwapCount() const override { return NumSwapAllowed; }
  Ptr<TutorialBattleData> GetTutoBattleData() const override { return TutoBattleData.GetNoWarning(); }
  std::string GetTutoBattleDataGuid() const override { return TutoBattleData.Guid; }
  // A vector of one pointer type doesn't convert to a vector of another, so a new one is built
  // from the range. The caller may reorder or shorten it without touching Team, but its pointers
  // lead to the same creatures.
  std::vector<Ptr<IBattleCreatureData>> GetTeam() const override { return {Team.begin(), Team.end()}; }
  KillCount GetWinCondition() const override { return WinCondition; }
  KillCount GetLoseCondition() const override { return LoseCondition; }
  int32_t GetPlayerCreatureLimit() const override { return PlayerCreatureLimit; }
  Ptr<IClampingRulesData> GetModifiersData() const override { return ModifiersData; }
  // Null slots are handed on as they are; IsValid is what reports them.
  std::vector<Ptr<ITeamSelectSlotData>> GetPlayerSlots() const override {
    return {PlayerSlots.begin(), PlayerSlots.end()};
  }
  void Describe(Fields& fields) override;
};

// --- Challenges

struct PveChallengeStepObject : Orvex::GlimraObject, IPVEChallengeStepData {
  // Kept as links and looked up when GetStepRewards is called, so the reward records aren't part
  // of this object.
  std::vector<DataLink<RewardData>> StepRewards;
  // Required: IsValid rejects a step without it.
  Ptr<PveBattleObject> BattleObject;

  bool IsValid(const std::string& errorPrefix) const override;
  std::vector<Ptr<RewardData>> GetStepRewards() const override;
  Ptr<IPveBattleData> GetBattleData() const override { return BattleObject; }
  void Describe(Fields& fields) override;
};

struct PveChallengeDescriptionObject : Orvex::GlimraObject, IDescriptionData {
  ImageLink Icon;
  // These defaults are keys as well, so the getters have something to hand to the localisation
  // when no text was set.
  std::string Title = "IDS_PLACEHOLDER";  // localisation keys
  std::string Description = "IDS_PLACEHOLDER";

  bool IsValid(const std::string&) const override { return true; }
  // Without an icon the optional is empty, and no warning is given.
  std::optional<AssetIdentifier> GetIconAssetId() const override { return Icon.GetNoWarning(); }
  std::string GetTitle() const override { return Title; }
  std::string GetDescription() const override { return Description; }
  void Describe(Fields& fields) override;
};

struct PveDifficultyObject : Orvex::GlimraObject, IPveDifficulty {
  // Applies when nothing else has been set. The icon is a separate field and doesn't follow from
  // the kind.
  PveDifficultyKind Difficulty = PveDifficultyKind::Friendly;
  ImageLink Icon;

  bool IsValid(const std::string&) const override { return true; }
  PveDifficultyKind GetDifficulty() const override { return Difficulty; }
  std::optional<AssetIdentifier> GetIconAssetId() const override { return Icon.GetNoWarning(); }
  void Describe(Fields& fields) override;
};

// Looks different by day and by night, by the sun where the player is.
struct PveGeolocArenaObject : Orvex::GlimraObject, IGeolocArenaData {
  ImageLink ArenaIcon;
  std::string ArenaName;
  // Scene and localised name come in pairs. GetArenaSceneName and GetLocalizedArenaName choose by
  // the same rule, so by day both take the day's value and by night both take the night's.
  std::string ArenaSceneNameDay;
  std::string LocalizedArenaNameDay = "IDS_PLACEHOLDER";  // a localisation key
  std::string ArenaSceneNameNight;
  std::string LocalizedArenaNameNight = "IDS_PLACEHOLDER";
  // Doesn't depend on the time of day, and neither does ArenaName.
  std::string ArenaStaticSceneName;

  bool IsValid(const std::string&) const override { return true; }
  std::optional<AssetIdentifier> GetArenaIconAssetId() const override { return ArenaIcon.GetNoWarning(); }
  std::string GetArenaName() const override { return ArenaName; }
  std::string GetArenaSceneName() const override;
  std::string GetLocalizedArenaName() const override;
  std::string GetArenaStaticSceneName() const override { return ArenaStaticSceneName; }
  void Describe(Fields& fields) override;
};

struct PveChallengeObject : Orvex::GlimraObject, IPveChallengeData {
  // No getter here returns it, so it is read as a field.
  std::string Guid;
  std::string Name = "IDS_PLACEHOLDER";  // localisation keys
  std::string Description = "IDS_PLACEHOLDER";
  Ptr<PveDifficultyObject> Difficulty;
  // Must fit the number of Steps, as IsValid compares the two; whoever adds or removes a step has
  // to change the size as well.
  ChallengeSize Size = ChallengeSize::ThreeStepsOneMilestone;
  ChallengeType Type = ChallengeType::Common;
  int32_t NumberOfLosses = 3;
  // Null leaves the usual arena in place, so callers of GetArena must be ready for that.
  Ptr<PveGeolocArenaObject> Arena;  // in place of the usual one
  std::vector<Ptr<PveChallengeDescriptionObject>> Descriptions;
  std::vector<Ptr<PveChallengeStepObject>> Steps;
  // GetEntryCost returns null for a free challenge, so test it before asking for an amount.
  Ptr<ResourceCostObject> EntryCost;  // none is free
  // Unlike the entry cost, an entry here may not be null: IsValid rejects the challenge for it.
  // The list itself may be empty.
  std::vector<Ptr<ResourceCostObject>> ContinueCosts;

  bool IsValid(const std::string& errorPrefix) const override;
  std::string GetName() const override { return Name; }
  std::string GetDescription() const override { return Description; }
  Ptr<IPveDifficulty> GetDifficulty() const override { return Difficulty; }
  ChallengeSize GetSize() const override { return Size; }
  ChallengeType GetChallengeType() const override { return Type; }
  int32_t GetNumberOfLosses() const override { return NumberOfLosses; }
  Ptr<IGeolocArenaData> GetArena() const override { return Arena; }
  // Like the other lists handed out here, a new vector in the stored order, whose pointers lead to
  // the challenge's own parts.
  std::vector<Ptr<IDescriptionData>> GetDescriptions() const override {
    return {Descriptions.begin(), Descriptions.end()};
  }
  // Has as many entries as Steps, so an index into one is good for the other.
  std::vector<Ptr<IPVEChallengeStepData>> GetSteps() const override { return {Steps.begin(), Steps.end()}; }
  Ptr<IResourceCost> GetEntryCost() const override { return EntryCost; }
  std::vector<Ptr<IResourceCost>> GetContinueCosts() const override {
    return {ContinueCosts.begin(), ContinueCosts.end()};
  }
  void Describe(Fields& fields) override;
};

}  // namespace Zal
