// A creature species: what it is called, how it looks and sounds in each part of the game, and what it does
// in battle. Most of the game starts from this record.
#pragma once
#include "data/records/record.h"

namespace Zal {

// One battle round of a species; the creature enters the next round when its health reaches 0.
struct RoundData : Record {
  DataLink<CreatureAttributesData> AttributeData;
  std::vector<Ptr<AbilityItem>> AbilityListData;  // what the player can choose from
  Ptr<AbilityItem> SwapInAbilityData;
  Ptr<AbilityItem> PrestigeAbilityData;
  std::vector<DataLink<PassiveStaticData>> PassiveListData;
  Ptr<AbilityItem> AbilityResponseData;
  Ptr<AbilityItem> AbilityOnOpponentEscapeData;
  std::vector<DataLink<ReactivePassiveStaticData>> ReactivePassiveListData;

  Ptr<CreatureAttributesData> Attribute() const { return AttributeData.GetOrDefault(); }

  void Describe(Fields& fields) override;
};

struct CreatureStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CREATURE";

  DataLink<Zal::CreatureClass> CreatureClassLink;
  DataLink<RarityStaticData> RarityData;
  DataLink<Zal::Size> SizeData;
  std::string DevName;
  std::string LocalizedKeyName = "IDS_PLACEHOLDER";
  std::string About = "IDS_PLACEHOLDER";
  ImageLink IconData;
  MaterialLink HoloMaterial;
  DataLink<CreatureDNAResource> DnaResourceData;
  DataLink<FamilyStaticData> FamilyData;
  DataLink<CharacterSheetStaticData> CharacterSheetData;
  DataLink<BattleCreatureStaticData> BattleData;
  DataLink<RadarCreatureStaticData> RadarCreatureData;
  DataLink<DroneCreatureStaticData> DroneCreatureData;
  DataLink<SanctuaryCreatureStaticData> SanctuaryCreatureData;
  std::vector<DataLink<CreatureSkinData>> SkinList;
  bool IsTiny = false;
  DataLink<CreaturePrestigeConfigData> PrestigeConfig;
  DataLink<CreatureMilestoneData> Milestone;
  DataLink<CreatureAttributesDistributionData> Distribution;
  std::vector<RoundData> RoundDataList;
  int32_t HitReactionLength = 3000;  // lengths of animations, in milliseconds
  int32_t DeathReactionLength = 3000;
  int32_t SwapLength = 3000;
  int32_t SpawnLength = 3000;
  bool Deprecated = false;
  bool EnabledInBattle = false;
  bool DisabledInAIDeckCreation = false;
  int32_t TrophiesNeededForAIDeckCreation = 0;
  int32_t TrophiesStopAddingInAIDeckCreation = 99999;
  bool EnabledInLab = false;
  bool EnabledInGeo = false;
  int64_t ReleaseDateTimestamp = 0;  // in milliseconds of server time
  int32_t RealScale = 100;           // in percent
  float AccessDifficulty = 1;
  int64_t SortingOrder = 0;
  DataLink<CreatureSfxData> SfxData;
  DataLink<CreatureSfxFootstepData> SfxDroneFootstepData;
  DataLink<CreatureStaticData> LinkedCollectibleCreature;  // the one to collect, for a boss or its minions

  Ptr<Zal::CreatureClass> CreatureClass() const { return CreatureClassLink.GetOrDefault(); }
  Ptr<RarityStaticData> Rarity() const { return RarityData.GetOrDefault(); }
  Ptr<Zal::Size> Size() const { return SizeData.GetOrDefault(); }
  Ptr<CreatureDNAResource> DnaResource() const { return DnaResourceData.GetOrDefault(); }
  Ptr<FamilyStaticData> Family() const { return FamilyData.GetOrDefault(); }
  Ptr<CharacterSheetStaticData> CharacterSheet() const { return CharacterSheetData.GetOrDefault(); }
  Ptr<BattleCreatureStaticData> Battle() const { return BattleData.GetOrDefault(); }
  Ptr<RadarCreatureStaticData> RadarCreature() const { return RadarCreatureData.GetOrDefault(); }
  Ptr<DroneCreatureStaticData> DroneCreature() const { return DroneCreatureData.GetOrDefault(); }
  Ptr<SanctuaryCreatureStaticData> SanctuaryCreature() const { return SanctuaryCreatureData.GetOrDefault(); }
  Ptr<CreatureSfxData> Sfx() const { return SfxData.GetOrDefault(); }
  Ptr<CreatureSfxFootstepData> SfxFootstep() const { return SfxDroneFootstepData.GetOrDefault(); }
  Ptr<CreatureStaticData> GetLinkedCollectibleCreature() const {
    return LinkedCollectibleCreature.GetNoWarning();
  }

  bool IsOmega() const { return bool(Milestone.GetNoWarning()); }
  // Made by fusion: some recipe results in this very species.
  bool IsHybrid() const;
  bool IsReleased() const;
  bool IsPlayable() const { return !Deprecated && EnabledInLab && IsReleased(); }
  // The card, as the usual look shows it.
  AssetIdentifier GetIcon() const { return IconData.GetOr({"creaturecard", "Img_Fallback_Card.png"}); }

  void Describe(Fields& fields) override;
};
using CreatureStaticDataWrapper = AuthoredObjectWrapper<CreatureStaticData>;

}  // namespace Zal
