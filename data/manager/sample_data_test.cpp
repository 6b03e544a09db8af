#include <algorithm>
#include <gtest/gtest.h>
#include <limits>
#include <set>

#include "base/json/json_value.h"
#include "base/localisation/authored_texts.h"
#include "base/localisation/localization_manager.h"
#include "base/values/text.h"
#include "core/util/localize.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/battles/raid_data.h"
#include "data/records/creatures/caring_preference_config.h"
#include "data/records/creatures/creature_attributes_data.h"
#include "data/records/creatures/creature_attributes_distribution_data.h"
#include "data/records/creatures/creature_max_level_config.h"
#include "data/records/creatures/creature_milestone_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/daily_rarity_limiter_data.h"
#include "data/records/creatures/drone_rarity_data.h"
#include "data/records/creatures/rarity_static_data.h"
#include "data/records/events/objective_item.h"
#include "data/records/features/growth_guide_data.h"
#include "data/records/features/mission_data.h"
#include "data/records/features/tier_track_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/map/narrative_data.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_pile.h"
#include "data/records/resources/single_rewards.h"
#include "data/records/settings/gps_less_data.h"
#include "engine/core/contains.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

// What assets/data/ says works out for players.
namespace Zal {
namespace {

class SampleDataTest : public testing::Test {
 protected:
  SampleDataTest() {
    static const DataManagerRequiredData DELIVERED(MakeAuthoredUnits(DataFiles(_package)));
    _manager.InitializeFromServer(DELIVERED, nullptr, DataLoad::Full);
  }

  // Players may catch only so many creatures of some rarities at a place. Then the next bucket is drawn from.
  bool HasLimitedCreatures(const RadarBucket& bucket, const std::string& place) {
    return std::ranges::any_of(bucket.DinoWeights, [&](const auto& entry) {
      const std::string& rarity = entry->GetDino()->RarityData.Guid;
      return _manager.GetMaxRarityForRadarTypeAndLevel(place, rarity, 1).DailyLimit !=
             std::numeric_limits<int32_t>::max();
    });
  }

  Engine::World _world;
  const Engine::Folder _package = _world.Get<Engine::Directories>().Package;
  DataManager& _manager = DataManager::Instance();
  AuthoredData& _data = _manager.Data;
};

// --- Creatures

TEST_F(SampleDataTest, PlayersCanCollectAndFightWithEachSpecies) {
  std::set<int32_t> ids;
  for (const auto& [guid, resource] : _data.ResourceTypeData.Dictionary()) {
    EXPECT_TRUE(ids.insert(resource->TypeId).second) << guid << " has the TypeId of another resource.";
  }
  for (const auto& [guid, species] : _data.CreatureStaticData.Dictionary()) {
    SCOPED_TRACE(guid);
    const bool isCollected = species->LinkedCollectibleCreature.IsEmpty();
    EXPECT_EQ(species->DnaResource()->CreatureData.Guid, isCollected ? guid : "");
    for (int32_t level = 1; level <= CreatureMaxLevelConfig::GetMaxLevel(species); level++) {
      EXPECT_TRUE(species->Rarity()->GetEvoTable(level)) << level;
    }
    EXPECT_GT(CreatureMaxLevelConfig::GetMaxLevel(species), species->Rarity()->BaseLevel);
    EXPECT_GT(species->GetHp(0), 0);
    EXPECT_GT(species->GetAttribute(0)->MaxAttackPower, 0);
    EXPECT_GT(species->GetAttribute(0)->Speed, 0);
    EXPECT_FALSE(species->GetAbilityListData(0, CreatureMilestoneData::BASE_MILESTONE_LEVEL).empty());
    if (const auto distribution = species->Distribution.GetNoWarning()) {
      EXPECT_GT(distribution->Cap.GetOrDefault()->Health, species->GetHp(0)) << "Tokens can't raise it.";
    }
  }
}

TEST_F(SampleDataTest, TheFirstCareBringsTheMost) {
  for (const auto& entry : _data.CaringDiminishingValuesConfig->Entries) {
    EXPECT_EQ(entry.Need->GetCaringFactorAtLevelNeed(0), 1);
    EXPECT_TRUE(std::ranges::is_sorted(entry.Need->Factors, std::greater()));
  }
}

// --- The map

TEST_F(SampleDataTest, PlacesNeverRunOutOfCreatures) {
  constexpr size_t MOST_BUCKETS = 9;  // more go round in a circle
  for (const auto& [guid, place] : _data.RadarTypeBucket.Dictionary()) {
    for (const auto& odds : place->BucketList) {
      SCOPED_TRACE(guid + " " + odds->Bucket.Guid);
      Ptr<RadarBucket> bucket = odds->Bucket.Get();
      // One that live events fill passes the draw on while there are none.
      if (bucket->DinoWeights.empty()) bucket = bucket->GetFallBackBucket();
      ASSERT_TRUE(bucket);
      for (size_t i = 0; HasLimitedCreatures(*bucket, place->Type); i++) {
        bucket = bucket->GetFallBackBucket();
        ASSERT_TRUE(bucket && i < MOST_BUCKETS);
      }
      for (const DayMoment moment : {DayMoment::Dawn, DayMoment::Day, DayMoment::Dusk, DayMoment::Night}) {
        EXPECT_GT(bucket->GetTotalDinoWeight(moment, Continent::Unknow), 0) << static_cast<int>(moment);
      }
    }
  }
}

TEST_F(SampleDataTest, ScentsLureCreaturesToPlayersWhoStandStill) {
  for (const auto& [guid, scent] : _data.PheromoneData.Dictionary()) {
    EXPECT_TRUE(std::ranges::any_of(scent->SpawnDistance, [](const PheromoneDistanceSpawn& spawn) {
      return spawn.Distance == 0 && spawn.SpawnPointQty > 0;
    })) << guid;
    EXPECT_TRUE(std::ranges::any_of(_data.RadarTypeBucket.Records(), [&](const auto& place) {
      return place->Type == scent->DefaultType;
    })) << guid;
  }
}

TEST_F(SampleDataTest, AScentsCertainCreatureComesWhateverPlacesAreNearby) {
  for (const auto& [guid, scent] : _data.PheromoneData.Dictionary()) {
    if (!scent->GuaranteedPick) continue;
    std::vector<std::string> types = Orvex::Split(scent->DefaultType, ',');
    if (scent->ExtendNeighborhoodDistance != 0) {
      for (const std::string& nearby : Orvex::Split(scent->ExtendNeighborhoodWhileList, ','))
        types.push_back(scent->ExtendNeighborhoodTypePrefix + nearby);
    }
    std::set<std::string> certain;
    for (const GuaranteedBucket& bucket : scent->GuaranteedPick->Buckets)
      for (const std::string& type : Orvex::Split(bucket.Type, ',')) certain.insert(type);
    for (const std::string& type : types) EXPECT_TRUE(certain.contains(type)) << guid << " at " << type;
  }
}

TEST_F(SampleDataTest, NoCreatureStandsStillInAHunt) {
  for (const auto& [guid, rules] : _data.DroneRarityData.Dictionary()) {
    for (const auto& species : _data.CreatureStaticData.Records()) {
      const std::string& family = species->FamilyData.Guid;
      const auto isIt = [&family](const FamilyMovementData& moves) { return moves.Family.Guid == family; };
      EXPECT_TRUE(std::ranges::any_of(rules->FamilyMovementDataList, isIt)) << guid << " " << family;
    }
  }
}

TEST_F(SampleDataTest, PlayersWithoutGpsBeginNearTheirPlace) {
  for (const auto& [guid, place] : _manager.GetAllValidGpsLessLocations()) {
    EXPECT_LT(place->Radius, 0.1f) << guid << " is wider than ten kilometres.";
  }
}

// --- The campaign

TEST_F(SampleDataTest, TheCampaignIsWhole) {
  for (const auto& campaign : _data.DB_CAMPAIGN.Records()) EXPECT_TRUE(campaign->IsValid());
  for (const auto& [guid, mission] : _data.CampaignMissionData.Dictionary()) {
    EXPECT_TRUE(mission->IsValid()) << guid;
    EXPECT_TRUE(mission->BattleData.Get()) << guid;
  }
  for (const auto& [guid, narrative] : _data.NarrativeData.Dictionary())
    EXPECT_TRUE(narrative->IsValid()) << guid;
}

// --- Rewards

// Skins and emotes are hidden unless their records say otherwise.
TEST_F(SampleDataTest, EachRewardBringsSomethingThatPlayersCanSee) {
  for (const auto& [guid, reward] : _data.RewardData.Dictionary()) {
    SCOPED_TRACE(guid);
    EXPECT_TRUE(reward->IsValid());
    const auto preview = reward->GetRewardPreview();
    EXPECT_FALSE(preview.empty());
    for (const RewardItemValue& item : preview) EXPECT_GT(item.Quantity->GetMaxValue(), 0);
    const auto given = reward.As<RewardCollectibleData>();
    EXPECT_FALSE(given && given->CollectibleData.Get()->HideForRelease);
  }
}

// Their preview shows an incubator.
TEST_F(SampleDataTest, PlayersCanLookIntoWhatRaidsBring) {
  for (const auto& [guid, raid] : _data.RaidDataDB.Dictionary()) {
    SCOPED_TRACE(guid);
    ASSERT_TRUE(raid->RewardPile);
    for (const RewardPileItem& item : raid->RewardPile->Pile) {
      const auto incubator = item.Reward.Get().As<RewardIncubatorV2Data>();
      ASSERT_TRUE(incubator) << item.Reward.Guid;
      EXPECT_GT(incubator->GetIncubatorRewardPreview(1).TotalDNA, 0) << item.Reward.Guid;
    }
  }
}

// --- Goals

void ExpectWords(const std::string& text) {
  for (const char* const flaw : {"Error: ", "IDS_", "_LOWERCASE", "{"}) {
    EXPECT_FALSE(Engine::Contains(text, flaw)) << text;
  }
}

template <class Goal>
void CheckGoals(AuthoredDictionary<Goal>& goals) {
  EXPECT_GT(goals.Count(), 0u);
  for (const auto& [guid, goal] : goals.Dictionary()) {
    SCOPED_TRACE(guid);
    ASSERT_TRUE(goal->Requirement);
    EXPECT_GT(goal->Requirement->GetTargetAmount(), 0);
    ExpectWords(goal->GetDynamicDescription());
  }
}

// Most objectives of alliances have their texts from code, where a check of the data's own texts doesn't see
// them.
void CheckObjectives(AuthoredDictionary<TierData>& tiers) {
  for (const auto& [guid, tier] : tiers.Dictionary()) {
    SCOPED_TRACE(guid);
    for (const auto& item : tier->TierItemList) {
      for (const auto& objective : item->ObjectiveList) {
        EXPECT_GT(objective->GetObjectiveAmount(), 0);
        ExpectWords(Localize(objective->Title));
        ExpectWords(Localize(objective->Description));
        ExpectWords(Localize(objective->ContributionLoc, {"Ann", 3}));
        ExpectWords(Localize(objective->OwnContributionLoc, {3}));
      }
    }
  }
}

TEST_F(SampleDataTest, GoalsCanBeReachedAndReadWellInEveryLanguage) {
  auto& texts = _world.AddObject("Texts").Add<Orvex::LocalizationManager>();
  const Orvex::AuthoredTexts authored(_package);
  const std::vector<std::string> languages = authored.Languages();
  EXPECT_GT(languages.size(), 1u);
  for (const std::string& language : languages) {
    SCOPED_TRACE(language);
    texts.UnloadAll();
    texts.Load(Orvex::JsonValue(authored.Read(language)).ToJson());
    CheckGoals(_data.AchievementV2Data);
    CheckGoals(_data.MissionV2Data);
    CheckGoals(_data.GGMissionData);
    CheckObjectives(_data.TierData);
  }
}

}  // namespace
}  // namespace Zal
