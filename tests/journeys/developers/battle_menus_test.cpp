// A developer begins any battle, reads what its creatures do, and wins it at once.
#include "commands/battle_incubators/daily_battle_incubator.h"
#include "commands/social/gamer_info.h"
#include "core/util/localize.h"
#include "creatures/picker/creature_picker.h"
#include "devtools/menus/battles/battle_debug_text.h"
#include "events/friend_events.h"
#include "features/tournaments/tournament_event_manager.h"
#include "features/tours/tour_helper.h"
#include "tests/journeys/fixtures/battle_fixture.h"
#include "tests/journeys/fixtures/developer_fixture.h"
#include "ui/results/result_layout_controller.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class BattleMenusJourney : public DeveloperSteps<BattleFixture> {
 protected:
  void Play() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 12});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    _world->Step(10, 0.05f);
  }
  // What stands over a species' creature.
  std::string TextOver(const std::string& species) {
    const MatchController& match = MatchController::Instance();
    for (const auto& bar : _world->FindAll<HealthBar>()) {
      const auto text = bar->Owner().GetBelow<DebugText>();
      if (text && bar->Unit() && bar->Unit()->CreatureId == species) return text->GetText();
    }
    return match.IsMatchStarted() ? "nobody" : "no battle";
  }
};

TEST_F(BattleMenusJourney, ADeveloperBeginsABattleAndWinsItAtOnce) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::BattleMain);
  const auto nameOf = [](const char* species) {
    return DataLink<CreatureStaticData>(species).Get()->DevName;
  };
  ASSERT_NO_FATAL_FAILURE(Choose("Player 1's creature 1", nameOf("mossback")));
  ASSERT_NO_FATAL_FAILURE(Choose("Opponent 1's creature 1", nameOf("anvilmaw")));
  LeavePicture("ComposedBattle");
  Press("Start");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  PlayFor(1);
  EXPECT_TRUE(TextOver("mossback").starts_with("Idle\nspeed: ")) << TextOver("mossback");
  OpenMenu(DebugMenuId::Combat);
  Press("Apply");
  EXPECT_TRUE(SeeAnswer().ends_with(": done"));
  OpenMenu(DebugMenuId::Battle);
  Press("No texts");
  Turn("Ids, health and points");
  PlayFor(0.1);
  EXPECT_TRUE(TextOver("anvilmaw").starts_with("id: ")) << TextOver("anvilmaw");
  LeavePicture("DebugTexts");
  Press("Win");
  ASSERT_TRUE(PlayUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
  EXPECT_TRUE(RunUntil([] { return PlayerSave::Instance().PlayerStatus->MatchWinCount == 1; }));
}

TEST_F(BattleMenusJourney, ADeveloperWithoutFriendsFightsOneAllTheSame) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::BattleMain);
  Turn("Friends fight at once");
  CloseMenus();
  EventDelegate::FireChallengeFriend(7, {});
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  EXPECT_EQ(MatchController::Instance().Settings.GameMode, GameMode::FriendlyChallenge);
}

TEST_F(BattleMenusJourney, ADeveloperFightsARaidWithHelpersAndSaysWhatTheyDo) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::BattleMain);
  ASSERT_NO_FATAL_FAILURE(Choose("Mode", "Raid"));
  Press("Start");
  ASSERT_TRUE(PlayUntilPhase(MatchPhase::ActionChoice));
  PlayFor(1);
  EXPECT_EQ(MatchController::Instance().GetMyBattleTeam()->Players.size(), 4u);
  OpenMenu(DebugMenuId::BattleAbility);
  const std::string own = Menu().Row(0).Entry().Label;
  ASSERT_NO_FATAL_FAILURE(Choose(own, "Strike"));
  EXPECT_EQ(Menu().FindRow(own)->Entry().Value, "Strike");
  Press("Send");
  EXPECT_TRUE(RunUntil([] { return !DebugFactory::Instance().IsDebugMenuOpen(); })) << "it is accepted";
  OpenMenu(DebugMenuId::Vote);
  Press("Start vote");
  const std::string account = std::to_string(MatchController::Instance().MyAccountId);
  EXPECT_TRUE(RunUntil([&] { return Menu().FindRow("Votes")->Entry().Value.starts_with(account); }));
  LeavePicture("Votes");
  EXPECT_TRUE(PlayUntil([this] { return bool(_world->Find<ResultLayoutController>()); })) << "he gives up";

  Play();
  OpenMenu(DebugMenuId::BattleMain);
  EXPECT_EQ(Menu().FindRow("Mode")->Entry().Value, "Raid") << "as he left it";
}

TEST_F(BattleMenusJourney, ADeveloperFightsAnyBattleOfTheTour) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::Tour);
  ASSERT_NO_FATAL_FAILURE(PressLine("Battle 1"));
  Press("Fight here");
  const auto& popups = PopupManager::Instance();
  ASSERT_TRUE(RunUntil([&popups] { return popups.IsPopupOpen(PveTeamSelectController::POPUP_ID); }));
  _world->Step(10, 0.05f);
  const auto picker = popups.GetLastPopupOpened()->GetBelow<CreaturePicker>();
  const auto creatures = TourHelper::GetOwnedCreatures();
  for (size_t i = 0; i < 4; i++) picker->Picked.Raise(creatures.at(i));
  _world->Step(10, 0.05f);
  LeavePicture("FightOfTour");
  TapOnPopup("_startButton");
  EXPECT_TRUE(PlayUntil([] { return MatchController::Instance().IsMatchStarted(); }));
}

TEST_F(BattleMenusJourney, ADeveloperChangesWhatHisBattlesBring) {
  const DeveloperMode developer;
  Play();
  OpenMenu(DebugMenuId::DailyIncubator);
  const auto first = [] { return PlayerSave::Instance().Get<DailyBattleIncubatorSave>().Current(); };
  while (!first()->IsFull()) {
    const int32_t points = first()->CurrentPoints;
    ASSERT_NO_FATAL_FAILURE(Press("Points", "+10"));
    ASSERT_TRUE(RunUntil([&] { return first()->CurrentPoints > points; }));
    _world->Step(2, 0.5f);
  }
  LeavePicture("FullIncubator");
  Press("Open");
  EXPECT_TRUE(RunUntil([&] { return first()->CollectingState() == DailyBattleIncubator::State::Cooldown; }));
  EXPECT_TRUE(TapThroughRewards());

  const auto season =
      TournamentEventManager::Instance().GetEarliestTournamentNotSubscribed(TournamentType::Seasonal);
  ASSERT_TRUE(season);
  TournamentEventManager::Instance().TryToSubscribeToTournament(*season);
  ASSERT_TRUE(RunUntil([&] { return season->IsSubscribed(); }));
  _world->Step(10, 0.05f);
  OpenMenu(DebugMenuId::Tournaments);
  ASSERT_NO_FATAL_FAILURE(
      Choose("Tournament", Localize(season->GetSettings().TournamentTitle) + ", " + season->TrackingId));
  const int32_t trophies = PlayerSave::Instance().PlayerStatus->Trophies;
  Press("Score", "+100");
  EXPECT_TRUE(RunUntil([&] { return PlayerSave::Instance().PlayerStatus->Trophies == trophies + 100; }));
  _world->Step(2, 0.5f);
  LeavePicture("ChangedTournament");
  Press("Unsubscribe");
  EXPECT_TRUE(RunUntil([&] { return !season->IsSubscribed(); }));
}

}  // namespace
}  // namespace Zal
