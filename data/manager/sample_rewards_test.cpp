/*
 * Turns the authored files of the package folder into units and hands them to the DataManager by
 * the way that server data takes. The tests then walk rewards, raids and tiers, and ask the
 * records for the same previews, amounts and text keys that a player's screen would need.
 * Objective texts are looked up in the English localization, which is read straight from the
 * package. Failures name the GUID of the record concerned.
 */
#include <gtest/gtest.h>

#include "base/json/json_value.h"
#include "data/manager/authored_units.h"
#include "data/manager/data_manager.h"
#include "data/records/battles/raid_data.h"
#include "data/records/events/objective_item.h"
#include "data/records/features/tier_track_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_pile.h"
#include "engine/files/directories.h"
#include "engine/scene/world.h"

// What assets/data/ gives to players can be shown to them.
namespace Zal {
namespace {

class SampleRewardsTest : public testing::Test {
 protected:
  SampleRewardsTest() {
    _manager.InitializeFromServer(DataManagerRequiredData(MakeAuthoredUnits(DataFiles(_package))), nullptr,
                                  DataLoad::Full);
  }

  Engine::World _world;
  // Taken from the world above and used by the constructor's body, so these members must keep
  // their order.
  const Engine::Folder _package = _world.Get<Engine::Directories>().Package;
  DataManager& _manager = DataManager::Instance();
};

TEST_F(SampleRewardsTest, EachRewardBringsSomething) {
  for (const auto& [guid, reward] : _manager.Data.RewardData.Dictionary()) {
    EXPECT_TRUE(reward->IsValid()) << guid;
    const auto preview = reward->GetRewardPreview();
    EXPECT_FALSE(preview.empty()) << guid;
    // The largest possible quantity is compared, so an item whose quantity varies passes as long
    // as its upper end is above 0.
    for (const RewardItemValue& item : preview) EXPECT_GT(item.Quantity->GetMaxValue(), 0) << guid;
  }
}

// Their preview shows an incubator.
TEST_F(SampleRewardsTest, PlayersCanLookIntoWhatRaidsBring) {
  for (const auto& [guid, raid] : _manager.Data.RaidDataDB.Dictionary()) {
    SCOPED_TRACE(guid);
    // ASSERT, since the pile is dereferenced next. It ends the whole test, so raids after a
    // failing one aren't looked at in that run.
    ASSERT_TRUE(raid->RewardPile);
    for (const RewardPileItem& item : raid->RewardPile->Pile) {
      // As gives null for a reward of another class, so a pile with anything but incubators fails
      // at the next line.
      const auto incubator = item.Reward.Get().As<RewardIncubatorV2Data>();
      ASSERT_TRUE(incubator) << item.Reward.Guid;
      EXPECT_GT(incubator->GetIncubatorRewardPreview(1).TotalDNA, 0) << item.Reward.Guid;
    }
  }
}

// Most objectives have their texts from code, where the check of the data's own texts doesn't see them.
TEST_F(SampleRewardsTest, WhatAlliancesShallDoHasWords) {
  using Orvex::JsonValue;
  // Parsed once, ahead of the loops, because every objective is checked against the same texts.
  const JsonValue texts =
      JsonValue::Parse(_package.Read("Localization/Localization_TAMRIK_2_Data_English.json"));
  for (const auto& [guid, tier] : _manager.Data.TierData.Dictionary()) {
    for (const auto& item : tier->TierItemList) {
      for (const auto& objective : item->ObjectiveList) {
        EXPECT_GT(objective->GetObjectiveAmount(), 0) << guid;
        // All four keys must be present. EXPECT carries on after a miss, so one run lists every
        // missing key with its tier.
        for (const std::string& key : {objective->Title, objective->Description, objective->ContributionLoc,
                                       objective->OwnContributionLoc}) {
          EXPECT_TRUE(texts.Find(key)) << guid << " " << key;
        }
      }
    }
  }
}

}  // namespace
}  // namespace Zal
