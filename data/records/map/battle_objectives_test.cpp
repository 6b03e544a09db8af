/*
 * Loads small JSON records into an in-memory data store and checks how special objectives word and
 * judge themselves. Read wraps a requirement, a text and a reward guid in an objective record and
 * hands back the loaded object. The first test compares finished texts, the second the verdict of
 * IsValid. Records that an objective refers to are added by each test itself, before it reads the
 * objectives that need them.
 */
#include "data/framework/memory_data.h"
#include "data/records/map/campaign_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/tokens.h"

namespace Zal {
namespace {

class BattleObjectivesTest : public testing::Test {
 protected:
  // Without any texts loaded, a key is its own text.
  Ptr<CampaignSpecialObjectiveData> Read(const std::string& text, const std::string& requirement,
                                         const std::string& reward = "gems") {
    // Each call makes a new guid, so objectives read in one test don't share a record.
    const std::string guid = "objective" + std::to_string(_count++);
    return _data
        .AddText<CampaignSpecialObjectiveData>(guid, R"({"$type": "CaSpOb", "DevName": "x", "Desc": ")" +
                                                         text + R"(", "srd": )" + requirement +
                                                         R"(, "rewIt": {"q": {"$type": "FiQu", "v": 1},
                                                         "r": {"guid": ")" +
                                                         reward + R"("}}})")
        .Get();
  }

  MemoryData _data{RegisterAbilityRecords, RegisterAchievementRecords, RegisterMapRecords,
                   RegisterResourceRecords};
  int _count = 0;
};

TEST_F(BattleObjectivesTest, AnObjectiveNamesItsAmountsAndFilters) {
  // An amount that the requirement leaves out keeps its placeholder, as in the first row. Amounts
  // come first and filters after them: in the last row, 2 is followed by the mode, both abilities
  // in one value, and the creature filter. Only four values result, so {4} is covered by the space
  // between the ability names.
  static constexpr struct {
    const char *Requirement, *Text, *Expected;
  } CASES[] = {
      {R"({"$type": "DeDaBaRe"})", "Deal {0}", "Deal {0}"},
      {R"({"$type": "DeDaBaRe", "tgam": 300})", "Deal {0}", "Deal 300"},
      {R"({"$type": "DaTaBaRe", "mdta": 50})", "Take {0}", "Take 50"},
      {R"({"$type": "HaCrLeRe", "tgl": 20})", "Level {0}", "Level 20"},
      {R"({"$type": "HaCrLeRe", "tgl": 20, "tgam": 2})", "{0} of level {1}", "2 of level 20"},
      {R"({"$type": "DiLoBaRe"})", "Lose {0}", "Lose {0}"},
      {R"({"$type": "DiLoBaRe", "mdla": 1})", "Lose {0}", "Lose 1"},
      {R"({"$type": "UsAbBaRe", "tgam": 2,
           "ucf": {"ccfl": [{"$type": "CrCaTi"}]},
           "mfl": {"fts": [{"$type": "MaReFi", "drl": ["Win"]}, {"$type": "MaGaMoFi", "dgm": ["raid"]}]},
           "af": {"fts": [{"$type": "AbFiSp", "afs": [{"guid": "bite"}, {"guid": "roar"}]}]}})",
       "{0} {1} {2} {3} {4}", "2 IDS_RAID_LOWERCASE BITE ROAR IDS_FLOCK_LOWERCASE"},
  };
  _data.AddText<AbilityStaticData>("bite", R"({"$type": "AbStDa", "n": "BITE"})");
  _data.AddText<AbilityStaticData>("roar", R"({"$type": "AbStDa", "n": "ROAR"})");
  for (const auto& [requirement, text, expected] : CASES) {
    EXPECT_EQ(Read(text, requirement)->GetDynamicDescription(), expected) << requirement;
  }
  // This requirement supplies only the amount 300, so {1} has no value and an error text comes
  // back.
  EXPECT_TRUE(Read("{0} {1}", CASES[1].Requirement)->GetDynamicDescription().starts_with("Error: "));
}

TEST_F(BattleObjectivesTest, OnlyWonBattlesCountAndOneCoinIsNoReward) {
  _data.AddText<ResourceTypeData>("2", R"({"$type": "CuReDa", "TypeId": 2})");
  _data.AddText<ResourceTypeData>("3", R"({"$type": "CuReDa", "TypeId": 3})");
  _data.AddText<RewardData>("coins", R"({"$type": "RewCuDa", "cur": {"guid": "2"}})");
  // The default reward of Read, with a currency other than that of "coins", so the other cases
  // don't fail because of a single coin.
  _data.AddText<RewardData>("gems", R"({"$type": "RewCuDa", "cur": {"guid": "3"}})");
  const auto damage = [](const std::string& results) {
    return R"({"$type": "DeDaBaRe", "mfl": {"fts": [{"$type": "MaReFi", "drl": [)" + results + "]}]}}";
  };
  // One "Win" among the results is enough; a filter with only "Lose", or no filter, isn't.
  EXPECT_TRUE(Read("TEXT", damage(R"("Tie", "Win")"))->IsValid());
  EXPECT_FALSE(Read("TEXT", damage(R"("Lose")"))->IsValid());
  EXPECT_FALSE(Read("TEXT", R"({"$type": "DeDaBaRe"})")->IsValid());
  EXPECT_FALSE(Read("TEXT", R"({"$type": "DrDiHi"})")->IsValid());
  EXPECT_FALSE(Read("", damage(R"("Win")"))->IsValid());
  EXPECT_FALSE(Read("TEXT", damage(R"("Win")"), "coins")->IsValid());
}

}  // namespace
}  // namespace Zal
