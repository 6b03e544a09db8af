/*
 * Tests how requirements put their values into an achievement's description, how progress is
 * counted and when prerequisites lock an achievement. A test writes a requirement as JSON, the
 * fixture wraps it in an achievement and reads it through in-memory data with the record tokens
 * registered, and the checks then ask the requirement that comes out. The same data object plays
 * the running game, so a test sets the player's state on it, such as Level or Achievements, before
 * it asks.
 */
#include <gmock/gmock.h>

#include "data/framework/memory_data.h"
#include "data/records/achievements/achievement_v2_data.h"
#include "data/records/creatures/creature_skin_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/tokens.h"
#include "net/protocol/game_server_map.h"

namespace Zal {
namespace {

using OrvexNet::GameServerMap;
using testing::StartsWith;

// GoogleTest builds the fixture anew for each test, so records, player state and the count start
// afresh and no test sees what another one set.
class AchievementsTest : public testing::Test {
 protected:
  // An achievement with this requirement.
  Ptr<AchievementV2Data> Read(const std::string& requirement) {
    // A new guid for each call, achievement0, achievement1 and so on, so that one test can read
    // many requirements without two records under the same name.
    const std::string guid = "achievement" + std::to_string(_count++);
    return _data.AddText<AchievementV2Data>(guid, R"({"Desc": "{0} of {1}", "rqd": )" + requirement + "}")
        .Get();
  }

  // Requirements link to creatures, abilities, resources, emotes and more, hence the tokens of
  // eight areas.
  MemoryData _data{RegisterAchievementRecords, RegisterAbilityRecords, RegisterBattleRecords,
                   RegisterCreatureRecords,    RegisterFeatureRecords, RegisterMapRecords,
                   RegisterResourceRecords,    RegisterSocialRecords};
  int _count = 0;
};

// --- How descriptions are worded. Keys without a text read as themselves.

class DescriptionTest : public AchievementsTest {
 protected:
  DescriptionTest() {
    const auto rex = _data.Add("rex", New<CreatureStaticData>());
    rex->LocalizedKeyName = "Rex";
    // The skin is added only further down, which works because a link holds a guid.
    rex->SkinList = {DataLink<CreatureSkinData>("red")};
    _data.Add("ant", New<CreatureStaticData>())->LocalizedKeyName = "Ant";
    _data.Add("red", New<CreatureSkinData>())->LocalizedName = "Red";
    // In no creature's SkinList, so a requirement for this skin gets "CreatureStaticData Error" in
    // place of a creature's name.
    _data.Add("stray", New<CreatureSkinData>())->LocalizedName = "Stray";
    _data.AddText<RarityStaticData>("rare", R"({"$type": "RaStDa", "localizedName": "RARE"})");
    // One element against the two of mixed: a filter with both classes is expected to yield just
    // Pure, even though it lists mixed first.
    _data.AddText<CreatureClass>("pure",
                                 R"({"$type": "CrCl", "NameLocId": "Pure", "Elem": [{"guid": "a"}]})");
    _data.AddText<CreatureClass>(
        "mixed", R"({"$type": "CrCl", "NameLocId": "Mixed", "Elem": [{"guid": "a"}, {"guid": "b"}]})");
    _data.AddText<AbilityStaticData>("bite", R"({"$type": "AbStDa", "n": "BITE"})");
    _data.AddText<AbilityStaticData>("roar", R"({"$type": "AbStDa", "n": "ROAR"})");
    _data.AddText<ResourceTypeData>("coins", R"({"$type": "CuReDa", "TypeId": 2})");
    // TypeId 2 above has a name, IDS_RESOURCE_COINS; TypeId 3 is the case without one, which reads
    // "(ResourceNotFound)".
    _data.AddText<ResourceTypeData>("tokens", R"({"$type": "CuReDa", "TypeId": 3})");
    _data.AddText<ResourceTypeData>("scent", R"({"$type": "PhReDa", "pod": {"guid": "smell"}})");
    _data.AddText<PheromoneData>("smell", R"({"$type": "Peda", "pdti": "IDS_SMELL"})");
    // The loop variable is a std::string so that + can join it to the literals. The part before
    // the underscore counts too: glad_1 and glad_2 together read as the theme GLAD, while glad_1
    // and sad_1 fall back to the first emote's name.
    for (const std::string emote : {"glad_1", "glad_2", "sad_1"}) {
      _data.AddText<EmoteData>(emote, R"({"$type": "EmDa", "devName": ")" + emote + "\"}");
    }
  }

  // The values for a description, with bars between them. A word that begins with $ stands for a filter.
  std::string ValuesOf(std::string requirement) {
    // Order matters: $rexant must come before $rex, since the words are replaced one after another
    // throughout the text. The other way round, the $rex within $rexant would be filled first and
    // leave a stray "ant" behind the JSON.
    static constexpr std::pair<std::string_view, std::string_view> FILTERS[] = {
        {"$rare", R"({"ccfl": [{"$type": "CrCaRa", "ccrd": {"guid": "rare"}}]})"},
        {"$rexant", R"({"ccfl": [{"$type": "CrCaSp", "ccs": [{"guid": "rex"}, {"guid": "ant"}]}]})"},
        {"$rex", R"({"ccfl": [{"$type": "CrCaSp", "ccs": [{"guid": "rex"}]}]})"},
        {"$classes", R"({"ccfl": [{"$type": "CrCaCl", "cccd": [{"guid": "mixed"}, {"guid": "pure"}]}]})"},
        {"$raids",
         R"({"fts": [{"$type": "MaReFi", "drl": ["Win"]}, {"$type": "MaGaMoFi", "dgm": ["raid"]}]})"},
        {"$skills", R"({"fts": [{"$type": "AbFiSp", "afs": [{"guid": "bite"}, {"guid": "roar"}]}]})"},
        {"$incubators", R"({"icfl": [{"$type": "InCaRa", "icr": {"guid": "rare"}},
                                     {"$type": "InCaRa", "icr": {"guid": "rare"}}]})"},
        {"$missions", R"({"mvtfl": [{"$type": "MiV2IsSp"}, {"$type": "MiV2Ty", "mtf": "ba"}]})"}};
    for (const auto& [word, filter] : FILTERS) requirement = Orvex::Replace(requirement, word, filter);
    std::vector<std::string> texts;
    for (const auto& value : Read(requirement)->Requirement->GetDynamicSubstrings()) {
      texts.push_back(value.Text());
    }
    // An empty value still leaves its bar, so "2|5|" means three values of which the last is
    // empty.
    return Orvex::Join(texts, "|");
  }
};

TEST_F(DescriptionTest, EachKindGivesItsValuesInTheOrderOfItsTexts) {
  // The amount isn't shown by every kind, nor always first. Without tgam it reads 1 or 0 depending
  // on the kind, as with ScUsRe and EmUsRe. PlSaCrRe shows "2|Rex" for one creature, but with two
  // it names both and drops the amount; of the drone scores Excellent and Great, the text names
  // Great.
  static constexpr std::pair<const char*, const char*> EXAMPLES[] = {
      {R"({"$type": "CoDnRe", "tgam": 500, "dna": $rare})", "500|RARE_LOWERCASE"},
      {R"({"$type": "CoDnDiCrRe", "dnaa": 50, "noc": 3, "dna": $classes})", "50|3|Pure"},
      // A certain creature is owned only once.
      {R"({"$type": "CrOwRe", "tgam": 3, "ocf": $rex})", "Rex"},
      {R"({"$type": "CrOwRe", "tgam": 3, "ocf": $rare})", "3|RARE_LOWERCASE"},
      {R"({"$type": "CrAtLeRe", "tgam": 1, "mcl": 9, "ocf": $rare})", "9|RARE_LOWERCASE"},
      {R"({"$type": "PlSaCrRe", "tgam": 2, "scf": $rex})", "2|Rex"},
      {R"({"$type": "PlSaCrRe", "tgam": 2, "scf": $rexant})", "Rex|Ant"},
      {R"({"$type": "CaSaRe", "tgam": 7, "caty": "pl", "dna": $rare})", "7|IDS_RESOURCE_TOYS|RARE_LOWERCASE"},
      {R"({"$type": "CaSaRe", "tgam": 7, "caty": "pl", "dna": $rex})", "7|Rex"},
      {R"({"$type": "HaBoRe", "tgam": 2, "titg": 5, "reti": "All"})", "2|5|"},
      {R"({"$type": "EnMaRe", "tgam": 4, "scf": $rare, "mfl": $raids, "bof": $rex})",
       "4|Rex|IDS_RAID_LOWERCASE|RARE_LOWERCASE"},
      {R"({"$type": "DeCrRe", "af": $skills, "mfl": $raids, "dcf": $rex})", "IDS_RAID_LOWERCASE|BITE|Rex"},
      {R"({"$type": "PvToRe", "dif": 2})", "IDS_STRIKE_EVENT_EXPERIENCED"},
      {R"({"$type": "DrScRe", "tgam": 2, "drscs": ["Excellent", "Great"]})", "2|IDS_DRONE_SCORE_GREAT"},
      {R"({"$type": "DrHiScRe", "tgam": 1, "dhst": 900})", "900|1"},
      {R"({"$type": "CoMiRe", "tgam": 5, "mfl": $missions})",
       "5|IDS_PASS_SPECIAL_LOW|IDS_PASS_CHOICE_MISSION_TYPE_BATTLE"},
      {R"({"$type": "CoInRe", "ity": "PVP", "icfl": $incubators})",
       "1|RARE_LOWERCASERARE_LOWERCASE IDS_RESOURCE_PVP_INCUBATOR"},
      {R"({"$type": "AcInRe"})", "1|"},
      {R"({"$type": "CoReRe", "tgam": 9, "ret": {"guid": "coins"}})", "9|IDS_RESOURCE_COINS"},
      {R"({"$type": "CoReRe", "tgam": 9, "ret": {"guid": "tokens"}})", "9|(ResourceNotFound)"},
      {R"({"$type": "ScUsRe", "rsl": [{"guid": "scent"}]})", "1|IDS_RESOURCE_SMELL"},
      {R"({"$type": "ScUsRe"})", "1|IDS_RESOURCE_SCENTCAPSULES"},
      {R"({"$type": "EmUsRe", "tgam": 3, "emoli": [{"guid": "glad_1"}]})", "3|IDS_EMOTE_GLAD_1"},
      {R"({"$type": "EmUsRe", "emoli": [{"guid": "glad_1"}, {"guid": "glad_2"}]})", "0|IDS_EMOTE_THEME_GLAD"},
      {R"({"$type": "EmUsRe", "emoli": [{"guid": "glad_1"}, {"guid": "sad_1"}]})", "0|IDS_EMOTE_GLAD_1"},
      {R"({"$type": "CrSkAcRe", "tgskns": [{"guid": "red"}]})", "Red|Rex"},
      {R"({"$type": "CrSkAcRe", "tgskns": [{"guid": "stray"}]})", "Stray|CreatureStaticData Error"},
      {R"({"$type": "CrSkAcRe", "tgskns": [{"guid": "red"}, {"guid": "stray"}]})", "Red, Stray"},
      {R"({"$type": "CaPrRe", "tgchap": 2})", "2|IDS_CAMPAIGN_CHAPTER_TITLE_2_LOWERCASE"},
      {R"({"$type": "CaPrRe", "tgchap": 2, "tgmis": 4})", "4"},
      {R"({"$type": "DaLoRe", "tgam": 0})", ""},
  };
  // The JSON is printed with a failure, and EXPECT rather than ASSERT lets the remaining examples
  // run.
  for (const auto& [requirement, values] : EXAMPLES) EXPECT_EQ(ValuesOf(requirement), values) << requirement;
}

TEST_F(DescriptionTest, ATextWithoutTheRightPlacesSaysSo) {
  // The description is the fixture's "{0} of {1}", and the values 2 and 3 fill both places.
  EXPECT_EQ(Read(R"({"$type": "ReFrPrRe", "tgam": 2, "tfpt": 3})")->GetDynamicDescription(), "2 of 3");
  // Values that don't fit the places come out as a text that begins with "Error: ", not as an
  // exception. With a target of 0 the text stays as it is, places included.
  EXPECT_THAT(Read(R"({"$type": "DaLoRe", "tgam": 2})")->GetDynamicDescription(), StartsWith("Error: "));
  EXPECT_EQ(Read(R"({"$type": "DaLoRe", "tgam": 0})")->GetDynamicDescription(), "{0} of {1}");
}

// --- Progress

TEST_F(AchievementsTest, TheServerCountsMostProgress) {
  const Ptr<RequirementData> requirement = Read(R"({"$type": "CoDnRe", "tgam": 10})")->Requirement;
  // Both forms of a number are read, the string "15" and the plain 5. The first feeds the
  // progress, the second its debug counterpart.
  const GameServerMap nothing, more{{"rqam", "15"}, {"dbgrqam", 5}};
  EXPECT_EQ(requirement->GetCurrentAmount(nothing), 0);
  EXPECT_EQ(requirement->GetCurrentProgressPercentage(nothing), 0);
  EXPECT_EQ(requirement->GetCurrentAmount(more), 15);
  // 15 of 10 gives 1.5: the share isn't capped at 1. The debug amount, 5 of 10, gives 0.5.
  EXPECT_FLOAT_EQ(requirement->GetCurrentProgressPercentage(more), 1.5F);
  EXPECT_FLOAT_EQ(requirement->GetCurrentProgressPercentageDebug(more), 0.5F);
  EXPECT_EQ(requirement->GetProgressStringRepresentation(more), "Current Amount: 15");
}

TEST_F(AchievementsTest, WhatTheClientKnowsItCountsItself) {
  _data.Add("red", New<CreatureSkinData>());
  _data.Add("blue", New<CreatureSkinData>());
  // The player has "gone" too, but it isn't among the wanted skins, so red alone counts: 1 of 2.
  _data.Collectibles = {"red", "gone"};
  _data.ClearedChapters = {"first"};
  _data.RewardArena = 4;
  _data.Level = 7;
  _data.TutorialComplete = true;
  // Each example is also handed 20 from the server, which shows who does the counting. An empty
  // tgskns is still counted by the client, 0 of 0, whereas with no tgskns at all the server's 20
  // stands against the 30 of tgam. In the last one, a CaPrRe that names no chapter, the largest
  // int64_t as target keeps it out of reach.
  static constexpr struct {
    const char* Requirement;
    int64_t Amount, Target;
  } EXAMPLES[] = {
      {R"({"$type": "CrSkAcRe", "tgskns": [{"guid": "red"}, {"guid": "blue"}]})", 1, 2},
      {R"({"$type": "CrSkAcRe", "tgskns": []})", 0, 0},
      {R"({"$type": "CrSkAcRe", "tgam": 30})", 20, 30},
      {R"({"$type": "CaPrV2Re", "tgchps": [{"guid": "first"}, {"guid": "second"}]})", 1, 2},
      {R"({"$type": "ArReRe", "taren": 5})", 4, 5},
      {R"({"$type": "PlLvRe", "lvl": 10})", 7, 10},
      {R"({"$type": "FtCoRe"})", 1, 1},
      {R"({"$type": "CaPrRe"})", 0, std::numeric_limits<int64_t>::max()},
  };
  for (const auto& [json, amount, target] : EXAMPLES) {
    const Ptr<RequirementData> requirement = Read(json)->Requirement;
    EXPECT_EQ(requirement->GetCurrentAmount({{"rqam", 20}}), amount) << json;
    EXPECT_EQ(requirement->GetTargetAmount(), target) << json;
  }
}

TEST_F(AchievementsTest, RequirementsAreLockedWhileOneOfThemIs) {
  AchievementV2Data achievement;
  EXPECT_FALSE(achievement.AreAchievementRequirementsLocked());
  // Neither guid has a record in the data; the check needs just the guids.
  achievement.PrerequisiteAchievements = {DataLink<AchievementV2Data>("a"), DataLink<AchievementV2Data>("b")};
  _data.Achievements = {"a"};
  EXPECT_TRUE(achievement.AreAchievementRequirementsLocked());
  // The same achievement is asked again after the player's state has changed, so its answer must
  // not be remembered from the first time.
  _data.Achievements = {"a", "b"};
  EXPECT_FALSE(achievement.AreAchievementRequirementsLocked());
}

}  // namespace
}  // namespace Zal
