#include "session/player/player_save.h"

#include <gmock/gmock.h>

#include "commands/creatures/bookmarks.h"
#include "commands/creatures/decks.h"
#include "commands/framework/fake_session.h"
#include "core/setup/setup.h"
#include "data/framework/running_game.h"
#include "data/manager/data_manager_fixture.h"
#include "data/records/battles/tournament_rule_data.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/resource_kinds.h"
#include "engine/core/listeners.h"
#include "events/collection_events.h"
#include "events/player_events.h"
#include "session/player/creature_deck_factory.h"
#include "session/player/game_answers.h"
#include "session/player/resource_manager.h"

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum CreatureDeckContextId;

class PlayerSaveTest : public DataManagerFixture {
 protected:
  PlayerSaveTest() {
    Ship("RarityStaticData/rare", R"({"$type": "RaStDa", "uda": 50, "fusionMinimumLevel": 3,
                                      "LabEvolutionTable": [{"Level": 1, "PowerCoef": 10000000}]})");
    for (const std::string guid : {"rex", "ant", "bee"}) {
      Ship("CreatureStaticData/" + guid,
           R"({"$type": "CrStDa", "el": true, "r": {"guid": "rare"}, "dna": {"guid": ")" + guid +
               R"(_dna"}})");
      Ship("ResourceTypeData/" + guid + "_dna", R"({"$type": "CrDNARe"})");
    }
    Ship("CreatureStaticData/old", R"({"$type": "CrStDa", "dep": true})");
    Ship("Recipe/fusion", R"({"$type": "Rec", "Result": {"guid": "bee"}, "Ingredient1": {"guid": "rex"}})");
  }
  PlayerSave& Save() {
    LoadPackage();
    return PlayerSave::Instance();
  }

  static Ptr<Creature> Make(const std::string& species, int32_t level = 1, int64_t dna = 0) {
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = level;
    creature->Dna = dna;
    return creature;
  }
  static Ptr<CreatureDeck> MakeDeck(CreatureDeckContextId context, const std::string& subId,
                                    std::vector<std::string> creatures) {
    const auto deck = New<CreatureDeck>(context, subId);
    deck->CreatureList = std::move(creatures);
    return deck;
  }
  static std::vector<std::string> SpeciesOf(const PlayerSave::Creatures& creatures) {
    std::vector<std::string> species;
    for (const auto& creature : creatures) species.push_back(creature->CreatureDataId);
    return species;
  }
};

TEST_F(PlayerSaveTest, OwnedCreaturesTakeThePlaceOfDiscoveredOnes) {
  PlayerSave& save = Save();
  save.TryToDiscoverCreature(Make("rex", 0, 60), false);
  save.TryToDiscoverCreature(Make("ant", 0, 60), true);
  EXPECT_THAT(SpeciesOf(save.GetReadyToCreateCreatureList()), ElementsAre("rex"))
      << "new ones have what he has";
  EXPECT_TRUE(save.IsUnlockable(*save.GetCreature("rex")));
  save.TryToDiscoverCreatures({Make("of tomorrow", 0), Make("old", 0)}, true);

  save.AddCreatures({Make("gone"), Make("old"), Make("rex")});
  save.AddCreatures({Make("bee"), Make("rex", 2)});
  EXPECT_THAT(SpeciesOf(save.OwnedCreatures()), ElementsAre("rex", "bee"))
      << "species that can't be played, or that are gone, are left out, and the others still arrive";
  EXPECT_THAT(SpeciesOf(save.AllCreatures()), ElementsAre("ant", "rex", "bee"));
  const Ptr<CreatureStaticData> rex = DataManager::Instance().GetCreatureData("rex");
  EXPECT_EQ(save.GetOwnedCreature(*rex)->Level, 2);
  EXPECT_EQ(save.GetOwnedCreature("rex"), save.GetOwnedCreature(*rex));
  EXPECT_TRUE(save.IsCreatureOwned(*rex->DnaResource()));
  EXPECT_TRUE(save.IsCreatureDiscovered("rex"));
  EXPECT_FALSE(save.IsCreatureOwned("ant"));
  EXPECT_EQ(save.GetCreature(""), nullptr);

  const auto bee = DataManager::Instance().GetCreatureData("bee");
  EXPECT_FALSE(save.IsHybridAvaliable(*bee));
  save.AddCreature(Make("rex", 3));
  EXPECT_TRUE(save.IsHybridAvaliable(*bee));

  save.Reset();
  EXPECT_THAT(save.AllCreatures(), IsEmpty());
  EXPECT_EQ(save.GetCreature(*rex), nullptr);
}

TEST_F(PlayerSaveTest, EveryKindOfBattleHasItsDecksOnlyWhereTheGameSaysSo) {
  for (const bool isContextual : {false, true}) {
    Ship("configuration/BattleConfiguration",
         std::string(R"({"$type": "Bcfg", "cdeck": )") + (isContextual ? "true}" : "false}"));
    DataManager::Destroy();
    PlayerSave& save = Save();
    save.Reset();
    save.AddCreatures({Make("rex"), Make("ant")});
    save.AddCreatureDeck(MakeDeck(RAID, "", {"ant"}));
    save.AddCreatureDeck(MakeDeck(PVP, "", {"rex", "sold", "ant"}));
    save.AddCreatureDeck(MakeDeck(PVP, "", {"bee"}));
    EXPECT_THAT(SpeciesOf(save.GetCreaturesInDeck(PVP)), ElementsAre("rex", "ant"));
    EXPECT_EQ(save.GetCreaturesInDeck(RAID).size(), isContextual ? 1u : 2u);
    EXPECT_EQ(bool(save.TryGetCreatureDeck(BRAWL, "none")), !isContextual);
    EXPECT_EQ(save.GetAllDecks().front()->DeckContext, "PVP");
    EXPECT_TRUE(save.IsCreatureInAnyBlockSanctuaryDeck(*save.GetCreature("rex")));

    save.UpdateDeck(MakeDeck(PVP, "MainDeck", {"ant"}));
    EXPECT_THAT(CreatureDeckFactory::CreateDeck(FRIENDLYBATTLE, "")->CreatureList, ElementsAre("ant"));
    EXPECT_THAT(CreatureDeckFactory::CreateDeck(RAID, "")->CreatureList, IsEmpty());
  }
}

TEST_F(PlayerSaveTest, AMissingDeckIsMadeAndKeptAtTheServer) {
  Ship("configuration/BattleConfiguration", R"({"$type": "Bcfg", "cdeck": true})");
  PlayerSave& save = Save();
  save.AddCreatures({Make("rex"), Make("ant"), Make("bee")});
  Setup::RunAll(_world);
  const FakeSession session(_world);
  const auto deck = save.GetCreatureDeck(RAID);
  EXPECT_EQ(save.GetCreatureDeck(RAID), deck);
  ASSERT_EQ(session.Server->Sent.size(), 1u);
  EXPECT_THAT(session.Server->Latest<UpdateDeckList_Request>().Decks, ElementsAre(deck));

  deck->CreatureList = {"rex", "ant"};
  save.SwapCreature(*save.GetCreature("rex"), *save.GetCreature("ant"), RAID);
  EXPECT_THAT(deck->CreatureList, ElementsAre("rex", "ant")) << "nobody plays twice";
  save.SwapCreature(*save.GetCreature("rex"), *save.GetCreature("bee"), RAID);
  EXPECT_THAT(deck->CreatureList, ElementsAre("bee", "ant"));
}

TEST_F(PlayerSaveTest, CreaturesShowTheDnaAndTheBookmarksThatTheServerConfirms) {
  Ship("ResourceTypeData/rex_dna", R"({"$type": "CrDNARe", "TypeId": 1001})");
  PlayerSave& save = Save();
  save.AddCreatures({Make("rex"), Make("ant")});
  TypeAmount dna;
  dna.ResourceType = 1001;
  dna.ResourceAmount = 70;
  ResourceManager::Instance().SetCurrencies({dna});
  EXPECT_EQ(save.GetCreature("rex")->Dna, 70);
  EXPECT_EQ(save.GetCreature("ant")->Dna, 0);

  save.Reset();
  save.AddCreatures({Make("ant")});
  save.TryToDiscoverCreature(Make("rex", 0), true);
  EXPECT_EQ(save.GetCreature("rex")->Dna, 70) << "he had it before he met one";

  const auto bee = DataManager::Instance().GetCreatureData("bee");
  save.TryUpdateCreatureBookmark(*bee, 1, false);
  EXPECT_EQ(save.GetCreature("bee"), nullptr);
  save.TryUpdateCreatureBookmark(*bee, 1, true);
  save.AddCreature(Make("bee"));
  EXPECT_EQ(save.GetCreature("bee")->CreatureBookmarkIndex, 2) << "the server hadn't heard of it yet";
  save.SyncCreatureBookmarkWithServer({{"bee", 1}, {"rex", 3}, {"gone", 1}});
  EXPECT_EQ(save.GetCreature("bee")->CreatureBookmarkIndex, 1);
  EXPECT_EQ(save.GetCreature("rex")->CreatureBookmarkIndex, 3);

  Setup::RunAll(_world);
  const FakeSession session(_world);
  save.CleanAllBookmarks();
  EXPECT_EQ(session.Server->Latest<SetCreatureBookmark_Request>().CreatureBookMarkMap,
            (CreatureBookmarks{{"bee", 0}, {"rex", 0}}));
}

struct NoAnt : ITournamentRuleData {
  bool IsCreatureValid(const ICreature& creature) const override {
    return dynamic_cast<const Creature&>(creature).CreatureDataId != "ant";
  }
};
// Allows teams in which a creature of this level plays.
struct NeedsLevel : ITournamentTeamRuleData {
  explicit NeedsLevel(int32_t level) : Level(level) {}
  std::vector<Ptr<ICreature>> GetInvalidCreatures(const std::vector<Ptr<ICreature>>& team) const override {
    Tries++;
    for (const auto& creature : team) {
      if (creature->GetLevel() == Level) return {};
    }
    return team;
  }
  std::vector<Ptr<CreatureStaticData>> GetProhibitedCreatures(
      const std::vector<Ptr<CreatureStaticData>>&, const Ptr<CreatureStaticData>&,
      const std::vector<Ptr<CreatureStaticData>>&) const override {
    return {};
  }
  const int32_t Level;
  mutable int Tries = 0;
};

TEST_F(PlayerSaveTest, ATournamentsTeamIsTheFirstThatAllRulesAllow) {
  std::vector<Ptr<Creature>> candidates = {Make("ant", 0)};
  for (int32_t level = 1; level <= 20; level++)
    candidates.push_back(Make("c" + std::to_string(level), level));
  TournamentRules rules;
  rules.ForCreatures = {New<NoAnt>()};
  EXPECT_EQ(CreatureDeckFactory::ChooseTeam(candidates, rules).front()->Level, 1);

  const auto rule = New<NeedsLevel>(10);
  rules.ForTeams = {rule};
  EXPECT_THAT(SpeciesOf(CreatureDeckFactory::ChooseTeam(candidates, rules)),
              ElementsAre("c1", "c2", "c3", "c4", "c5", "c6", "c7", "c10"));
  EXPECT_EQ(rule->Tries, 3);

  const auto impossible = New<NeedsLevel>(99);
  rules.ForTeams = {impossible};
  EXPECT_EQ(CreatureDeckFactory::ChooseTeam(candidates, rules).back()->Level, 8);
  const int32_t oneByOne = 20;  // after the whole teams, each creature is tried by itself
  EXPECT_EQ(impossible->Tries, CreatureDeckFactory::MAX_GENERATION_TRY + oneByOne);
  candidates.resize(4);
  EXPECT_EQ(CreatureDeckFactory::ChooseTeam(candidates, rules).size(), 3u);
  EXPECT_THAT(CreatureDeckFactory::ChooseTeam({}, rules), IsEmpty());
}

TEST_F(PlayerSaveTest, RecordsAndEventsLearnAboutThePlayer) {
  Ship("configuration/PlayerExperienceCurveDB", R"({"$type": "PlExDB", "lvltb": [{"lvl": 4, "nxexp": 70}]})");
  PlayerSave& save = Save();
  std::vector<int32_t> changed;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::CurrenciesChanged,
                [&changed](const std::vector<int32_t>& types) { changed = types; });
  TypeAmount coins;
  coins.ResourceType = 2;
  coins.ResourceAmount = 40;
  ResourceManager::Instance().SetCurrencies({coins});
  EXPECT_THAT(changed, ElementsAre(2));

  const RunningGame& game = RunningGame::Current();
  EXPECT_EQ(game.ResourceAmount(2), 40);
  save.AddCreatures({Make("rex")});
  EXPECT_TRUE(game.OwnsCreature("rex"));
  EXPECT_EQ(game.FindCreature(*DataManager::Instance().GetCreatureData("ant")), nullptr);

  EXPECT_FALSE(game.IsInSanctuary("rex")) << "nobody knows";
  Answer<&RunningGame::IsInSanctuary>([](const std::string& species) { return species == "rex"; });
  EXPECT_TRUE(game.IsInSanctuary("rex"));
  Answer<&RunningGame::IsInSanctuary>(nullptr);

  save.PlayerStatus->Level = 2;
  EventDelegate::OnLevelUpOccurred(1, 5);
  EXPECT_EQ(game.PlayerLevel(), 3);
  EXPECT_EQ(save.PlayerStatus->Experience, 5);
  EXPECT_EQ(save.PlayerStatus->ExperienceToNextLevel, 70);

  PlayerSave::Destroy();
  EXPECT_EQ(RunningGame::Current().PlayerLevel(), 1);
}

}  // namespace
}  // namespace Zal
