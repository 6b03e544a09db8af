#include "data/records/creatures/drone_rarity_data.h"

#include "data/framework/running_game.h"

namespace Zal {

void FamilyMovementData::Describe(Fields& fields) {
  fields("fam", Family);
  fields("speed", SpeedMultipliers);
}

void DronePlayerLevelData::Describe(Fields& fields) {
  fields("lvl", Level);
  fields("minDna", MinDna);
  fields("maxDna", MaxDna);
  fields("centreDna", CentreDna);
  fields("dnaCap", DnaCap);
}

void DroneRarityData::Describe(Fields& fields) {
  fields("cos", ChanceOfSuccess);
  fields("radius", CentreRadius);
  fields("targetColor", TargetColor);
  fields("fmd", FamilyMovementDataList);
  fields("dnaReqs", DnaRequirements);
  fields("dr", DartRequired);
  fields("dpld", PlayerLevelDataList);
}

const DronePlayerLevelData& DroneRarityData::GetEntry(int32_t level) const {
  static const DronePlayerLevelData NONE;
  if (level < 1 || PlayerLevelDataList.empty()) return NONE;
  return PlayerLevelDataList[std::min(static_cast<size_t>(level), PlayerLevelDataList.size()) - 1];
}

int32_t DroneRarityData::MinDna() const { return GetMinDnaForLevel(RunningGame::Current().PlayerLevel()); }
int32_t DroneRarityData::MaxDna() const { return GetMaxDnaForLevel(RunningGame::Current().PlayerLevel()); }
int32_t DroneRarityData::DnaCap() const { return GetDnaCapForLevel(RunningGame::Current().PlayerLevel()); }
int32_t DroneRarityData::CentreDna() const {
  return GetDnaCenterForLevel(RunningGame::Current().PlayerLevel());
}

}  // namespace Zal
