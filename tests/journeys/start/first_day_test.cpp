// The first day of a new player, as the tutorial leads him: from the first start to his first battle in the arena.
#include "backend/battle/matches.h"
#include "backend/framework/command_table.h"
#include "base/support/monotonic_time.h"
#include "battle/model/match_update_parameters.h"
#include "commands/campaign/campaign_progression.h"
#include "commands/framework/ask.h"
#include "commands/session/kill_switch.h"
#include "commands/tours/tour_messages.h"
#include "content/bundles/asset_bundle_manager.h"
#include "core/developers/debug_options.h"
#include "creatures/roster/roster_section_controller.h"
#include "data/records/tutorials/tap_steps.h"
#include "engine/device/device.h"
#include "events/map_events.h"
#include "events/match_events.h"
#include "events/session_events.h"
#include "features/campaign/popup_campaign_objective.h"
#include "features/growth_guide/growth_guide_manager.h"
#include "features/growth_guide/popup_growth_guide.h"
#include "features/node_map/node_map_scene_controller.h"
#include "features/tutorials/step_player.h"
#include "features/tutorials/steps/popup_welcome_gift.h"
#include "map/world/gps/gps_component.h"
#include "map/world/gps/location_permissions.h"
#include "map/world/location_manager.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/popup_legal.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/start_up/bootstrap_controller.h"
#include "session/start_up/content_modules.h"
#include "tests/journeys/fixtures/battle_page_fixture.h"
#include "tests/journeys/fixtures/each_device.h"
#include "tests/journeys/fixtures/led_journey.h"
#include "tests/journeys/fixtures/tell_age.h"
#include "tests/session/line.h"
#include "ui/battle/tutorial/tutorial_battle_controller.h"
#include "ui/battle_tab/battle_mode_menu_controller.h"
#include "ui/popups/generic/popup_ok_cancel.h"
#include "ui/widgets/bobbing_arrow.h"

namespace Zal {
namespace {

class FirstDayJourney : public LedJourney<BattlePageFixture> {
 protected:
  ~FirstDayJourney() override { _world.reset(); }  // before the line

  // On a new device he agrees to the terms first. A child says so.
  void Begin(const char* age = nullptr) {
    StartGame();
    Backend().Change([&](Backend::Settings& settings) {
      settings.NewPlayers = {.IsFirstDay = true};
      settings.AddCommands = _commands;
      settings.BattlePace = 0;
      if (_content) settings.Content = Engine::Folder(_content->Path());
      if (age) settings.Country = "US";
    });
    _world->Get<Engine::Device>().Permissions.UsualAnswer = _mayBeFound;
    _line.emplace(Backend().Servers()->GamePort());
    _world->Find<OrvexNetWrapper>()->Settings->Values["GameServerPort"] = int64_t{_line->Port()};
    if (std::exchange(_isKnown, true)) return;
    if (age) TellAge(age);
    SeePopup(PopupLegal::POPUP_ID);
    TapOnPopup("_proceedButton");
  }
  void TellAge(const char* age) {
    SeePopup(PopupAgeGate::POPUP_ID);
    PressAgeKeys(*_world, age);
    ConfirmAge(*_world);
  }
  // He has allowed that the device finds him.
  bool PlayUntilLastCreature() {
    return PlayUntil([this] {
      return LocationPermissions::GetLocationPermissionState() == LocationPermissionState::Granted &&
             _world->Find<RadarDinoController>();
    });
  }

  std::optional<Backend::Line> _line;  // to the game server
  std::function<void(Backend::CommandTable&)> _commands;
  std::optional<Engine::TemporaryFolder> _content;
  Engine::PermissionStatus _mayBeFound = Engine::PermissionStatus::Allowed;
  bool _isKnown = false;
};

class FirstDayOnEachDevice : public OnEachDevice<FirstDayJourney> {};
INSTANTIATE_TEST_SUITE_P(Devices, FirstDayOnEachDevice, EACH_DEVICE, &NameOfDevice);

TEST_P(FirstDayOnEachDevice, LeadsToTheFirstBattleInTheArena) {
  Begin();
  ASSERT_TRUE(PlayUntil(&IsComplete));
  EXPECT_EQ(PlayerSave::Instance().GetCreaturesInDeck(CreatureDeckContextId::PVP).size(), 4u);
  // He closes what all players see first.
  for (int i = 0; i < 10; i++) {
    _world->Step(25, 0.04f);
    LeaveNext("free");
    PopupManager::Instance().CloseAllPopup();
  }
  // The page of battles remembers where he fought.
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::BATTLE_INDEX));
  ASSERT_TRUE(RunUntilState(GameState::CampaignMap));
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<BattleModeMenuController>()); }));
  _world->Step(40, 0.05f);
  LeaveNext("campaign");
  Engine::Tap(*Orvex::FindObject(_world->Find<BattleModeMenuController>()->Owner(), "_pvpTab")
                   ->Get<Engine::Toggle>());
  ASSERT_TRUE(OpenBattlePage());
  EnterSeason();
  LeaveNext("arena");
  TapBattle();
  ASSERT_TRUE(RunUntilState(GameState::Battle));
  EXPECT_TRUE(RunUntil([] { return MatchController::Instance().IsMatchStarted(); }));
}

// It begins when he has created his first creature. What his first ones need is there from the start on.
TEST_F(FirstDayJourney, GoesOnWhileTheRestOfTheContentIsDownloaded) {
  _content.emplace();
  _content->Write("global/film.txt", std::string(10 << 20, 'x'));
  _content->Write("films/film.txt", std::string(30 << 20, 'x'));
  Begin();
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(AssetBundleManager::Instance().Manifest.IsBundleCachedOrLocal("global"));
  ASSERT_TRUE(PlayUntil([] { return Steps() == 4; }));
  EXPECT_TRUE(RunUntil([] { return !AssetsDownloadBootstrapModule::NeedToLateDownloadAB(); }));
  EXPECT_TRUE(AssetBundleManager::Instance().Manifest.IsBundleCachedOrLocal("films"));
}

// Somebody else may have allowed this device to find its player. Far from the middle of its map, a finger misses
// the creatures.
TEST_F(FirstDayJourney, BeginsInAMadeUpTownForWhoMayBeFoundAlready) {
  Begin();
  for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
    _world->Get<Engine::Device>().Permissions.Set(name, Engine::PermissionStatus::Allowed);
  {
    Walk walk(*_world);
    ASSERT_TRUE(
        RunUntil([this] { return GpsComponent::IsRunning() && _world->Find<RadarDinoController>(); }));
    _world->Step(20, 0.05f);
    EXPECT_LT(LocationManager::Instance().CurrentPlayerVectPosition().Length(), 1);
    const OrvLatLng real = walk.Place();
    walk.GoTo(Engine::InterfaceSystem::Of(*_world).ScreenSize * 0.3f);
    walk.Step(1);
    EXPECT_EQ(walk.Place(), real) << "he would go on through his own town after the tutorial";
  }
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

// Another card shows his creature then. He looks for as long as he holds or moves the list.
TEST_F(FirstDayJourney, LeadsToHisCreatureAlsoAfterALookThroughTheCollection) {
  Begin();
  ASSERT_TRUE(
      PlayUntil([this] { return RosterGlobalState::Instance().FtueTarget && _world->Find<BobbingArrow>(); }));
  auto& list = *_world->Find<RosterSectionController>()->Owner().GetBelow<VirtualCanvasView>();
  auto& finger = Engine::InterfaceInput::Of(*_world);
  const Engine::Vector2 middle = list.Viewport().WorldRectangle().Centre();
  LeaveNext("arrow");
  finger.Press(middle);
  for (int i = 1; i <= 60; i++) {
    finger.MoveTo({middle.X, middle.Y + std::min(i, 10) * 60.0f});
    _world->Step(0.05f);
  }
  LeaveNext("looks");
  EXPECT_FALSE(_world->Find<BobbingArrow>());
  finger.Release();
  EXPECT_TRUE(RunUntil([this] { return bool(_world->Find<BobbingArrow>()); }));
  EXPECT_TRUE(PlayUntil([] { return IsAt(GameState::CharacterSheet); }));
}

// As when the day begins, or when the device finds its player late.
TEST_F(FirstDayJourney, GoesOnWhenTheMapComesAnew) {
  Begin();
  ASSERT_TRUE(PlayUntil([this] { return bool(_world->Find<RadarDinoController>()); }));
  EventDelegate::ReloadMap();
  EXPECT_TRUE(PlayUntil([steps = Steps()] { return Steps() > steps; }));
}

// On foot, or by bus.
TEST_F(FirstDayJourney, BringsTheLastCreatureToWhoLeavesItBehind) {
  Begin();
  ASSERT_TRUE(PlayUntilLastCreature());
  Walk walk(*_world);
  for (int i = 0; i < 100; i++) {
    walk.Appear({walk.Place().Lat - 2e-5, walk.Place().Lng});
    walk.Step(1);
    _world->Step(5, 0.1f);
  }
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

TEST_F(FirstDayJourney, GoesOnWhenTheDeviceFindsItsPlayerLate) {
  Begin();
  auto& device = _world->Get<Engine::Device>().Location;
  device.IsEnabledByUser = false;
  ASSERT_TRUE(PlayUntilLastCreature());
  _world->Step(20, 0.05f);
  device.IsEnabledByUser = true;
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

// As after a line that was away for long. He may be on the other side of the world.
TEST_F(FirstDayJourney, LeavesTheMadeUpTownAlsoWhenTheGameComesAnewBeforeTheDeviceFindsItsPlayer) {
  const auto enable = [this](bool isOn) { _world->Get<Engine::Device>().Location.IsEnabledByUser = isOn; };
  Begin();
  enable(false);
  ASSERT_TRUE(PlayUntilLastCreature());
  EventDelegate::FireReloadingGame();
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  enable(false);
  _world->Step(20, 0.05f);
  enable(true);
  ASSERT_TRUE(PlayUntilLastCreature());
  constexpr float METRES = 1000;
  EXPECT_LT(LocationManager::Instance().CurrentPlayerVectPosition().Length(), METRES);
}

// Phones end games at any moment. In these, the server knows more than the player has seen, or less.
TEST_F(FirstDayJourney, GoesOnWhereItWasClosed) {
  const struct {
    const char* Name;
    std::function<bool()> IsNow;
  } moments[] = {
      {"in the first hunt", [this] { return _did == "dart"; }},
      {"while his creature is created", [] { return PlayerSave::Instance().OwnedCreatures().size() == 1; }},
      {"in the first battle", [] { return MatchController::Instance().CurrentTurn >= 1; }},
      {"while he takes the gift", [this] { return _did == "gift"; }},
      {"while he is asked for a name", [] { return IsOpen(PopupRename::POPUP_ID); }},
      {"when he has told his name", [] { return IsOpen(PopupChoosePicture::POPUP_ID); }},
      {"while the last reward is shown", &GrowthGuideManager::HasCollectedMission},
  };
  _mayBeFound = Engine::PermissionStatus::Denied;
  for (const auto& moment : moments) {
    SCOPED_TRACE(moment.Name);
    Begin();
    ASSERT_TRUE(PlayUntil(moment.IsNow));
    EXPECT_FALSE(IsComplete());
  }
  Begin();
  ASSERT_TRUE(PlayUntil(&IsComplete));
  EXPECT_EQ(PlayerSave::Instance().OwnedCreatures().size(), 4u);
  EXPECT_TRUE(PlayerSave::Instance().GetCreature("emberfin")) << "it comes to him when he can't walk there";
}

// Longer than the server repeats what it has to tell.
TEST_F(FirstDayJourney, KnowsHoursLaterThatHeHasWonHisFirstBattle) {
  Begin();
  ASSERT_TRUE(PlayUntil([] { return MatchController::Instance().CurrentTurn >= 1; }));
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  for (int minutes = 0; minutes < 120; minutes += 2)
    Backend().Servers()->Advance(Orvex::TimeSpan::FromMinutes(2));
  Orvex::MonotonicTime::LetSleep(Orvex::TimeSpan::FromHours(2));
  _world->SetPaused(false);
  ASSERT_TRUE(Engine::RepeatUntil([] { return !IsAt(GameState::Battle); },
                                  [this] {
                                    Orvex::MonotonicTime::LetPass(Orvex::TimeSpan::FromSeconds(0.1));
                                    _world->Step(0.1f);
                                  }));
  EXPECT_TRUE(
      PlayerSave::Instance().Get<CampaignProgression>().IsClearedOrCompletedState("mission_meadow_1"));
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

TEST_F(FirstDayJourney, DoesWithoutTheGuideWhenThatIsSwitchedOffMeanwhile) {
  Begin();
  ASSERT_TRUE(PlayUntil([] { return IsOpen(PopupGrowthGuide::POPUP_ID); }));
  _commands = [](Backend::CommandTable& commands) {
    commands.AllowsReplacing = true;
    commands.Add<GetKillSwitch_Request>(
        [](const auto&, const GetKillSwitch_Request&, GetKillSwitch_Response& answer) {
          answer.Config.GrowthGuide = true;
        });
  };
  Begin();
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

TEST_F(FirstDayJourney, LeadsBackToTheGuideWhoClosesItOrLooksElsewhere) {
  const auto isGuideOpen = [] { return IsOpen(PopupGrowthGuide::POPUP_ID); };
  Begin();
  ASSERT_TRUE(PlayUntil(isGuideOpen));
  _world->Step(5, 0.05f);  // the list still glides to its reward
  PopupManager::Instance().Close(PopupGrowthGuide::POPUP_ID);
  ASSERT_TRUE(PlayUntil(isGuideOpen));
  _world->SetPaused(true);
  ASSERT_TRUE(RunUntil([] { return !LoginManager::Instance().IsConnected(); }));
  _world->SetPaused(false);
  EXPECT_TRUE(PlayUntil(&IsComplete));
  EXPECT_FALSE(GrowthGuideManager::TrackSave()->HasUncollectedMissionReward())
      << "it stays open until he has all that waits in it";
}

TEST_F(FirstDayJourney, EndsForWhoTakesOneRewardAndClosesTheGuide) {
  Begin();
  ASSERT_TRUE(PlayUntil([] {
    return GrowthGuideManager::HasCollectedMission() && !RewardCollectController::Instance().IsUnderWay();
  }));
  TapOnPopup("_closeButton");
  EXPECT_TRUE(PlayUntil(&IsComplete));
  EXPECT_TRUE(GrowthGuideManager::TrackSave()->HasUncollectedMissionReward());
}

// Nothing of the former player's is in his way.
TEST_F(FirstDayJourney, BeginsAnewForWhoHasDeletedHisAccount) {
  Begin();
  ASSERT_TRUE(PlayUntil([] { return Steps() == 2; }));
  EventDelegate::FireRevokePermissionsAndPurgeCredentials();
  SeePopup(PopupLegal::POPUP_ID);
  TapOnPopup("_proceedButton");
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsFallbackScreenShown; }));
  TapPart(_world->Find<BootstrapController>()->Owner(), "_visitorButton");
  ASSERT_TRUE(PlayUntil([] { return FTUE::Instance().IsPlaying() && Steps() == 0; }));
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

TEST_F(FirstDayJourney, BeginsAnewWhenAStepFails) {
  bool fails = true;
  Begin();
  auto& play = _world->Get<TutorialKinds>().Steps[typeid(NavigateToRoster)];
  play = [usual = play, &fails](const Ptr<FTUEStep>& step) {
    if (std::exchange(fails, false)) throw Engine::InvalidOperation("Something has led him elsewhere.");
    return usual(step);
  };
  ASSERT_TRUE(PlayUntil([&] { return !fails; }));
  ASSERT_TRUE(RunUntilState(GameState::Bootstrap));
  EXPECT_TRUE(PlayUntil(&IsComplete));
}

// As when the servers have a newer tutorial than this version. He hasn't got a single creature then.
TEST_F(FirstDayJourney, OpensTheGameToWhomTheTutorialFailsTwice) {
  int failures = 0;
  const auto fail = [&failures](const auto&) -> Engine::Routine {
    failures++;
    throw Engine::InvalidOperation("This version can't play it.");
  };
  Begin();
  ASSERT_TRUE(RunUntil([&] {
    _world->Get<TutorialKinds>().Steps[typeid(FTUEStepSequence)] = fail;
    return IsComplete();
  }));
  EXPECT_EQ(failures, 2);
  EXPECT_TRUE(PlayUntil([this] { return bool(_world->Find<RadarDinoController>()); }));
}

// He is quicker than who tells him which one is the first.
TEST_F(FirstDayJourney, LetsHimCloseAMissionThatHeCanNotPlayYet) {
  Begin();
  ASSERT_TRUE(PlayUntil([this] {
    const auto map = _world->Find<NodeMapSceneController>();
    return IsAt(GameState::CampaignMap) && map && !map->MissionNodes().empty();
  }));
  for (const bool usesBackButton : {false, true}) {
    PopupCampaignObjective::OpenPopup("mission_meadow_3");
    SeePopup(PopupCampaignObjective::POPUP_ID);
    _world->Step(60, 0.05f);
    usesBackButton ? Engine::PressBackButton() : TapOnPopup("_closeButton");
    EXPECT_FALSE(IsOpen(PopupCampaignObjective::POPUP_ID));
    _world->Step();
  }
  // The one that he has chosen stays.
  ASSERT_TRUE(PlayUntil([] { return IsOpen(PopupCampaignObjective::POPUP_ID); }));
  _world->Step(5, 0.05f);
  for (const bool isOffered : {true, false}) {
    Engine::PressBackButton();
    EXPECT_EQ(IsOpen(PopupOkCancel::POPUP_ID), isOffered);
    EXPECT_TRUE(IsOpen(PopupCampaignObjective::POPUP_ID));
  }
  EXPECT_TRUE(PlayUntil([] { return Steps() > 2; }));
}

// It would lead him out of that one.
TEST_F(FirstDayJourney, LetsNobodyBeginTheSecondMissionAtOnce) {
  Begin();
  EXPECT_TRUE(PlayUntil([this] {
    const auto map = _world->Find<NodeMapSceneController>();
    return map && map->MissionNodes().size() > 1 && !map->MissionNodes()[1]->Sibling<MapNode>().IsEnable &&
           PlayerSave::Instance().Get<CampaignProgression>().IsClearedOrCompletedState("mission_meadow_1");
  }));
}

TEST_F(FirstDayJourney, GoesOnInABattleWhoseLineBroke) {
  Begin();
  ASSERT_TRUE(PlayUntil([] { return Steps() == 2; }));
  ASSERT_TRUE(PlayUntil([] { return MatchController::Instance().CurrentTurn >= 1; }));
  _line->Break();
  ASSERT_TRUE(RunUntil([this] { return _line->Refusals >= 2; }));
  _line->Mend();
  // His time passes faster than the line's: he would take it for lost.
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsConnected(); }));
  ASSERT_TRUE(PlayUntil([] { return Steps() == 4; }));
  EXPECT_TRUE(FTUE::Instance().IsPlaying());
}

TEST_F(FirstDayJourney, TeachesTheFirstDuelAlsoToWhoLeftItAtItsFirstWords) {
  const auto isTaught = [this] {
    const auto lesson = _world->Find<TutorialBattleController>();
    return lesson && lesson->GetCurrentBattleActionId() == TutorialBattleActionId::DialogCompleted;
  };
  Begin();
  ASSERT_TRUE(PlayUntil(isTaught));
  Begin();
  EXPECT_TRUE(PlayUntil([&] { return isTaught() || Steps() > 2; }));
  EXPECT_EQ(Steps(), 2) << "the server has fought it for him";
}

TEST_F(FirstDayJourney, LetsWhoLostHisFirstBattleTryAgain) {
  const DeveloperMode developer;
  _commands = [](Backend::CommandTable& commands) {
    commands.AllowsReplacing = true;
    commands.Add<CheatResetTourCompletionCount_Request>(
        [](Backend::Session& session, const auto&, const auto&) {
          const auto match = Backend::MatchesOf(session.Player->World).Find(*session.Player);
          for (const auto& fighter : match->Field().Fighters)
            fighter->Hp = fighter->Side == 0 ? 1 : fighter->MaxHp();
        });
  };
  Begin();
  ASSERT_TRUE(PlayUntil([] { return Steps() == 2 && MatchController::Instance().CurrentTurn >= 1; }));
  const auto weakened = Ask(CheatResetTourCompletionCount_Request());
  std::vector<bool> results;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::ShowUpResultScreen, [&results](const Ptr<Parameters>& result) {
    results.push_back(result->getParam(MatchUpdateParameters::WINNER_ID) ==
                      MatchController::Instance().GetMyTeamIndex());
  });
  ASSERT_TRUE(PlayUntil([] { return Steps() == 3; }));
  EXPECT_EQ(results, (std::vector<bool>{false, true}));
}

TEST_F(FirstDayJourney, AsksAChildForNothing) {
  Begin("9");
  bool isAsked = false;
  _world->Get<Engine::Device>().Permissions.Requested.Add([&isAsked] { isAsked = true; });
  ASSERT_TRUE(PlayUntil([&] {
    isAsked = isAsked || IsOpen(PopupRename::POPUP_ID) || IsOpen(GpsIntroductionPopup::POPUP_ID);
    return IsComplete();
  }));
  EXPECT_FALSE(isAsked);
}

}  // namespace
}  // namespace Zal
