// Battles between two people, each with a whole game of his own, and the way back into them.
#include <algorithm>
#include <fstream>

#include "backend/administration/administration.h"
#include "backend/framework/command_table.h"
#include "battle/model/match_update_parameters.h"
#include "commands/battle/matchmaking_messages.h"
#include "commands/framework/command_ids.h"
#include "devtools/options/options_tool.h"
#include "engine/files/file.h"
#include "events/battle_result_events.h"
#include "events/command_events.h"
#include "events/emote_events.h"
#include "events/match_events.h"
#include "features/live_events/brawl_event_manager.h"
#include "features/matchmaking/matchmaking_commands.h"
#include "session/player/player_save.h"
#include "tests/journeys/fixtures/quick_player.h"
#include "tests/journeys/fixtures/shared_backend.h"

namespace Zal {
namespace {

using Backend::SecondProcess;

class TwoPlayersJourney : public SharedBackendFixture {
 protected:
  void GoToMainMenu() {
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return _world->Scenes.Find("MainMenu") != nullptr; }));
  }
  // A search ends after a minute, so both begin at once.
  void MeetOpponent(const std::string& folder) {
    GoToMainMenu();
    Write(folder + "/ready", "");
    ASSERT_TRUE(RunUntil([&folder] {
      return std::ifstream(folder + "/../own/ready").good() &&
             std::ifstream(folder + "/../other/ready").good();
    }));
    LookForOpponent(GameMode::Pvp_Legacy);
  }
  // As somebody who has so many trophies that he meets people, whatever the server says of them meanwhile.
  void LookForOpponent(GameMode mode) {
    MatchController::Instance().Settings.GameMode = mode;
    if (mode == GameMode::Brawl)
      MatchController::Instance().EventId = BrawlEventManager::GetEarliestRunningBrawlEvent()->TrackingId;
    OpenSearch(New<Parameters>());
    ASSERT_TRUE(RunUntil([] {
      PlayerSave::Instance().PlayerStatus->Trophies = 400;
      return MatchController::Instance().IsMatchStarted();
    }));
  }
  // Nobody is found at the game's own server, and the game's data names the one for matchmaking.
  void StartBackendWithMatchmaking() {
    StartBackend({.Level = 12}, [](Backend::Settings& settings) {
      settings.AddCommands = [](Backend::CommandTable& commands) {
        commands.Add<MatchmakingMakeRequest>(
            [](Backend::Session&, const MatchmakingMakeRequest&, OrvexNet::MatchmakingMakeResponse&) {});
      };
    });
    SwitchOnMatchmakingServer();
  }
  // As an operator does it.
  void SwitchOnMatchmakingServer() {
    const Engine::Folder data("assets/data/configuration");
    auto battles = Orvex::JsonValue::Parse(data.Read("BattleConfiguration.json"));
    (*battles.As<Orvex::JsonValue::Object>())["useglobalmatchmaking"] = true;
    const std::string access =
        _home.PathOf(std::string("server/persistent/backend/") + Backend::Administration::ACCESS);
    OptionsTool(Orvex::SorvelConnectionInfo::SignIn(access)).Set("BATTLE_CFG", battles.ToJson());
  }
  bool PlayUntil(const std::function<bool()>& isOver) {
    QuickPlayer player;
    return Engine::RepeatUntil(isOver, [&] {
      player.Play();
      _world->Step(0.5f);
    });
  }
  // What he saw of the battle: the health of all creatures at the end of each turn, and who won.
  std::string Fight() {
    std::string seen;
    Ptr<Parameters> result;
    Engine::Listeners listeners;
    const MatchController& match = MatchController::Instance();
    listeners.Add(EventDelegate::MatchPhaseActionResolutionExit, [&] {
      std::map<int32_t, int32_t> health;
      for (const auto& team : match.Teams())
        for (const auto& player : team->Players)
          for (const auto& unit : match.Units().GetUnitsForAccountId(player->AccountId))
            health[unit->Id] = std::max(unit->CurrentHp, 0);
      for (const auto& [id, hp] : health) seen += std::to_string(id) + ":" + std::to_string(hp) + " ";
      seen += "| ";
    });
    listeners.Add(EventDelegate::ShowUpResultScreen, [&](const Ptr<Parameters>& shown) { result = shown; });
    EXPECT_TRUE(PlayUntil([&] { return bool(result); }));
    if (!result) return seen + "no end";
    return seen + "won by " + std::to_string(result->getParam(MatchUpdateParameters::WINNER_ID));
  }
  static void Write(const std::string& path, const std::string& text) { std::ofstream(path) << text; }
};

TEST_F(TwoPlayersJourney, TwoPeopleMeetAndSeeTheSameBattle) {
  const auto fight = [this](const Told& told) {
    StartGameAs(told);
    MeetOpponent(told[0]);
    return Fight();
  };
  if (const auto told = SecondProcess::Told()) return Write((*told)[0] + "/seen", fight(*told));
  StartBackend({.Level = 12});
  SecondProcess other(Words("other"));
  const std::string seen = fight(Words("own"));
  ASSERT_TRUE(other.Succeeds());
  EXPECT_GT(std::ranges::count(seen, '|'), 2) << seen;
  EXPECT_EQ(seen, Engine::ReadFile(_home.PathOf("other/seen")));
}

TEST_F(TwoPlayersJourney, TheServerForMatchmakingBringsThemTogetherWhenTheGamesDataSaysSo) {
  const auto meet = [this](const Told& told) {
    StartGameAs(told);
    MeetOpponent(told[0]);
    for (const auto& team : MatchController::Instance().Teams())
      for (const auto& player : team->Players) EXPECT_FALSE(IsAIAccount(player->AccountId));
  };
  if (const auto told = SecondProcess::Told()) return meet(*told);
  StartBackendWithMatchmaking();
  SecondProcess other(Words("other"));
  meet(Words("own"));
  EXPECT_TRUE(other.Succeeds());
}

TEST_F(TwoPlayersJourney, WhoLooksForABrawlThereAloneFightsTheComputer) {
  StartBackendWithMatchmaking();
  StartGameAs(Words("own"));
  GoToMainMenu();
  LookForOpponent(GameMode::Brawl);
  EXPECT_EQ(MatchController::Instance().GetAllPlayerSeatId().size(), 8u);
}

// The server goes on with the battle, in which nobody chooses meanwhile.
TEST_F(TwoPlayersJourney, WhoseGameIsKilledGoesOnInHisBattle) {
  const MatchController* match = nullptr;
  const auto isInTurn = [&match](int32_t turn) {
    return [&match, turn] { return match->IsMatchStarted() && match->CurrentTurn >= turn; };
  };
  if (const auto told = SecondProcess::Told()) {
    StartGameAs(*told);
    GoToMainMenu();
    match = &MatchController::Instance();
    MatchController::Instance().Settings.GameMode = GameMode::Pvp_Legacy;
    MatchController::Instance().SetAccountsIdInTheMatch({{match->MyAccountId}, {-30}});
    EventDelegate::OnExecuteDefaultCommand(CommandIds::CREATE_MATCH);
    ASSERT_TRUE(PlayUntil(isInTurn(1)));
    Write((*told)[0] + "/fights", "");
    RunUntil([] { return false; });
    return;
  }
  StartBackend({.Level = 12});
  const Told words = Words("own");
  const SecondProcess killed(words);
  ASSERT_TRUE(Engine::RepeatUntil([&] { return std::ifstream(words[0] + "/fights").good(); }, [] {}));
  killed.Kill();

  StartGameAs(words);
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  match = &MatchController::Instance();
  ASSERT_TRUE(RunUntil([&] { return match->IsMatchStarted() && !match->IsCatchingUp(); }));
  EXPECT_TRUE(RunUntil([&] { return !match->GetUnitsOnBoard().empty(); }));
  _world->Step(5, 0.05f);
  LeavePicture("Rejoined");
  EXPECT_THAT(Fight(), testing::HasSubstr("won by"));
}

}  // namespace
}  // namespace Zal
