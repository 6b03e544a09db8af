// The dart game by the creature's rarity: the DNA that darts bring, and how the creature moves meanwhile.
#pragma once
#include "data/records/record.h"

namespace Zal {

struct FamilyMovementData : Record {
  DataLink<FamilyStaticData> Family;
  std::vector<float> SpeedMultipliers;  // by movement phase

  void Describe(Fields& fields) override;
};

struct DronePlayerLevelData : Record {
  int32_t Level = 0;   // for people: what counts is the entry's place in the list
  int32_t MinDna = 0;  // of one dart that hits outside the centre
  int32_t MaxDna = 0;
  int32_t CentreDna = 0;
  int32_t DnaCap = 0;  // the most that one game brings

  void Describe(Fields& fields) override;
};

struct DroneRarityData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_DRONE_RARITY";

  float ChanceOfSuccess = 0;  // that a dart outside the centre isn't deflected
  float CentreRadius = 0;
  Colour TargetColor{0, 0, 0, 0};
  std::vector<FamilyMovementData> FamilyMovementDataList;
  std::vector<int32_t> DnaRequirements;  // the DNA at which the creature enters its next movement phase
  std::vector<DataLink<CurrencyResourceAmount>> DartRequired;  // what the player must hold to launch a drone
  std::vector<DronePlayerLevelData> PlayerLevelDataList;  // from player level 1 on; the last counts for more

  // 0 below level 1.
  int32_t GetMinDnaForLevel(int32_t level) const { return GetEntry(level).MinDna; }
  int32_t GetMaxDnaForLevel(int32_t level) const { return GetEntry(level).MaxDna; }
  int32_t GetDnaCapForLevel(int32_t level) const { return GetEntry(level).DnaCap; }
  int32_t GetDnaCenterForLevel(int32_t level) const { return GetEntry(level).CentreDna; }
  // For the player's level.
  int32_t MinDna() const;
  int32_t MaxDna() const;
  int32_t DnaCap() const;
  int32_t CentreDna() const;

  void Describe(Fields& fields) override;

 private:
  const DronePlayerLevelData& GetEntry(int32_t level) const;
};
using DroneRarityDataWrapper = AuthoredObjectWrapper<DroneRarityData>;

}  // namespace Zal
