#include "data/framework/running_game.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/abilities/ability_static_data.h"
#include "data/records/abilities/behavior_icon_data.h"
#include "data/records/battles/arena_static_data.h"
#include "data/records/battles/game_mode.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/creatures/recipe.h"
#include "data/records/features/player_badge_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/loading_tips_data.h"
#include "data/records/store/store_item_object.h"

namespace Zal {
namespace {

struct Player : RunningGame {
  int64_t CurrentTrophies() const override { return Trophies; }
  int64_t SeasonalRank() const override { return Rank; }
  bool IsSubscribedToEliteArena() const override { return IsSubscribed; }

  int64_t Trophies = 0, Rank = 0;
  bool IsSubscribed = false;
};

class LookupsTest : public DataManagerFixture {
 protected:
  LookupsTest() { RunningGame::SetCurrent(&_player); }
  ~LookupsTest() override { RunningGame::SetCurrent(nullptr); }

  Player _player;
};

template <class Arena>
int32_t IdOf(const Ptr<Arena>& arena) {
  return arena ? arena->TypeId : -1;
}

class ArenasTest : public LookupsTest {
 protected:
  // Arenas 1 to 3 from 100, 200 and 300 trophies, and the elite arena 4 from 400 for the best ten players.
  ArenasTest() {
    for (int id = 1; id <= 4; id++) {
      const std::string number = std::to_string(id);
      Ship("ArenaStaticData/arena" + number, R"({"$type": "ArStDa", "hf": )" +
                                                 std::string(id == 1 ? "true" : "false") + R"(, "ti": )" +
                                                 number + R"(, "tn": )" + number + "00}");
    }
    Ship("ArenaStaticData/somewhere", R"({"$type": "ArBaSaDa", "ti": 9})");
    Ship("configuration/BattleConfiguration", R"({"$type": "Bcfg", "ea": {"guid": "arena4"}, "eapc": 10})");
  }
};

TEST_F(ArenasTest, TrophiesLeadToAnArenaAndOnlyTheBestToTheEliteOne) {
  DataManager& manager = LoadPackage();
  static constexpr struct {
    int64_t Trophies, Rank;
    int32_t Arena, WithRank;
    bool IsElite, IsHighest;
  } CASES[] = {
      {99, 5, -1, -1, false, false}, {100, 5, 1, 1, false, false}, {299, 5, 2, 2, false, false},
      {399, 5, 3, 3, false, true},   {400, 10, 3, 4, true, true},  {400, 11, 3, 3, false, true},
      {400, 0, 3, 4, false, true},
  };
  for (const auto& [trophies, rank, arena, withRank, isElite, isHighest] : CASES) {
    SCOPED_TRACE(std::to_string(trophies) + " trophies, rank " + std::to_string(rank));
    EXPECT_EQ(IdOf(manager.GetArenaDataByTrophies(trophies)), arena);
    EXPECT_EQ(IdOf(manager.GetArenaDataByTrophiesAndRank(trophies, rank)), withRank);
    EXPECT_EQ(manager.MeetsEliteArenaRequirements(trophies, rank), isElite);
    EXPECT_EQ(manager.IsInHighestSeasonalArena(trophies), isHighest);
  }
}

TEST_F(ArenasTest, ThePlayerHasAnArenaAFloorAndNeighbours) {
  DataManager& manager = LoadPackage();
  _player.Trophies = 400;
  _player.Rank = 1;
  EXPECT_EQ(IdOf(manager.GetMyAccountCurrentArenaData()), 3);
  _player.IsSubscribed = true;
  EXPECT_EQ(IdOf(manager.GetMyAccountCurrentArenaData()), 4);
  EXPECT_EQ(IdOf(manager.GetCurrentFloorArenaData()), 1);

  static constexpr int32_t NEXT[][3] = {{1, 1, 2}, {1, 5, 2}, {1, -1, -1}, {4, 1, -1}, {8, 1, 2}, {2, 0, 2}};
  for (const auto& [from, direction, expected] : NEXT) {
    EXPECT_EQ(IdOf(manager.GetNextArenaData(from, direction)), expected) << from << " " << direction;
  }
  EXPECT_EQ(IdOf(manager.GetArenaData(9)), 9);
}

TEST_F(LookupsTest, SpeciesAndResourcesAreFoundByWhatBelongsToThem) {
  Ship("ResourceTypeData/coins", R"({"$type": "CuReDa", "TypeId": 7, "devName": "Coins"})");
  Ship("ResourceTypeData/rex_dna", R"({"$type": "CrDNARe", "TypeId": 7, "cr": {"guid": "rex"}})");
  Ship("CreatureStaticData/ant", R"({"$type": "CrStDa", "dn": "Ant"})");
  Ship("CreatureStaticData/rex",
       R"({"$type": "CrStDa", "dn": "Rex", "dna": {"guid": "rex_dna"}, "skns": [{"guid": "red"}]})");
  Ship("CollectibleData/red", R"({"$type": "CrSkDa", "hfr": false})");
  Ship("CollectibleData/blue", R"({"$type": "CrSkDa"})");  // not released yet
  Ship("Recipe/fusion", R"({"$type": "Rec", "Result": {"guid": "rex"}, "Ingredient2": {"guid": "ant"}})");
  DataManager& manager = LoadPackage();
  const Ptr<CreatureStaticData> rex = manager.GetCreatureDataByDevName("REX");
  const Ptr<CreatureStaticData> ant = manager.GetCreatureData("ant");

  EXPECT_EQ(manager.GetGuid(*rex), "rex");
  EXPECT_EQ(manager.GetCreatureFromResource(7 + (1ll << 32)), rex) << "The server's ids are wider.";
  EXPECT_EQ(manager.GetResource<CreatureDNAResource>(7), rex->DnaResource());
  EXPECT_EQ(manager.GetResource<CurrencyResourceData>(7)->DevName, "Coins");
  EXPECT_FALSE(manager.GetResource<CaringResourceData>(7));
  EXPECT_EQ(manager.GetResourceGuidFromResourceId(7), "coins");
  EXPECT_EQ(manager.GetRecipeFor(*rex), manager.GetRecipeFrom(*ant));
  EXPECT_TRUE(manager.GetRecipeFor(*ant).empty());
  EXPECT_EQ(manager.GetCreatureData("dodo")->DevName, CreatureStaticData().DevName);

  const auto skins = manager.GetValidCreatureSkins();
  ASSERT_EQ(skins.size(), 1u);
  EXPECT_EQ(skins[0], DataLink<CreatureSkinData>("red").Get());
  EXPECT_EQ(manager.GetCreatureFromSkin(*skins[0]), rex);
}

TEST_F(LookupsTest, EmotesAreMarkedForTheStartAndTheEndOfBattles) {
  Ship("CollectibleData/hello", R"({"$type": "EmDa", "ibse": true})");
  Ship("CollectibleData/star", R"({"$type": "BaDa"})");
  Ship("CollectibleData/wave", R"({"$type": "EmDa", "ibse": true, "ibee": true})");
  DataManager& manager = LoadPackage();
  EXPECT_EQ(manager.GetBattleStartEmoteGUID(), (std::vector<std::string>{"hello", "wave"}));
  EXPECT_EQ(manager.GetBattleEndEmoteGUID(), std::vector<std::string>{"wave"});
}

TEST_F(LookupsTest, IconsOfAbilitiesAreRankedByTheConfiguration) {
  Ship("AbilityStaticData/bite", R"({"$type": "AbStDa", "d": "IDS_BITE"})");
  Ship("BehaviorIconDataDB/armor", R"({"$type": "BeDeShIcDa"})");
  Ship("BehaviorIconDataDB/shield", R"({"$type": "BeDeShIcDa"})");
  Ship("configuration/AbilityIconConcatenationConfig", R"({
    "$type": "AbIcCoCf", "IconRankingConfig": [{"guid": "shield"}, {"guid": "lost"}, {"guid": "armor"}]})");
  DataManager& manager = LoadPackage();
  const std::vector<Ptr<BehaviorIconData>> ranking = {manager.Data.BehaviorIconDataDB.Find("shield"),
                                                      manager.Data.BehaviorIconDataDB.Find("armor")};
  EXPECT_EQ(manager.GetAbilityIconConcatenationRankingList(), ranking);
  EXPECT_EQ(manager.GetDestroyShieldIconData(), ranking[1]);
  EXPECT_EQ(manager.GetAbilityStaticDataWithDescription("ids_bite"),
            manager.Data.AbilityStaticData.Find("bite"));
  EXPECT_FALSE(manager.GetAbilityStaticDataWithDescription("IDS_KICK"));
}

TEST_F(LookupsTest, AGameModeWithoutARecordHasNeitherHandNorEasyBattles) {
  Ship("GameModeStaticData/ffb08041c1c9ba1428b562ffce45c63a",
       R"({"$type": "GaMoStDa", "creaturesinhand": 4, "lirtem": 0, "tdem": 900})");
  DataManager& manager = LoadPackage();
  constexpr int32_t NEVER = std::numeric_limits<int32_t>::max();
  EXPECT_EQ(manager.GetGameModeHandSize(GameMode::Seasonal), 4);
  EXPECT_EQ(manager.GetDefeatsInRowToTriggeredEasyMode(GameMode::Seasonal), NEVER);
  EXPECT_EQ(manager.GetTrophiesCountToDisableEasyMode(GameMode::Seasonal), 900);
  EXPECT_FALSE(manager.HasEnoughCreatureToFightInMode(GameMode::Seasonal));
  EXPECT_EQ(manager.GetGameModeHandSize(GameMode::Undefined), 0);
  EXPECT_EQ(manager.GetTrophiesCountToDisableEasyMode(GameMode::Undefined), NEVER);
}

TEST_F(LookupsTest, TheStoresItemsAreFoundByTheIdsOfItsProducts) {
  Ship("StoreItemData/ad", R"({"$type": "StItDa", "id": "MailAd", "apsd": {"apn": "Mail"}})");
  Ship("StoreItemData/free", R"({"$type": "TiStItDa", "id": "Free", "timer": 5000})");
  DataManager& manager = LoadPackage();
  const Ptr<StoreItemObject> item = manager.GetStoreItemObjectForId("MailAd");
  EXPECT_EQ(item->ItemGUID, "ad");
  EXPECT_EQ(item->AdStoreObject->AdPlacementName, "Mail");
  EXPECT_EQ(manager.GetStoreItemObjectForId("Free").As<TimedStoreItemObject>()->CountdownInMilliseconds,
            5000);
  EXPECT_FALSE(manager.GetStoreItemObjectForId("ad"));
}

TEST_F(LookupsTest, EachTipIsShownOnceAndHeavyOnesMostlyComeFirst) {
  Ship("TipsGroupData/heavy", R"({"$type": "TpsGp", "gwght": 990000000, "gtl": [{"guid": "tier1"}]})");
  Ship("TipsGroupData/light", R"({"$type": "TpsGp", "gwght": 10000000, "gtl": [{"guid": "tier2"}]})");
  Ship("tiers/tier1", R"({"$type": "TpsGpTier", "tl": [{"$type": "LdTps", "t": "A"}]})");
  Ship("tiers/tier2", R"({"$type": "TpsGpTier", "tl": [{"$type": "LdTps", "t": "B"}]})");
  _world.Random.Seed(1);
  DataManager& manager = LoadPackage();
  int heavyFirst = 0;
  for (int i = 0; i < 100; i++) {
    manager.ResetPlayerTipList();
    ASSERT_EQ(manager.PlayerTipList.size(), 2u);
    EXPECT_NE(manager.PlayerTipList[0], manager.PlayerTipList[1]);
    heavyFirst += manager.PlayerTipList[0]->Body == "A";
  }
  EXPECT_GT(heavyFirst, 90);
}

}  // namespace
}  // namespace Zal
