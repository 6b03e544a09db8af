#include <gmock/gmock.h>

#include "creatures/abilities/ability_icon_utils.h"
#include "creatures/abilities/targeting_icon.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/battles/passive_static_data.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// Pictures are called by what they show and their rank.
std::string Look(const std::string& name) {
  return R"({"RoundBackground": {"guid": "round"}, "SquareBackground": {"guid": "square"}, "MainIcon": {"guid": ")" +
         name + R"("}, "SubIcon1": {"guid": ")" + name + R"( 1"}, "SubIcon2": {"guid": ")" + name +
         R"( 2"}})";
}

class IconsTest : public DataManagerFixture {
 protected:
  IconsTest() {
    Ship("BehaviorData/hit", R"({"$type": "BeDaBaDa", "tg": "Enemy", "dm": 10000000})");
    Ship("BehaviorData/crush",
         R"({"$type": "BeDaBaDa", "tg": "Enemy", "dm": 20000000, "sb": true, "db": true})");
    Ship("BehaviorData/heal", R"({"$type": "BeHePeDa", "p": 5000000})");
    Ship("BehaviorData/stun", R"({"$type": "BeEfDuStDa", "ps": 5000000})");
    Ship("BehaviorData/haste", R"({"$type": "BeEfDuBuDeDa", "aa": "Speed", "p": 5000000})");
    Ship("BehaviorData/weaken", R"({"$type": "BeEfDuBuDeDa", "aa": "AttackPower", "p": -1000000})");
    Ship("BehaviorData/breakShield", R"({"$type": "BeEfInDeShDa"})");
    Ship("BehaviorData/sweep", R"({"$type": "BeDaBaDa", "tg": "Enemy", "tc": 4})");
    Ship("BehaviorData/finish", R"({"$type": "BeDaBaDa", "tg": "Enemy", "tr": "LowestHP"})");
    Ship("BehaviorData/cheer", R"({"$type": "BeEfDuBuDeDa", "tg": "Ally", "tc": 4})");
    Ship("BehaviorIconDataDB/damage", R"({"$type": "BeDaBaIcDa", "MinorDefaultIcon": )" + Look("claw") +
                                          R"(, "MajorDefenceBypassIcon": )" + Look("drill") + "}");
    Ship("BehaviorIconDataDB/healing", R"({"$type": "BeHePeIcDa", "MinorIconInfo": )" + Look("heart") + "}");
    Ship("BehaviorIconDataDB/buffs", R"({"$type": "BeBuDeIcDa", "MediumSpeedBuffIconInfo": )" + Look("wing") +
                                         R"(, "AttackDebuffIconInfo": )" + Look("blunt") + "}");
    Ship("BehaviorIconDataDB/stuns", R"({"$type": "BeStIcDa", "MinorIcon": )" + Look("star") + "}");
    Ship("BehaviorIconDataDB/shields", R"({"$type": "BeDeShIcDa", "DestroyShieldIconRound": {"guid": "crack"},
        "DestroyShieldIconSquare": {"guid": "square crack"}, "DestroyShieldIconSingle": {"guid": "broken"}})");
    Ship("BehaviorIconDataDB/smash", R"({"$type": "BePaIcDa", "BehaviorSet": [
        {"$type": "InDaBeTh", "Behavior": {"guid": "damage"}, "MinimumThreshold": 10000000,
         "MaximumThreshold": 20000000},
        {"$type": "InBeTh", "Behavior": {"guid": "stuns"}, "MaximumThreshold": 10000000}], "IconInfo": )" +
                                         Look("hammer") + "}");
    Ship("configuration/AbilityIconConcatenationConfig", R"({"$type": "AbIcCoCf", "IconRankingConfig": [
        {"guid": "smash"}, {"guid": "damage"}, {"guid": "lost"}, {"guid": "healing"}, {"guid": "buffs"},
        {"guid": "stuns"}, {"guid": "shields"}]})");
    LoadPackage();
  }

  static Ptr<AbilityStaticData> MakeAbility(const std::vector<std::string>& behaviors) {
    const auto ability = New<AbilityStaticData>();
    for (const std::string& guid : behaviors) ability->BehaviorList.emplace_back().Behavior.Guid = guid;
    return ability;
  }
  static std::vector<std::string> PicturesOf(const AbilityIconVisualComponent& icon) {
    std::vector<std::string> names;
    for (const ImageLink& picture : icon.BehaviorIcons) names.push_back(picture.Guid);
    return names;
  }
  static std::vector<std::string> PicturesOf(const std::vector<std::string>& behaviors) {
    return PicturesOf(*AbilityIconUtils::GenerateAbilityIconForAbility(MakeAbility(behaviors), false));
  }
};

TEST_F(IconsTest, TheRankingDecidesWhichBehaviourIsLargest) {
  EXPECT_THAT(PicturesOf({"haste", "heal", "hit"}), ElementsAre("claw", "heart 1", "wing 2"));
  EXPECT_THAT(PicturesOf({"hit", "hit", "heal", "haste"}), ElementsAre("claw", "claw 1", "heart 2"));
  EXPECT_THAT(PicturesOf({"crush", "weaken"}), ElementsAre("drill", "blunt 1"))
      << "the first flag that holds";
  EXPECT_THAT(PicturesOf({"heal", "hit", "stun"}), ElementsAre("hammer", "heart 1"))
      << "a run has one picture";
  EXPECT_THAT(PicturesOf({"stun", "hit"}), ElementsAre("claw", "star 1")) << "in its own order only";
  EXPECT_THAT(PicturesOf({"lost"}), IsEmpty());
}

TEST_F(IconsTest, AnAbilityCanRankItsBehavioursItself) {
  const auto ability = MakeAbility({"hit", "heal", "haste", "stun"});
  ability->BehaviorList[1].IgnoreInIconGenerator = true;
  ability->BehaviorList[2].OverrideIconPriority = 1;
  ability->BehaviorList[3].OverrideIconPriority = 0;
  EXPECT_THAT(PicturesOf(*AbilityIconUtils::GenerateAbilityIconForAbility(ability, false)),
              ElementsAre("star", "wing 1", "claw 2"));
}

TEST_F(IconsTest, BrokenShieldsLieOnTopUnlessTheyAreAll) {
  const auto alone = AbilityIconUtils::GenerateAbilityIconForAbility(MakeAbility({"breakShield"}), false);
  EXPECT_THAT(PicturesOf(*alone), ElementsAre("broken"));
  EXPECT_TRUE(alone->Background.IsEmpty() && alone->DestroyShieldIcon.IsEmpty());
  for (const bool isPassive : {false, true}) {
    const auto icon =
        AbilityIconUtils::GenerateAbilityIconForAbility(MakeAbility({"breakShield", "hit"}), isPassive);
    EXPECT_THAT(PicturesOf(*icon), ElementsAre("claw"));
    EXPECT_EQ(icon->Background.Guid, isPassive ? "square" : "round");
    EXPECT_EQ(icon->DestroyShieldIcon.Guid, isPassive ? "square crack" : "crack");
  }
}

TEST_F(IconsTest, ASmallPictureSaysWhomAnAbilityMeetsAmongSeveral) {
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"haste", "hit"})), "Icon_Aimone") << "others before oneself";
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"haste"})), "Icon_Aimself");
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"sweep"})), "Icon_Aimall");
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"cheer"})), "Icon_Aimteam");
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"finish", "cheer"})), "Icon_Aimweakest");
  EXPECT_EQ(TargetingIconOf(*MakeAbility({"lost"})), "");
  const auto chosen = MakeAbility({"finish", "cheer"});
  chosen->BehaviorList[1].IsShownOnAbilityIcon = true;
  EXPECT_EQ(TargetingIconOf(*chosen), "Icon_Aimteam");
}

}  // namespace
}  // namespace Zal
