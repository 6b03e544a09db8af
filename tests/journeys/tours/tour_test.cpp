// A player fights his way through the tour of the week with creatures that keep their wounds, until its boss is beaten.
#include "battle/commands/cheat_commands.h"
#include "commands/battle/cheat_messages.h"
#include "commands/framework/command_ids.h"
#include "creatures/cards/dino_card_health_state.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/command_events.h"
#include "features/node_map/node_map_scene_controller.h"
#include "features/tours/popup_tour_battle_objective.h"
#include "features/tours/popup_tour_celebration.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "features/tours/tour_tab_controller.h"
#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/battle/intro/face_off_creature_card.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/main_menu/bottom_bar_controller.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class TourJourney : public BattlePageFixture {
 protected:
  void BeginWithLevel(int32_t level) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = level});
    DefineCommands<BattleCheatInterfaceManager>(*_world);
    Backend().Change([](Backend::Settings& settings) {
      settings.BattlePace = 0;
      settings.IsForDevelopers = true;
    });
    ASSERT_TRUE(CollectFirstArena());
  }
  // Through the tab on the page of battles.
  bool OpenTour() {
    if (!OpenBattlePage()) return false;
    const auto menu = _world->Find<BattleModeMenuController>();
    Engine::Tap(*Orvex::FindObject(menu->Owner(), "_tourTab")->Get<Engine::Toggle>());
    return SeeMap();
  }
  bool SeeMap() {
    const bool isThere = RunUntil([this] {
      const auto map = _world->Find<NodeMapSceneController>();
      return IsAt(GameState::TourMap) && map && !map->MissionNodes().empty() && !map->IsInMissionUnlockFlow();
    });
    _world->Step(20, 0.05f);
    return isThere;
  }
  bool CloseIntroduction() {
    if (!RunUntil([] { return PopupManager::Instance().IsPopupOpen("PopupTTEScaling"); })) return false;
    _world->Step(5, 0.1f);
    LeavePicture("TourIntroduction");
    TapOnPopup("_closeButton");
    return true;
  }
  bool BeginBattle(int32_t node, int64_t creatures) {
    TourManager::Instance().OpenBattle(node);
    _world->Step(10, 0.05f);
    LeavePicture("TourBattle" + std::to_string(node + 1));
    TapOnPopup("_startButton");
    const auto popup = PopupManager::Instance().GetLastPopupOpened();
    const auto screen = popup ? popup->Get<PveTeamSelectController>() : nullptr;
    if (!screen) return false;
    const auto picker = screen->Owner().GetBelow<CreaturePicker>();
    for (const auto& creature : TourHelper::GetOwnedCreatures()) {
      const auto team = screen->GetTeam();
      if (std::ssize(team) - std::ranges::count(team, "") >= creatures) break;
      if (TourHelper::IsAvailable(*creature)) picker->Picked.Raise(creature);
    }
    _world->Step(10, 0.05f);
    LeavePicture("TourTeam" + std::to_string(node + 1));
    TapOnPopup("_startButton");
    return true;
  }

  bool PlayUntilChoice(int32_t turn = 0) {
    QuickPlayer player;
    return Engine::RepeatUntil(
        [turn] {
          return MatchController::IsValid() && MatchController::Instance().CurrentTurn >= turn &&
                 MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
        },
        [&] {
          player.Play();
          _world->Step(0.2f);
        });
  }
  // Developers can.
  bool EndAtOnce(CheatEndMatchCondition outcome) {
    if (!PlayUntilChoice()) return false;
    _world->Step(20, 0.05f);
    LeavePicture("TourFight" + std::to_string(Save().GetNodeInProgress() + 1));
    const auto end = New<Parameters>();
    end->addParam(BattleCheatParameters::CHEAT_ENDMATCH_CONDITION, outcome);
    EventDelegate::OnExecuteCommand(CommandIds::CHEAT_END_MATCH, end);
    return FightToResult();
  }

  static int64_t Coins() {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Softcash));
  }
  // The latest event of a kind that the maker's collector has; null when there is none.
  Orvex::JsonValue Reported(const std::string& kind) const {
    Orvex::JsonValue latest;
    const Engine::Folder folder(_device + "/persistent/backend/events");
    for (const std::string& file : folder.List()) {
      const std::string lines = folder.Read(file);
      for (const auto& line : Orvex::Split(lines.substr(0, lines.rfind('\n')), '\n'))
        if (Engine::Contains(line, "\"event\":\"" + kind + "\"")) latest = Orvex::JsonValue::Parse(line);
    }
    return latest;
  }
  const TourSave& Save() const { return PlayerSave::Instance().Get<TourSave>(); }
};

TEST_F(TourJourney, WoundsStayUntilTheBossIsBeaten) {
  BeginWithLevel(12);
  ASSERT_TRUE(OpenTour());
  ASSERT_TRUE(CloseIntroduction());
  LeavePicture("TourMap");
  ASSERT_TRUE(BeginBattle(0, 4));
  ASSERT_TRUE(PlayUntilChoice(5)) << "long enough for a wound";
  ASSERT_TRUE(EndAtOnce(CheatEndMatchCondition::Win));
  _world->Step(60, 0.05f);
  LeavePicture("TourResult");
  ASSERT_TRUE(RunUntil([this] { return Reported("UpiPvpPlayer").Find("event") != nullptr; }));
  EXPECT_EQ(Reported("UpiPvpPlayer").Find("itemActionUUID")->ToText(),
            Reported("ItemAction").Find("eventUUID")->ToText());
  const CreatureHpStates wounds = Save().MyCreatureHps;
  EXPECT_FALSE(std::ranges::all_of(wounds, [](const auto& one) { return one.second.IsHealthy(); }));
  LeaveResult();
  ASSERT_TRUE(SeeMap());
  LeavePicture("TourSecondMap");

  ASSERT_EQ(Save().GetNodeInProgress(), 1);
  ASSERT_TRUE(BeginBattle(1, 4));
  ASSERT_TRUE(EndAtOnce(CheatEndMatchCondition::Win));
  LeaveResult();
  ASSERT_TRUE(SeeMap());
  ASSERT_TRUE(BeginBattle(2, 4));
  ASSERT_TRUE(RunUntil([this] { return _world->FindAll<FaceOffCreatureCard>().size() > 4; }))
      << "the boss, and who fights him";
  _world->Step(10, 0.05f);
  LeavePicture("TourBossFaceOff");
  ASSERT_TRUE(EndAtOnce(CheatEndMatchCondition::Win));
  _world->Step(60, 0.05f);
  LeavePicture("TourBossResult");
  LeaveResult();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupTourCelebration::POPUP_ID); }));
  _world->Step(10, 0.05f);
  LeavePicture("TourCelebration");
}

class TourOnEachDevice : public OnEachDevice<TourJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, TourOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(TourOnEachDevice, WhoLosesSeesWhatIsLeftOfHisOpponents) {
  BeginWithLevel(12);
  ASSERT_TRUE(OpenTour());
  ASSERT_TRUE(CloseIntroduction());
  const size_t opponents =
      TourBattles::NamesOfOpponents(*TourBattles::NodeOf(*TourHelper::GetTourBattleEvent(), 0)).size();
  ASSERT_TRUE(BeginBattle(0, 4));
  ASSERT_TRUE(EndAtOnce(CheatEndMatchCondition::Loss));
  _world->Step(60, 0.05f);
  LeavePicture("TourLost");
  const auto shown = _world->Find<ResultOpponents>();
  ASSERT_TRUE(shown);
  const auto cards = shown->Owner().GetAllBelow<ResultUnitCard>();
  EXPECT_EQ(cards.size(), opponents);
  for (const auto& card : cards) EXPECT_TRUE(card->Owner().GetBelow<DinoCardHealthState>());
  // As for who was led back into his battle after a new start.
  Navigation_Persistent_Datas::Instance().BattleModeSubMenuToOpen = GameModeSubMenu::PvpBattles;
  LeaveResult();
  EXPECT_TRUE(SeeMap()) << "he may try again";
}

TEST_F(TourJourney, WhoMakesACreatureStrongerComesBackUnlessHeTurnsToAnotherPage) {
  BeginWithLevel(12);
  ASSERT_TRUE(OpenTour());
  ASSERT_TRUE(CloseIntroduction());
  const auto isChoosing = [] {
    return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID);
  };
  const auto lookAtSheet = [&, this] {
    const auto creature = TourHelper::GetOwnedCreatures().front();
    creature->Dna = 1'000'000;
    PopupManager::Instance().GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(creature);
    _world->Step(10, 0.05f);
    TapOnPopup("_okButton");
    ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
    EXPECT_FALSE(isChoosing());
  };
  TourManager::Instance().StartTeamSelect(0);
  _world->Step(10, 0.05f);
  lookAtSheet();
  Engine::PressBackButton();
  ASSERT_TRUE(RunUntil(isChoosing));
  _world->Step(20, 0.05f);
  LeavePicture("TourTeamAfterSheet");
  EXPECT_TRUE(IsAt(GameState::TourMap)) << "below the selection";

  lookAtSheet();
  Engine::Tap(*_world->Find<BottomBarController>()->GetToggle(MainMenuIndexes::MAP_INDEX));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(60, 0.05f);
  EXPECT_FALSE(isChoosing());
  EXPECT_EQ(ScrollRectSnap::Instance().CurrentScreen(), MainMenuIndexes::MAP_INDEX);
}

// It is played out without him, and he is paid.
TEST_F(TourJourney, WhoIsTornOutOfABattleFindsItsResultOnTheMap) {
  BeginWithLevel(12);
  ASSERT_TRUE(OpenTour());
  ASSERT_TRUE(CloseIntroduction());
  const int64_t coins = Coins();
  ASSERT_TRUE(BeginBattle(0, 4));
  ASSERT_TRUE(PlayUntilChoice());

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<ResultLayoutController>()); }));
  _world->Step(60, 0.05f);
  LeavePicture("TourMissedResult");
  LeaveResult();
  ASSERT_TRUE(OpenTour());
  LeavePicture("TourMapAfterMissedResult");
  EXPECT_FALSE(Save().MyCreatureHps.empty());
  const bool isWon = Save().GetNodeInProgress() == 1;
  EXPECT_EQ(Coins(), coins + (isWon ? 150 : 0));
}

TEST_F(TourJourney, WhoIsInATourWhenItEndsIsLedOut) {
  BeginWithLevel(12);
  ASSERT_TRUE(OpenTour());
  ASSERT_TRUE(CloseIntroduction());
  TourManager::Instance().OpenBattle(0);
  const auto left = TourHelper::GetTourBattleEvent()->Actual.EndIn();
  Backend().Servers()->Advance(*left + Orvex::TimeSpan::FromSeconds(1));
  OrvexNet::NetworkTime& known = OrvexNet::Provider::Resolve<OrvexNet::NetworkTimeProvider>()->GetNetworkTime(
      OrvexNet::Backend::Sorvel1);
  known.Update(*known.Current() + *left + Orvex::TimeSpan::FromSeconds(1));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  _world->Step(20, 0.05f);
  LeavePicture("TourOver");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
  EXPECT_TRUE(_world->Find<MainMenuBattleController>()) << "the other battles are there";
}

}  // namespace
}  // namespace Zal
