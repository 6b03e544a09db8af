/*
 * Turns the authored description of a trial isle battle into the enemies and the lose count that a
 * battle uses. The Describe methods bind short stored keys to fields. GetTeam builds the enemies
 * from those fields, with the boosts of an enemy's own scaling or else of the team's, and IsValid
 * checks a team built the same way. Levels are kept apart from this: GetOpponentCreatureLevel
 * works them out from a level that its caller passes in.
 */
#include "data/records/map/isle_battle_data.h"

#include <algorithm>

#include "base/values/numbers.h"
#include "core/logging/log_wrapper.h"
#include "data/records/creatures/creature_max_level_config.h"

namespace Zal {

void OpponentScalingData::Describe(Fields& fields) {
  fields("atkaep", AttackAeps);
  fields("hpaep", HealthAeps);
  fields("spdaep", SpeedAeps);
  fields("milvl", MilestoneLevel);
  fields("prlvl", PrestigeLevel);
  fields("scale", ScaleRelative);
  fields("levelset", CreatureLevelSet);
  fields("leveloffset", CreatureLevelOffset);
}

void IsleEnemyBattleData::Describe(Fields& fields) {
  fields("c", Creature);
  fields("os", OpponentScaling);
}

void IsleBattleData::IsleBattleCreature::Describe(Fields& fields) {
  fields("ovsc", OverrideScalingData);
  // This override replaces the base's Describe, so the base's fields have to be added by hand.
  PVEBattleCreature::Describe(fields);
}

void IsleBattleData::Describe(Fields& fields) {
  fields("ailvl", AiName);
  fields("plalcr", PlayerAllowedCreature);
  fields("enteda", EnemyTeamData);
  fields("osda", OpponentScalingData);
  fields("csc", NbOfCreaturesUsedInScalingCalculation);
  fields("plcrli", PlayerCreatureLimit);
  fields("wincon", WinCondition);
  fields("losecon", LoseCondition);
  fields("pveps", PlayerSlots);
  fields("ad", ArenaData);
}

int32_t OpponentScalingData::GetOpponentCreatureLevel(int32_t scalingLevel) const {
  // With an offset of -15, a scaling level of 20 gives 5, while 12 gives -3 and is raised to 1
  // below. A fixed level ignores scalingLevel but is held to the same bounds.
  const int32_t level =
      ScaleRelative ? Orvex::AddWrapping(scalingLevel, CreatureLevelOffset) : CreatureLevelSet;
  return level < 1 ? 1 : std::min(level, CreatureMaxLevelConfig::GetMaxLevel(nullptr));
}

std::vector<Ptr<IBattleCreatureData>> IsleBattleData::GetTeam() const {
  // Inside this struct the plain name means the field, so the type needs its namespace.
  const Ptr<Zal::OpponentScalingData> teamScaling = OpponentScalingData.GetNoWarning();
  std::vector<Ptr<IBattleCreatureData>> team;
  for (const Ptr<IsleEnemyBattleData>& enemy : EnemyTeamData) {
    // Counts accepted enemies, so a skipped entry takes no place in the team.
    if (team.size() == MAX_SIZE) break;
    if (!enemy || !enemy->Creature.GetNoWarning()) continue;
    const Ptr<IsleBattleCreature> creature = New<IsleBattleCreature>();
    creature->CreatureStaticData = enemy->Creature;
    creature->OverrideScalingData = enemy->OpponentScaling.GetNoWarning();
    if (const auto& scaling = creature->OverrideScalingData ? creature->OverrideScalingData : teamScaling) {
      creature->AepAttackTier = scaling->AttackAeps;
      creature->AepHealthTier = scaling->HealthAeps;
      creature->AepSpeedTier = scaling->SpeedAeps;
    } else {
      LogWrapper::LogError("IsleBattleData: an enemy has no scaling, and fights without boosts.");
    }
    team.push_back(creature);
  }
  return team;
}

int32_t IsleBattleData::GetBattleLoseCount() const {
  const auto losses = static_cast<int32_t>(LoseCondition);
  // With a condition of Three and a limit of 2, the answer is 2: a third loss could not happen.
  if (PlayerCreatureLimit >= losses) return losses;
  LogWrapper::LogWarning(
      "Warning, player team limit is smaller than lose count, will use player team limit.");
  return PlayerCreatureLimit;
}

bool IsleBattleData::IsValid(const std::string& errorPrefix) const {
  bool isValid = true;
  // Notes the failure without returning, so that one call can log several bad creatures.
  const auto report = [&](const char* problem) {
    LogWrapper::LogError(errorPrefix + problem);
    isValid = false;
  };
  const auto team = GetTeam();
  if (team.empty()) report(" IsleOfTrialsBattleData: Team list is empty.");
  for (const auto& creature : team) {
    if (!creature->IsValid(errorPrefix)) report(" IsleOfTrialsBattleData: Team Creature is invalid.");
  }
  return isValid;
}

}  // namespace Zal
