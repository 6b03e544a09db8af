// Developers compose battles, and decide what happens in them.
#include "backend/battle_fixture.h"
#include "commands/battle/cheat_messages.h"
#include "commands/battle/computer_accounts.h"

namespace Backend {
namespace {

using namespace Zal;

// Gives a developer two cheat decks of one creature each. Their order matters: the tests expect
// the mossback on seat 0 and the anvilmaw on seat 1.
class BattleCheatsTest : public BattleFixture {
 protected:
  BattleCheatsTest() : BattleFixture({.Level = 12}) {
    // Has to come before the decks are sent, since setting them is itself reserved for developers.
    World->IsForDevelopers = true;
    Cheat_SetDeck_Request decks;
    for (const char* species : {"mossback", "anvilmaw"}) {
      const auto deck = New<CreatureDeck>(CreatureDeckContextId::CHEAT, "MainDeck");
      deck->CreatureList = {species};
      decks.CheatDecks.emplace_back().Decks = {deck};
    }
    EXPECT_EQ(Ask(decks).Result, CommandResults::OK);
  }

  // Starts a battle of the player against a computer opponent, both with cheat decks. The key and
  // what it is about make up the single option of the request; without a key, no options are sent.
  CreateMatch_Response Create(GameMode mode, const std::string& key = "", const std::string& about = "") {
    CreateMatch_Request request;
    request.GameMode = GameModeToString(mode);
    request.IsUsingCheatDeck = true;
    request.PlayerIds = {{Player->Player->Id}, {FirstAccountOf(AIName::Varkhan)}};
    if (!key.empty()) request.Options = New<GameServerMap>(GameServerMap{{key, about}});
    return Ask(request);
  }
  std::string Species(const Match& match, size_t seat) {
    return match.Setup.Seats.at(seat).Deck.at(0)->CreatureDataId;
  }
};

TEST_F(BattleCheatsTest, AnyBattleCanBeFoughtWithAnyCreatures) {
  // Asked of the running brawl, since its id isn't fixed in the test as those of the mission and
  // the raid are.
  const std::string brawl = RunningBrawl()->Get<std::string>("beid");
  const struct {
    GameMode Mode;
    const char* Key;
    std::string About;
  } battles[] = {{GameMode::Pvp_Legacy, "", ""},
                 {GameMode::FriendlyChallenge, "", ""},
                 {GameMode::Campaign, "cmid", "mission_meadow_5"},
                 {GameMode::Brawl, "beid", brawl},
                 {GameMode::Raid, "rdid", "raid_anvilmaw"}};
  for (const auto& battle : battles) {
    const auto made = Create(battle.Mode, battle.Key, battle.About);
    ASSERT_EQ(made.Result, CommandResults::OK) << battle.Key;
    const auto match = MatchesOf(*World).Find(made.MatchLoopUUID);
    EXPECT_EQ(Species(*match, 0), "mossback");
    // In a raid the other seat isn't expected to hold the second cheat deck or the chosen computer
    // player, so just the player's own creature is checked.
    if (match->Setup.Mode != GameMode::Raid) {
      EXPECT_EQ(Species(*match, 1), "anvilmaw");
      EXPECT_EQ(match->Setup.Computer.Name, AIName::Varkhan);
    }
    PlayerReady_Request ready;
    ready.LoopUUID = made.MatchLoopUUID;
    Ask(ready);
    // Ends this battle, so that the player is free for the next one in the list.
    World->Act([&] { match->Surrender(0); });
  }
  // The decks are still stored, yet using them must fail once the world is no longer for
  // developers.
  World->IsForDevelopers = false;
  EXPECT_NE(Create(GameMode::Campaign, "cmid", "mission_meadow_5").Result, CommandResults::OK);
}

TEST_F(BattleCheatsTest, AForcedAbilityHitsAsHardAsWanted) {
  Cheat_SetAbilities_Request force;
  force.LoopUUID = Create(GameMode::Pvp_Legacy).MatchLoopUUID;
  const auto match = MatchesOf(*World).Find(force.LoopUUID);
  PlayerReady_Request ready;
  ready.LoopUUID = force.LoopUUID;
  Ask(ready);
  const auto choice = New<ActionChoiceData>();
  choice->Action = ActionChoiceCommandParameters::ACTION_ABILITY;
  force.CheatPlayersActionChoice = {choice};
  // Being ready isn't enough: the match hasn't come to the choosing phase yet, so the same request
  // is refused now and accepted later.
  EXPECT_EQ(Ask(force).Result, CommandResults::MATCH_IN_WRONG_PHASE);
  while (!match->IsChoosing()) World->Clock.Advance(Orvex::TimeSpan::FromSeconds(1));

  // The request holds this same object, so changing the seat here changes what is sent next.
  // Nobody stands on seat 7, and the answer has to name it.
  choice->PlayerSeatId = 7;
  EXPECT_EQ(Ask(force).InvalidAbilityPlayers, std::vector<int64_t>{7});
  choice->PlayerSeatId = 0;
  EXPECT_EQ(Ask(force).Result, CommandResults::OK);
  Cheat_CombatMultiplier_Request strengthen;
  strengthen.LoopUUID = force.LoopUUID;
  // 100'000 thousandths make a factor of 100, while the opponent's 0 takes all force from his
  // attacks. So the outcome doesn't hang on the creatures' usual strength.
  strengthen.IdMultiplierList = {{match->Field().OnSeat(0)->Id, 100'000}, {match->Field().OnSeat(1)->Id, 0}};
  EXPECT_EQ(Ask(strengthen).Result, CommandResults::OK);
  // The limit of 60 seconds lets the test fail, and not run forever, if the blow doesn't end the
  // battle.
  for (int second = 0; second < 60 && !match->IsOver(); ++second)
    World->Clock.Advance(Orvex::TimeSpan::FromSeconds(1));
  EXPECT_TRUE(match->IsOver()) << "one blow was enough";
  EXPECT_EQ(match->LeadingSide(), 0);
}

}  // namespace
}  // namespace Backend
