// A battle against the computer: its team, the rules, and what the player may bring.
#pragma once
#include "data/records/battles/ai_name.h"
#include "data/records/battles/clamping_rules_data.h"

namespace Zal {

// A creature of the computer's team, in authored battles and in live events.
struct IBattleCreatureData {
  virtual ~IBattleCreatureData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual Ptr<Zal::CreatureStaticData> GetCreatureStaticData() const = 0;
  virtual std::string GetCreatureStaticDataGuid() const = 0;
  virtual int32_t GetLevel() const = 0;
  virtual int32_t GetAepHealthTier() const = 0;
  virtual int32_t GetAepAttackTier() const = 0;
  virtual int32_t GetAepSpeedTier() const = 0;
  virtual Ptr<Zal::CreatureHpState> GetCreatureHpState() const = 0;

  // The creature that fights, a new one each time. When the game no longer has its species, there is none, or it has no
  // species.
  Ptr<ICreature> MakeCreature() const;
};

struct PVEBattleCreature : Record, IBattleCreatureData {
  DataLink<Zal::CreatureStaticData> CreatureStaticData;
  int32_t Level = 1;
  int32_t AepAttackTier = 0;
  int32_t AepHealthTier = 0;
  int32_t AepSpeedTier = 0;
  // Not part of the data. All creatures that are made from this entry share it.
  Ptr<Zal::CreatureHpState> CreatureHpState;

  PVEBattleCreature();
  // The creature that fights; none, and a message, for no entry.
  static Ptr<ICreature> CreateCreatureFromPVEBattleCreature(const Ptr<PVEBattleCreature>& entry);

  bool IsValid(const std::string& errorPrefix) const override;
  Ptr<Zal::CreatureStaticData> GetCreatureStaticData() const override { return CreatureStaticData.Get(); }
  std::string GetCreatureStaticDataGuid() const override { return CreatureStaticData.Guid; }
  int32_t GetLevel() const override { return Level; }
  int32_t GetAepHealthTier() const override { return AepHealthTier; }
  int32_t GetAepAttackTier() const override { return AepAttackTier; }
  int32_t GetAepSpeedTier() const override { return AepSpeedTier; }
  Ptr<Zal::CreatureHpState> GetCreatureHpState() const override { return CreatureHpState; }

  void Describe(Fields& fields) override;
};

// How many creatures a side must lose. At Zero it has lost at once.
enum class KillCount { Zero, One, Two, Three, FOUR };
EnumerationNames NamesOf(KillCount);

struct IPveBattleData {
  virtual ~IPveBattleData() = default;
  virtual bool IsValid(const std::string& errorPrefix) const = 0;
  virtual AIName GetAiName() const = 0;
  virtual bool GetSwapAllowed() const = 0;
  virtual int32_t GetNumSwapCount() const = 0;  // -1 has no limit
  virtual Ptr<TutorialBattleData> GetTutoBattleData() const = 0;
  virtual std::string GetTutoBattleDataGuid() const = 0;
  virtual std::vector<Ptr<IBattleCreatureData>> GetTeam() const = 0;
  virtual KillCount GetWinCondition() const = 0;
  virtual KillCount GetLoseCondition() const = 0;
  virtual int32_t GetPlayerCreatureLimit() const = 0;
  virtual Ptr<IClampingRulesData> GetModifiersData() const = 0;
  virtual std::vector<Ptr<ITeamSelectSlotData>> GetPlayerSlots() const = 0;

  bool HasRuleModifiers() const;
  // The conditions, but never more creatures than a side has.
  int32_t GetBattleWinCount() const;
  virtual int32_t GetBattleLoseCount() const;
};

// What one slot of the player's team holds or asks for.
struct TeamSelectSlotData : Record, ITeamSelectSlotData {
  Ptr<PVEBattleCreature> ForcedCreature;
  std::vector<Ptr<ConstraintBaseData>> Constraints;
  std::vector<Ptr<ConstraintBaseData>> Recommendations;

  std::vector<Ptr<IConstraint>> GetConstraints() const override { return ConvertConstraints(Constraints); }
  std::vector<Ptr<IConstraint>> GetRecommendations() const override {
    return ConvertConstraints(Recommendations);
  }

  void Describe(Fields& fields) override;

 private:
  static std::vector<Ptr<IConstraint>> ConvertConstraints(
      const std::vector<Ptr<ConstraintBaseData>>& records);
};

struct PVEBattleData : Record, IPveBattleData {
  using PVEBattleCreature = Zal::PVEBattleCreature;
  using KillCount = Zal::KillCount;

  AIName AiName = AIName::Little_Timmy;
  bool SwapAllowed = true;
  int32_t NumSwapsAllowed = -1;  // no limit
  DataLink<TutorialBattleData> TutoBattleData;
  std::vector<Ptr<PVEBattleCreature>> Team;
  KillCount WinCondition = KillCount::FOUR;
  KillCount LoseCondition = KillCount::FOUR;
  int32_t PlayerCreatureLimit = 1;
  Ptr<ClampingRulesData> ModifiersData;
  std::vector<Ptr<TeamSelectSlotData>> PlayerSlots;

  bool ContainsForcedCreature() const;
  bool HasRecommendations() const;

  bool IsValid(const std::string& errorPrefix) const override;
  AIName GetAiName() const override { return AiName; }
  bool GetSwapAllowed() const override { return SwapAllowed; }
  int32_t GetNumSwapCount() const override { return NumSwapsAllowed; }
  Ptr<TutorialBattleData> GetTutoBattleData() const override { return TutoBattleData.GetNoWarning(); }
  std::string GetTutoBattleDataGuid() const override { return TutoBattleData.Guid; }
  std::vector<Ptr<IBattleCreatureData>> GetTeam() const override { return {Team.begin(), Team.end()}; }
  KillCount GetWinCondition() const override { return WinCondition; }
  KillCount GetLoseCondition() const override { return LoseCondition; }
  int32_t GetPlayerCreatureLimit() const override { return PlayerCreatureLimit; }
  Ptr<IClampingRulesData> GetModifiersData() const override { return ModifiersData; }
  std::vector<Ptr<ITeamSelectSlotData>> GetPlayerSlots() const override {
    return {PlayerSlots.begin(), PlayerSlots.end()};
  }

  void Describe(Fields& fields) override;
};
using PVEBattleDataWrapper = AuthoredObjectWrapper<PVEBattleData>;

}  // namespace Zal
