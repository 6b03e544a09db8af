// A player goes to a trial isle, and passes its places with battles and hunts.
#include "battle/commands/cheat_commands.h"
#include "commands/battle/cheat_messages.h"
#include "commands/framework/ask.h"
#include "commands/framework/command_ids.h"
#include "core/developers/debug_options.h"
#include "creatures/revive/popup_revive_creature.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "events/command_events.h"
#include "features/isles/isle_hud.h"
#include "features/isles/isle_map.h"
#include "features/isles/isle_tickets.h"
#include "features/isles/popup_isle_celebration.h"
#include "features/isles/popup_isle_creatures.h"
#include "features/isles/popup_isle_objective.h"
#include "features/tutorials/dialogs/popup_tutorial_dialog.h"
#include "map/drone/isle_hunt_result.h"
#include "net/runtime/framework.h"
#include "net/runtime/network_time.h"
#include "session/player/resource_manager.h"
#include "session/states/current_state.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "tests/journeys/fixtures/drone_flight.h"
#include "tests/journeys/fixtures/each_device.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/team_selection/pve_team_select_controller.h"

namespace Zal {
namespace {

class IsleJourney : public BattlePageFixture {
 protected:
  // Through the button on the map.
  bool OpenIsle() {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = 15, .Fortune = Backend::Fortune::Rich});
    DefineCommands<BattleCheatInterfaceManager>(*_world);
    Backend().Change([](Backend::Settings& settings) {
      settings.BattlePace = 0;
      settings.IsForDevelopers = true;
    });
    const auto button = [this] {
      const auto buttons = _world->Find<MapButtons>();
      return buttons ? buttons->Find(MapButtonPlace::Event) : Engine::Ref<Engine::Button>();
    };
    if (!RunUntil([&] { return button() && Engine::WhatBlocksTap(*button()).empty(); })) return false;
    Engine::Tap(*button());
    _world->Step(10, 0.05f);
    LeavePicture("IsleChoice");
    TapOnPopup("_easyButton");
    return SeeMap();
  }
  // The player taps past whatever he is told there, and takes what he has won.
  void Listen() {
    const auto dialog = _world->Find<PopupTutorialDialog>();
    if (dialog && !std::exchange(_isListening, true)) {
      _world->Step(40, 0.05f);
      LeavePicture("IsleDialog" + std::to_string(++_dialogs));
    }
    if (dialog) dialog->Done.Raise();
    if (!dialog) _isListening = false;
    if (const auto popup = PopupManager::Instance().GetPopupById(PopupIsleCelebration::POPUP_ID)) {
      _world->Step(20, 0.05f);
      LeavePicture("IsleCelebration");
      TapPart(*popup, "_okButton");
    }
  }
  bool SeeMap() {
    const bool isThere = RunUntil([this] {
      Listen();
      const auto map = _world->Find<IsleMap>();
      return IsAt(GameState::IsleOfTrial) && map &&
             !LoadingScreenManager::Instance().IsLoadingScreenActive() && !map->IsArriving();
    });
    _world->Step(20, 0.05f);
    return isThere;
  }
  MapNode::Look LookOf(const std::string& node) const {
    const auto found = _world->Find<IsleMap>()->FindNode(node);
    return found ? found->GetLook() : MapNode::Look::Closed;
  }
  static IsleOfTrialManager& Isles() { return IsleOfTrialManager::Instance(); }
  template <class Request>
  void Do(const Request& request) {
    const auto asked = Ask(request);
    ASSERT_TRUE(RunUntil([&asked] { return asked.IsDone(); }));
  }
  // The time passes at once, for the server and for what the client knows of it.
  void Wait(Orvex::TimeSpan time) {
    Backend().Servers()->Advance(time);
    OrvexNet::NetworkTime& known =
        OrvexNet::Provider::Resolve<OrvexNet::NetworkTimeProvider>()->GetNetworkTime(
            OrvexNet::Backend::Sorvel1);
    known.Update(*known.Current() + time);
  }
  void OpenNode(const std::string& node) {
    Isles().OpenNode(node);
    _world->Step(10, 0.05f);
    LeavePicture(node);
  }
  // One that he could raise first comes along as it is.
  void Pick(CreaturePicker& picker, const Ptr<Creature>& creature) {
    picker.Picked.Raise(creature);
    _world->Step(10, 0.05f);
    if (PopupManager::Instance().IsPopupOpen(PopupTwoActionWithBack::POPUP_ID)) TapOnPopup("_secondButton");
  }
  bool Fight(const std::string& node) {
    OpenNode(node);
    TapOnPopup("_startButton");
    const auto popup = PopupManager::Instance().GetLastPopupOpened();
    const auto screen = popup ? popup->Get<PveTeamSelectController>() : nullptr;
    if (!screen) return false;
    const auto picker = screen->Owner().GetBelow<CreaturePicker>();
    const auto fight = DataLink<IsleNodeData>(node).Get().As<FightIsleNodeData>();
    for (const auto& creature : Isles().Current().GetCreatures(*fight->BattleData.Get()))
      if (!creature->CreatureHpState->IsDead) Pick(*picker, creature);
    LeavePicture(node + "_team");
    TapOnPopup("_startButton");
    QuickPlayer player;
    const bool hasBegun = Engine::RepeatUntil(
        [] {
          return MatchController::IsValid() &&
                 MatchController::Instance().CurrentPhase() == MatchPhase::ActionChoice;
        },
        [&] {
          player.Play();
          _world->Step(0.2f);
        });
    if (!hasBegun) return false;
    const auto end = New<Parameters>();
    end->addParam(BattleCheatParameters::CHEAT_ENDMATCH_CONDITION, CheatEndMatchCondition::Win);
    EventDelegate::OnExecuteCommand(CommandIds::CHEAT_END_MATCH, end);
    if (!FightToResult()) return false;
    _world->Step(60, 0.05f);
    LeavePicture(node + "_result");
    LeaveResult();
    return true;
  }

 private:
  bool _isListening = false;
  int _dialogs = 0;
  const DeveloperMode _developer;
};

class IsleOnEachDevice : public OnEachDevice<IsleJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, IsleOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(IsleOnEachDevice, ABattleAndAHuntOpenTheWay) {
  ASSERT_TRUE(OpenIsle());
  LeavePicture("Isle");
  const int64_t tickets = Isles().Current().CountTickets();
  ASSERT_TRUE(Fight("tidal_shelf_landing"));
  ASSERT_TRUE(SeeMap());
  LeavePicture("IsleAfterBattle");
  EXPECT_EQ(LookOf("tidal_shelf_landing"), MapNode::Look::Done);
  ASSERT_EQ(LookOf("tidal_shelf_shallows"), MapNode::Look::Next);
  EXPECT_EQ(Isles().Current().CountTickets(), tickets - 1);

  // The first time, he only shoots once before the battery is empty.
  OpenNode("tidal_shelf_shallows");
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  const auto seeResult = [this] {
    const auto result = _world->Find<IsleHuntResult>();
    return result && result->Owner().IsActive() ? result : nullptr;
  };
  DroneFlight::Aim(*_world);
  DroneFlight::Shoot(*_world);
  for (int i = 0; i < 1000 && !seeResult(); i++) _world->Step(0.1f);
  ASSERT_TRUE(seeResult());
  _world->Step(10, 0.05f);
  LeavePicture("HuntLost");
  TapPart(seeResult()->Owner(), "_retryButton");
  ASSERT_TRUE(RunUntil([&] { return DroneFlight::HasBegun(*_world) && !seeResult(); })) << "at once";
  _world->Step(20, 0.03f);
  for (int shots = 0; shots < 60 && !seeResult(); shots++) {
    DroneFlight::Aim(*_world);
    DroneFlight::Shoot(*_world);
    _world->Step(28, 0.03f);
  }
  ASSERT_TRUE(seeResult());
  _world->Step(10, 0.05f);
  LeavePicture("HuntWon");
  TapPart(seeResult()->Owner(), "_continueButton");
  ASSERT_TRUE(SeeMap());
  LeavePicture("IsleAfterHunt");
  EXPECT_EQ(LookOf("tidal_shelf_shallows"), MapNode::Look::Done);
  EXPECT_EQ(LookOf("tidal_shelf_causeway"), MapNode::Look::Next);
  EXPECT_EQ(LookOf("tidal_shelf_pool"), MapNode::Look::Open);
}

TEST_F(IsleJourney, ThePoolRevivesTheFallenAndTheBossEndsTheIsle) {
  ASSERT_TRUE(OpenIsle());
  const Isle isle = Isles().Current();
  for (const char* const node : {"tidal_shelf_landing", "tidal_shelf_shallows", "tidal_shelf_causeway"}) {
    CheatIotSetNodeState_Request pass;
    pass.EventId = isle.EventId();
    pass.IsleId = isle.Guid();
    pass.NodeGuid = node;
    Do(pass);
  }
  CheatIotSetCreatureDeadOrAlive_Request kill;
  kill.EventId = isle.EventId();
  kill.IsleId = isle.Guid();
  kill.CreatureGuid = "mossback";
  Do(kill);
  const auto fallen = [] { return Isles().Current().GetFallen().size(); };
  ASSERT_EQ(fallen(), 1u);
  PopupManager::Instance().Show(PopupIsleCreatures::POPUP_ID);
  _world->Step(20, 0.05f);
  LeavePicture("IsleCreatures");
  TapOnPopup("_closeButton");
  OpenNode("tidal_shelf_pool");
  const auto pool = PopupManager::Instance().GetLastPopupOpened();
  pool->GetBelow<CreaturePicker>()->Picked.Raise(Isles().Current().GetFallen().front());
  _world->Step(10, 0.05f);
  LeavePicture("PoolChoice");
  TapOnPopup("_reviveButton");
  TapOnPopup("_confirmButton");  // the pool could bring back two
  TapOnPopup("_freeReviveButton");
  EXPECT_TRUE(RunUntil([&] { return fallen() == 0; }));
  ASSERT_TRUE(RunUntil([] { return !PopupManager::Instance().IsPopupOpen(); }));
  ASSERT_TRUE(SeeMap());

  ASSERT_TRUE(Fight("tidal_shelf_lookout"));
  ASSERT_TRUE(SeeMap());
  LeavePicture("IslePassed");
  EXPECT_EQ(LookOf("tidal_shelf_lookout"), MapNode::Look::Done);

  Do(kill);
  PopupManager::Instance().Show(PopupIsleCreatures::POPUP_ID);
  _world->Step(10, 0.05f);
  PopupManager::Instance().GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(
      Isles().Current().GetFallen().front());
  _world->Step(10, 0.05f);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupReviveCreature::POPUP_ID))
      << "there is no battle left for it";
}

TEST_F(IsleJourney, TicketsAreSoldOnTheIsle) {
  ASSERT_TRUE(OpenIsle());
  const auto ticket = Isles().Current().Data().IsleTicketResource.Get()->TypeId;
  const auto count = [&] { return ResourceManager::Instance().GetCurrencyAmount(ticket); };
  IsleProgression& isle = PlayerSave::Instance().Get<IOTSave>().IsleList.front();
  isle.FreeTicketUsage = Isles().Current().Data().TicketCount;
  TypeAmount none;
  none.ResourceType = ticket;
  ResourceManager::Instance().SetCurrencies({none});
  OpenNode("tidal_shelf_landing");
  LeavePicture("NoTickets");
  TapOnPopup("_startButton");
  LeavePicture("TicketOffer");
  TapOnPopup("_buyButton");
  ASSERT_TRUE(RunUntil([&] { return count() >= 3; }));
  ASSERT_TRUE(TapThroughRewards());
  ASSERT_TRUE(RunUntil([&] { return Isles().Current().CountPurchasesLeft() == 2; }));
  EXPECT_GT(Isles().Current().TimeToNextPurchase(), 0);
  _world->Step(10, 0.05f);
  LeavePicture("TicketsBought");
}

TEST_F(IsleJourney, FreeTicketsAreBackAfterMidnight) {
  ASSERT_TRUE(OpenIsle());
  const int64_t wait = IsleTickets::TimeToFreeOnes(Isles().Current());
  if (wait == 0) GTEST_SKIP() << "It is the isle's last day.";
  const int64_t tickets = Isles().Current().CountTickets();
  ASSERT_TRUE(Fight("tidal_shelf_landing"));
  ASSERT_TRUE(SeeMap());
  ASSERT_EQ(Isles().Current().CountTickets(), tickets - 1);
  Wait(Orvex::TimeSpan::FromMilliseconds(wait + 1000));
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen("PopupIsleNewTickets"); }));
  _world->Step(10, 0.05f);
  LeavePicture("NewTickets");
  EXPECT_EQ(Isles().Current().CountTickets(), tickets);
}

// Nothing is paid before the hunt has ended.
TEST_F(IsleJourney, WhoseGameIsKilledOnAHuntHasHisDartsAndHisWay) {
  ASSERT_TRUE(OpenIsle());
  const Isle isle = Isles().Current();
  CheatIotSetNodeState_Request pass;
  pass.EventId = isle.EventId();
  pass.IsleId = isle.Guid();
  pass.NodeGuid = "tidal_shelf_landing";
  Do(pass);
  const auto countDarts = [] {
    return ResourceManager::Instance().GetCurrencyAmount(static_cast<int32_t>(SorvelResourceType::Dart));
  };
  const int64_t darts = countDarts();
  OpenNode("tidal_shelf_shallows");
  TapOnPopup("_startButton");
  ASSERT_TRUE(RunUntil([this] { return DroneFlight::HasBegun(*_world); }));
  DroneFlight::Aim(*_world);
  DroneFlight::Shoot(*_world);

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  ASSERT_TRUE(RunUntil([] { return IsleOfTrialManager::IsActive(); }));
  EXPECT_EQ(countDarts(), darts);
  Isles().Enter();
  ASSERT_TRUE(SeeMap());
  EXPECT_EQ(LookOf("tidal_shelf_shallows"), MapNode::Look::Next);
}

TEST_P(IsleOnEachDevice, WhoMakesACreatureStrongerComesBackToTheIsle) {
  ASSERT_TRUE(OpenIsle());
  PopupManager::Instance().Show(PopupIsleCreatures::POPUP_ID);
  const auto creatures = Isles().Current().GetCreatures();
  const auto ready = std::ranges::find_if(creatures, [](const auto& one) { return one->IsEvolveReady(); });
  ASSERT_NE(ready, creatures.end());
  PopupManager::Instance().GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(*ready);
  _world->Step(10, 0.05f);
  LeavePicture("TripOffer");
  TapOnPopup("_confirmButton");
  const auto lookAtSheet = [this] {
    ASSERT_TRUE(RunUntilState(GameState::CharacterSheet));
    ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
    _world->Step(20, 0.05f);
    LeavePicture("SheetFromIsle");
    EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
    Engine::PressBackButton();
    ASSERT_TRUE(SeeMap());
  };
  lookAtSheet();
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupIsleCreatures::POPUP_ID); }))
      << "he may look after others, too";
  TapOnPopup("_closeButton");

  OpenNode("tidal_shelf_landing");
  TapOnPopup("_startButton");
  PopupManager::Instance().GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(*ready);
  _world->Step(10, 0.05f);
  TapOnPopup("_okButton");
  lookAtSheet();
  EXPECT_TRUE(RunUntil([] {
    return PopupManager::Instance().IsPopupOpen(PveTeamSelectController::POPUP_ID);
  })) << "he picks his team then";
}

TEST_F(IsleJourney, TheWildIsleIsAStepAway) {
  ASSERT_TRUE(OpenIsle());
  TapPart(_world->Find<IsleHud>()->Owner(), "_infoButton");
  LeavePicture("IsleInfo");
  TapOnPopup("_closeButton");
  TapPart(_world->Find<IsleHud>()->Owner(), "_otherIsleButton");
  ASSERT_TRUE(
      RunUntil([this] { return Isles().IsHardMode && _world->Find<IsleMap>()->FindNode("storm_reef_eye"); }));
  ASSERT_TRUE(SeeMap());
  LeavePicture("WildIsle");
  EXPECT_EQ(LookOf("storm_reef_breakers"), MapNode::Look::Next);
  Engine::SceneObject& hud = _world->Find<IsleHud>()->Owner();
  const auto zoom = Orvex::FindObject(hud, "_zoomButton")->GetBelow<Engine::Text>();
  EXPECT_EQ(zoom->GetText(), "Near view");
  TapPart(hud, "_zoomButton");
  EXPECT_EQ(zoom->GetText(), "Far view");
  _world->Step(10, 0.1f);
  LeavePicture("IsleFromFar");
}

TEST_F(IsleJourney, WhoIsOnAnIsleWhenItClosesIsLedOut) {
  ASSERT_TRUE(OpenIsle());
  OpenNode("tidal_shelf_landing");
  const int64_t end = Isles().Current().EndTime();
  Wait(Orvex::TimeSpan::FromMilliseconds(end - _world->Clock.UnixMilliseconds() + 1000));
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen());
}

}  // namespace
}  // namespace Zal
