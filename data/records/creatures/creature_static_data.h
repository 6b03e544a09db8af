// A creature species: what it is called, how it looks and sounds in each part of the game, and what it does
// in battle. Most of the game starts from this record.
#pragma once
#include <limits>

#include "core/forward.h"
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

// The parts of the game that have a model of their own for each species.
enum class CreatureType { Lab, Battle, Drone, Radar, Sanctuary };

struct CreatureStaticData : Record {
  static constexpr std::string_view DATABASE_KEY = "DB_CREATURE";
  static constexpr int32_t ALL_MILESTONES = std::numeric_limits<int32_t>::max();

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

  // Rounds count from 0; one that doesn't exist has nothing, and default stats. Of abilities and passives,
  // those count that a creature of the milestone level has.
  Ptr<CreatureAttributesData> GetAttribute(int32_t round) const;
  int32_t GetHp(int32_t round) const;
  int32_t GetTotalHp() const;
  std::vector<Ptr<AbilityItem>> GetAbilityListData(int32_t round, int32_t milestoneLevel) const;
  std::vector<DataLink<PassiveStaticData>> GetPassiveListData(int32_t round, int32_t milestoneLevel) const;
  std::vector<DataLink<ReactivePassiveStaticData>> GetReactivePassiveList(int32_t round,
                                                                          int32_t milestoneLevel) const;
  Ptr<AbilityItem> GetSwapInAbilityData(int32_t round, int32_t milestoneLevel) const;
  Ptr<AbilityItem> GetAbilityResponseData(int32_t round, int32_t milestoneLevel) const;
  Ptr<AbilityItem> GetAbilityOnOpponentEscapeData(int32_t round, int32_t milestoneLevel) const;

  // What the species has in its first round, all milestones reached; or none.
  Ptr<AbilityItem> GetAbilityItem(const std::string& abilityGuid) const;
  Ptr<PassiveStaticData> GetPassiveStaticData(const std::string& passiveGuid) const;
  // In any round, also as the other ability of an item that stands for two.
  bool UsesAbility(const std::string& guid, int32_t milestoneLevel) const;
  bool AbilityItemUsesAbility(const AbilityItem& item, const std::string& abilityGuid,
                              int32_t milestoneLevel) const;

  // The model for a part of the game: in the skin that the player chose, or in a given one. Without that
  // skin, or where skins don't show, the usual model.
  AssetIdentifier GetCreatureSkinAsset(CreatureType view) const;
  AssetIdentifier GetCreatureSkinAsset(const std::string& skinId, CreatureType view) const;
  // The skin that the player chose, or a given one; none for the usual look.
  Ptr<CreatureSkinData> GetCreatureSkin() const;
  Ptr<CreatureSkinData> GetCreatureSkin(const std::string& skinId) const;
  // The card, as the usual look shows it, or a skin.
  AssetIdentifier GetIcon() const { return IconData.GetOr({"creaturecard", "Img_Fallback_Card.png"}); }
  AssetIdentifier GetCreatureSkinIcon() const;
  AssetIdentifier GetCreatureSkinIcon(const std::string& skinId) const;

  // The abilities that the species uses in battle exist.
  bool IsValid(const std::string& errorPrefix) const;

  void Describe(Fields& fields) override;

 private:
  static const LogLayer& Logger();
  const RoundData* GetRound(int32_t round) const;
  bool IsAvailable(const std::string& guid, int32_t milestoneLevel) const;
  Ptr<AbilityItem> IfAvailable(const Ptr<AbilityItem>& item, int32_t milestoneLevel) const;
  AssetIdentifier GetUsualAsset(CreatureType view) const;
};
using CreatureStaticDataWrapper = AuthoredObjectWrapper<CreatureStaticData>;

}  // namespace Zal
