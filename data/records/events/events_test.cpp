#include <gmock/gmock.h>

#include "base/liveops/glimra_types.h"
#include "base/values/units_of_time.h"
#include "core/logging/log_handler.h"
#include "core/params/callback.h"
#include "core/params/parameters.h"
#include "data/framework/live_ops_links.h"
#include "data/framework/memory_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/events/ads_config_override_event.h"
#include "data/records/events/alliance_championship_data.h"
#include "data/records/events/alliance_mission_event.h"
#include "data/records/events/battle_pass_event.h"
#include "data/records/events/brawl_event.h"
#include "data/records/events/objective_item.h"
#include "data/records/events/special_offer_object.h"
#include "data/records/events/tournament_creatures_rule_object.h"
#include "data/records/events/welcome_back_events.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/reward_list.h"
#include "data/records/store/store_item_object.h"
#include "data/records/tokens.h"
#include "engine/core/listeners.h"
#include "events/game_state_events.h"
#include "events/main_menu_scene.h"

namespace Zal {

using Orvex::MS_PER_HOUR;

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using MissionType = ObjectiveItem::MissionType;

struct Clock : Orvex::IGlimraTimeProvider {
  int64_t Hours = 0;
  Orvex::DateTime GetCurrentTime() const override {
    return Orvex::DateTime::FromUnixMilliseconds(Hours * MS_PER_HOUR);
  }
};

class EventsTest : public testing::Test {
 protected:
  EventsTest() {
    RegisterLiveOpsLinks();
    _listeners.Add(LogHandler::OnLogError,
                   [this](const std::string&, const std::string& text) { _errors.push_back(text); });
    _data.Add("coins", New<CurrencyResourceData>())->DevName = "Coins";
    _data.Add("darts", New<CurrencyResourceData>())->DevName = "Darts_Premium";
    _data.Add("dna", New<CreatureDNAResource>());
    _data.Add("food", New<CaringResourceData>());
  }
  std::vector<std::string> TakeErrors() { return std::exchange(_errors, {}); }

  // The event as the backend sends it, running from the first hour for as many hours.
  template <class T>
  Ptr<T> Receive(const char* type, const char* json, int64_t hours = 48) {
    Orvex::ScheduledEvent scheduled;
    scheduled.Name = "S1";
    scheduled.TemporalName = "Verezi";
    scheduled.TrackingId = "b12";
    scheduled.End = hours * MS_PER_HOUR;
    scheduled.Type = *Orvex::Guid::Parse(type);
    scheduled.Data = Orvex::JsonValue::Parse(json);
    return Orvex::GlimraHelper::FromScheduledEvent(scheduled, _clock).As<T>();
  }

  MemoryData _data{RegisterAbilityRecords, RegisterBattleRecords, RegisterCreatureRecords,
                   RegisterEventRecords,   RegisterMapRecords,    RegisterResourceRecords,
                   RegisterStoreRecords,   RegisterFeatureRecords};
  const Ptr<Clock> _clock = New<Clock>();
  std::vector<std::string> _errors;
  Engine::Listeners _listeners;
};

// Objectives

TEST_F(EventsTest, ObjectivesAreNamedAndNeverAskForLessThanNothing) {
  const auto donate = _data.AddText<ObjectiveDonateData>("donate", R"({"dd":-5,"desc":"IDS_OWN"})").Get();
  EXPECT_EQ(donate->GetObjectiveAmount(), 0);
  EXPECT_EQ(donate->Title, "IDS_MISSION_DONATEDNA_TITLE");
  EXPECT_EQ(donate->Description, "IDS_OWN");
  EXPECT_EQ(donate->OwnContributionLoc, "IDS_MISSION_CONTRIBUTOR_YOU_DONATE");
  EXPECT_EQ(ObjectiveFuseDnaData().Title, "IDS_PLACEHOLDER");
}

TEST_F(EventsTest, TheResourceDecidesTheKindOfAnObjective) {
  const struct {
    const char* Resource;
    MissionType Collected, Spent;
  } examples[] = {{"coins", MissionType::CollectCoins, MissionType::FireDarts},
                  {"darts", MissionType::CollectDarts, MissionType::FireDarts},
                  {"dna", MissionType::CollectDna, MissionType::FireDarts},
                  {"food", MissionType::CollectCoins, MissionType::UseCaringResource},
                  {"", MissionType::CollectCoins, MissionType::FireDarts}};
  for (const auto& [resource, collected, spent] : examples) {
    ObjectiveCollectResourceData collect;
    ObjectiveSpendResourceData spend;
    collect.ResourceData.Guid = spend.ResourceData.Guid = resource;
    EXPECT_EQ(collect.MissionTypeValue(), collected) << resource;
    EXPECT_EQ(spend.MissionTypeValue(), spent) << resource;
  }
}

TEST_F(EventsTest, ACampaignObjectiveAsksBeforeItLeadsThere) {
  std::vector<std::string> opened;
  _listeners.Add(EventDelegate::OpenMainMenuEvent, [&opened](MainMenuScene scene, const std::string& tab) {
    if (scene == MainMenuScene::Battle) opened.push_back(tab);
  });
  const ObjectivePlayCampaignBattle objective;
  objective.OnObjectiveGoToPressed();
  EXPECT_THAT(opened, IsEmpty());
  ASSERT_THAT(_data.Popups, SizeIs(1));
  EXPECT_EQ(_data.Popups[0].first, "PopupDailyMissionGoToCampaign");
  _data.Popups[0].second->getParam<Callback<>>("OkCallback")();
  _data.CampaignUnasked = true;
  objective.OnObjectiveGoToPressed();
  EXPECT_THAT(opened, ElementsAre("CampaignTabStart", "CampaignTabStart"));
  EXPECT_THAT(_data.Popups, SizeIs(1));
}

// The battle pass

constexpr const char* PASS = "9714A217-F62B-4390-857E-5C569778E108";

TEST_F(EventsTest, ASeasonReportsAllThatItLacks) {
  const char* const complete = R"({"season":"IDS_S","desc":"IDS_D","themeimg":"a.png","ep":47,
    "steplist":{"steps":[{"pn":5},{"bs":true}]},"bpp":{},"dgpp":{},"gppp":{}})";
  const auto season = Receive<BattlePassEvent>(PASS, complete);
  EXPECT_TRUE(season->IsValid());
  EXPECT_THAT(season->GetSteps(), SizeIs(2));
  EXPECT_THAT(season->GetPurchasableSteps(), SizeIs(1));
  season->EndPeriod = 48;
  season->BattlePassProduct = season->DiscountGrandPremiumProduct = season->GrandPremiumPassProduct = nullptr;
  season->StepList->Steps.clear();
  EXPECT_FALSE(season->IsValid());
  EXPECT_THAT(TakeErrors(),
              ElementsAre("BattlePassEvent Step list is null or empty:\"S1\"",
                          "BattlePassEvent Paid product is null:\"S1\"",
                          "DiscountGrandPremiumProduct Paid product is null:\"S1\"",
                          "GrandPremiumPassProduct Paid product is null:\"S1\"",
                          "BattlePassEvent End Period is greater than the event duration:\"S1\""));
}

TEST_F(EventsTest, APassClosesBeforeItsEventEnds) {
  // Hours that don't fit into 32 bits of milliseconds.
  const auto season = Receive<BattlePassEvent>(PASS, R"({"ep":700})", 720);
  const struct {
    int64_t Now;
    bool EndsSoon, IsOver;
  } examples[] = {{675, false, false}, {676, true, false}, {699, true, false}, {700, true, true}};
  for (const auto& [now, endsSoon, isOver] : examples) {
    _clock->Hours = now;
    EXPECT_EQ(season->IsEndingSoon(24), endsSoon) << now;
    EXPECT_EQ(season->IsOver(), isOver) << now;
  }
  _data.Time = 710 * MS_PER_HOUR;
  EXPECT_EQ(season->GetPassRemainingMilliseconds(), 10 * MS_PER_HOUR);
  EXPECT_EQ(season->GetPassRemainingMillisecondsBeforeGracePeriod(), -10 * MS_PER_HOUR);
}

TEST_F(EventsTest, AStepNeedsValidRewardsAndAValidPrice) {
  _data.Add("gift", New<RewardList>());
  const auto season = Receive<BattlePassEvent>(PASS, R"({"steplist":{"steps":[
    {"r":[{"srt":"none"},{"srt":"rew","rewp":{"rd":"gift:RewardListWrapper"}},{"srt":"rew"}],"uc":{"rd":"coins"}}]}})");
  StepObject& step = *season->StepList->Steps[0];
  EXPECT_FALSE(step.Rewards[0]->HasReward());
  EXPECT_TRUE(step.HasReward(0));
  EXPECT_TRUE(step.Rewards[1]->HasReward());
  EXPECT_FALSE(step.HasReward(2));
  EXPECT_FALSE(step.GetRewardSafe(3));
  std::string price;
  EXPECT_FALSE(step.TryGetCost(price));
  EXPECT_EQ(price, "IDS_COLLECT");
  TakeErrors();
  EXPECT_FALSE(step.IsValid());
  step.Rewards.pop_back();
  step.UnlockCost->FixedQuantityValue = 5;
  EXPECT_TRUE(step.IsValid());
  EXPECT_TRUE(step.TryGetCost(price));
}

// Brawls

TEST_F(EventsTest, ABrawlAnswersItsPassivesByRow) {
  const auto brawl = Receive<BrawlEvent>("5745202D-2D18-40EB-B4EA-976A360E9CC3", R"({"bd":{"rn":"IDS_B",
    "bppd":[{"bp":["x:PassiveStaticDataWrapper"],"bpos":[3,1]},{"bp":["y"],"bpos":[0]}]},
    "tcrdd":{"clt":"exc","crl":[{"cli":["rex"]}]}})");
  EXPECT_TRUE(brawl->IsRunning());
  EXPECT_TRUE(brawl->IsValid());
  EXPECT_EQ(brawl->GetBrawlTitle(), "IDS_B");
  EXPECT_EQ(brawl->GetFrontRowPassive(), brawl->GetBackRowPassive());
  EXPECT_EQ(brawl->GetFrontRowPassive()->GetPerkPositionLoc(), "IDS_BACK_ROW_PERK");
  EXPECT_TRUE(brawl->GetCreatureRules());
  brawl->BrawlData->BrawlPosPassives[1]->Positions.clear();
  EXPECT_FALSE(brawl->IsValid());
  brawl->BrawlData = nullptr;
  EXPECT_TRUE(brawl->IsValid());
  EXPECT_THAT(brawl->GetBrawlPosPassives(), IsEmpty());
  EXPECT_FALSE(brawl->GetFrontRowPassive());
}

TEST_F(EventsTest, ARuleNamesTheSpeciesThatMayTakePartOrMayNot) {
  struct : ICreature {
    Ptr<CreatureStaticData> Species;
    Ptr<CreatureStaticData> GetSpecies() const override { return Species; }
    int32_t GetLevel() const override { return 1; }
    void SetLevel(int32_t) override {}
    int64_t GetAepAmount(int32_t) const override { return 0; }
    void SetAepPoints(int32_t, int64_t) override {}
    void AddMetadataEntry(const std::string&, int32_t) override {}
    void SetHpState(const Ptr<CreatureHpState>&) override {}
  } rex, other;
  rex.Species = _data.Add("rex", New<CreatureStaticData>());
  rex.Species->LocalizedKeyName = "IDS_REX";
  other.Species = _data.Add("other", New<CreatureStaticData>());
  const auto list = New<CreatureStaticListDataObject>();
  list->CreatureStaticData = {DataLink<CreatureStaticData>("rex")};
  TournamentCreaturesRuleObject rule;
  EXPECT_FALSE(rule.IsCreatureValid(rex));
  rule.CreatureList = {list, list};
  EXPECT_THAT(rule.CreaturesNameList(), ElementsAre("IDS_REX"));
  EXPECT_TRUE(rule.IsCreatureValid(rex));
  EXPECT_FALSE(rule.IsCreatureValid(other));
  rule.ListType = CreatureListType::Excluded;
  EXPECT_FALSE(rule.IsCreatureValid(rex));
  EXPECT_TRUE(rule.IsCreatureValid(other));
}

// Further events

TEST_F(EventsTest, AnEventMayReplaceTheDailyLimitOfAnAdvertisement) {
  const auto limits = Receive<AdsConfigOverrideEvent>(
      "FA2EED15-BB8B-4CF0-9F3D-F161DEC06AD3", R"({"dal":[{"k":"a","v":3},{"k":"a","v":4},{"k":"b"}]})");
  EXPECT_EQ(limits->GetLimitOverridedValue("a"), 3);
  EXPECT_EQ(limits->GetLimitOverridedValue("b"), 0);
  EXPECT_EQ(limits->GetLimitOverridedValue("A"), std::nullopt);
}

TEST_F(EventsTest, AllianceMissionsNeedBothTracks) {
  const auto missions = Receive<AllianceMissionEvent>(
      "5AD8E200-77FE-4275-B9F4-35D24B3D7F06",
      R"({"btt":"t1:TierTrackDataWrapper","btrl":["i1:RewardIncubatorV2DataWrapper"],"gtrl":["i2"]})");
  EXPECT_THAT(missions->GetTierRewardList("t1"), SizeIs(1));
  EXPECT_THAT(missions->GetTierRewardList(""), IsEmpty());
  EXPECT_EQ(missions->Validate(), "Alliance Mission Event is missing geo tier track:\"S1\"");
  missions->BattleTierTrack.Guid.clear();
  TakeErrors();
  EXPECT_EQ(missions->Validate(), "Alliance Mission Event is missing geo tier track:\"S1\"");
  EXPECT_THAT(_errors, SizeIs(2));
  missions->BattleTierTrack.Guid = missions->GeoTierTrack.Guid = "t2";
  EXPECT_EQ(missions->Validate(), "");
}

// Welcome back

TEST_F(EventsTest, AGiftForReturningPlayersIsPutRight) {
  const auto event = Receive<WelcomeBackGiftEvent>(
      "78F47293-2D0C-4662-9AD1-DCFF5DF6AF84",
      R"({"d":"IDS_D","pv":"tr","gi":{"iid":"gift","vis":"vip","subit":"g","prd":{"resp":{"a":5,"ro":"coins"}}}})");
  EXPECT_EQ(event->PopupVersion, PopupWelcomeBackGiftVersion::TRex);
  EXPECT_TRUE(event->RuntimeValidate());
  EXPECT_THAT(TakeErrors(), ElementsAre("Welcome Back Gift Event \"Verezi(b12)\" doesn't contain a Title.",
                                        "Welcome Back Gift Event \"Verezi(b12)\" Visbility is not Everyone"));
  EXPECT_EQ(event->Title, "IDS_WELCOMEBACK_GAMERID");
  EXPECT_EQ(event->GiftItem->Visibility, StoreItemVisibility::Everyone);
  EXPECT_TRUE(event->RuntimeValidate());
  EXPECT_THAT(_errors, IsEmpty());
  event->GiftItem->ItemId.clear();
  EXPECT_FALSE(event->RuntimeValidate());
  event->GiftItem->ItemId = "gift";
  event->GiftItem->ItemProduct = nullptr;
  EXPECT_FALSE(event->RuntimeValidate());
}

TEST_F(EventsTest, OnlyFreeOffersForReturningPlayersHaveNoPrice) {
  const auto event = Receive<WelcomeBackOfferEvent>(
      "B262B670-F3C7-472F-A7B1-CCD087D64C9B",
      R"({"so":{"lq":2,"its":{"iid":"offer","subit":"wbf","prd":{"resp":{"a":5,"ro":"coins"}}}}})");
  StoreItemObject& item = *event->SpecialOffer->ItemToSell;
  const auto isValidAs = [&](StoreItemTemplateType type) {
    item.TemplateType = type;
    return event->RuntimeValidate();
  };
  EXPECT_TRUE(event->IsFreeOffer());
  EXPECT_TRUE(isValidAs(StoreItemTemplateType::WelcomeBackFreeOffer));
  EXPECT_FALSE(isValidAs(StoreItemTemplateType::WelcomeBackExclusiveOffer));
  item.ItemCost = New<CostObject>();
  item.ItemCost->ResourceCost = New<ResourceCostObject>();
  EXPECT_FALSE(isValidAs(StoreItemTemplateType::WelcomeBackFreeOffer));
  EXPECT_TRUE(isValidAs(StoreItemTemplateType::WelcomeBackExclusiveOffer));
  EXPECT_FALSE(isValidAs(StoreItemTemplateType::Normal));

  EXPECT_TRUE(event->HasPurchaseLeft());
  _data.OfferPurchases["b12"] = 2;
  EXPECT_FALSE(event->HasPurchaseLeft());
}

// Championships

TEST_F(EventsTest, PointsLeadToTiers) {
  AllianceChampionshipData championship;
  championship.TierBracketList = {100, 500, 2000};
  const std::pair<int64_t, int32_t> examples[] = {{99, -1}, {100, 0}, {1999, 1}, {5000, 2}};
  for (const auto& [points, tier] : examples) EXPECT_EQ(championship.GetTierIndex(points), tier) << points;
  EXPECT_EQ(championship.GetNextTierIndex(-1), 0);
  EXPECT_EQ(championship.GetNextTierIndex(2), 2);
  EXPECT_TRUE(championship.IsValid("Event"));
  championship.TierBracketList = {0, 10, 10};
  EXPECT_FALSE(championship.IsValid("Event"));
  EXPECT_THAT(_errors, SizeIs(2));
  EXPECT_EQ(_errors.back(),
            "Event \"Alliance Championship Data\" \"Tier Bracket List\" at index[2] value(10) is inferior or "
            "equal to the previous value(10)");
  championship.TierBracketList.clear();
  EXPECT_FALSE(championship.IsValid("Event"));
  EXPECT_EQ(championship.GetTierIndex(5), -1);
}

}  // namespace
}  // namespace Zal
