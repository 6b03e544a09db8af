#include <gmock/gmock.h>

#include "analytics/hub/recorded_analytics.h"
#include "commands/framework/ask.h"
#include "commands/framework/fake_session.h"
#include "content/cdn/cdn_asset_downloader.h"
#include "creatures/cards/dino_card_health_state.h"
#include "creatures/revive/popup_revive_creature.h"
#include "data/records/features/unlockable_data.h"
#include "data/records/resources/resource_type_data.h"
#include "features/live_events/fake_live_events.h"
#include "features/tours/popup_tour_battle_objective.h"
#include "features/tours/popup_tour_info.h"
#include "features/tours/tour_helper.h"
#include "features/tours/tour_manager.h"
#include "features/tours/tour_map_scene_strategy.h"
#include "features/tours/tour_tab_controller.h"
#include "session/player/game_answers.h"
#include "session/player/resource_manager.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/popup_action_cost_with_back.h"
#include "ui/popups/generic/popup_two_action_with_back.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/widgets/toaster.h"

namespace Zal {
namespace {

using Engine::New;
using Way = TourBattleEvent::ReplayReviveSetting;

// A tour of three battles, of which the player has won the first.
class ToursTest : public GamePopupFixture {
 protected:
  ToursTest() {
    _world.AddObject("States").Add<GameStateController>();
    _world.AddObject("Downloads").Add<CdnAssetDownloader>();
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    _tour = _events.Add<TourBattleEvent>("tides", {-1, 5});
    _events.Add<TourEvent>("season", {-1, 50})->ThemeLoc = "IDS_TOUR_THEME_WANDERERS";
    _tour->TitleLoc = "IDS_TOUR_TIDES";
    _tour->DescriptionLoc = "IDS_TOUR_TIDES_DESC";
    _tour->PlayerCreaturePool = New<CreatureListObject>();
    _tour->PlayerCreaturePool->CreatureList = {
        Species({"mossback", "briarkin", "fenhorn", "shalejaw", "kilnclaw", "rimecoat"})};
    AddNode({"puddlefang", "siltskim"});
    AddNode({"emberfin", "zephyrill", "siltskim"});
    AddNode({"anvilmaw_boss"})->BattleData->IsSinglePlayerRaidBoss = true;
    for (const char* species : {"mossback", "briarkin", "fenhorn", "shalejaw"}) Own(species);
    TourSave save;
    save.EventId = "tides";
    save.ScalingLevel = 10;
    save.BattleNodeProgressList.resize(3);
    save.BattleNodeProgressList[0].Status = NodeStatus::Complete;
    save.BattleNodeProgressList[0].IsRewardCollected = true;
    save.BattleNodeProgressList[1].Status = NodeStatus::InProgress;
    save.BattleNodeProgressList[1].OpponentCreaturesMap["emberfin"].IsDead = true;
    save.BattleNodeProgressList[1].OpponentCreaturesMap["siltskim"].MissingHp = 900;
    save.MyCreatureHps["mossback"].MissingHp = 1000;
    save.MyCreatureHps["fenhorn"].IsDead = true;
    PlayerSave::Instance().Set(save);
    PlayerSave::Instance().UnlockSave[NameOf(Unlockable::Tour)] = int64_t(1);
    Answer<&RunningGame::IsInSanctuary>(
        [](const std::string&) { return false; });  // whatever the last test has said
    _events.Fetch();
    _world.Step();
  }

  static Ptr<CreatureStaticListDataObject> Species(std::initializer_list<const char*> species) {
    const auto list = New<CreatureStaticListDataObject>();
    for (const char* one : species) list->CreatureStaticData.emplace_back(one);
    return list;
  }
  Ptr<TourBattleNodeObject> AddNode(std::initializer_list<const char*> enemies) {
    const auto node = New<TourBattleNodeObject>();
    node->BattleData = New<TourBattleDataObject>();
    node->BattleData->EnemyTeam = Species(enemies);
    node->ScalingObject = New<OpponentScalingObject>();
    const auto reward = New<MissionNodeRewardObject>();
    reward->RewardData = DataLink<RewardData>("tour_reward_1");
    reward->ShowInWidget = true;
    node->RewardObject = {reward};
    _tour->BattleNodeList.push_back(node);
    return node;
  }
  static void Own(const std::string& species) {
    const auto creature = New<Creature>();
    creature->CreatureDataId = species;
    creature->Level = 10;
    creature->Initialize();
    PlayerSave::Instance().AddCreature(creature);
  }
  void Kill(std::initializer_list<const char*> all) {
    for (const char* species : all)
      PlayerSave::Instance().Get<TourSave>().MyCreatureHps[species].IsDead = true;
  }
  bool IsOpen(std::string_view popup) const { return _popups.IsPopupOpen(popup); }

  FakeLiveEvents _events{_world};
  Ptr<TourBattleEvent> _tour;
  TourManager& _manager = _world.AddObject("Tours").Add<TourManager>();
  const FakeSession _session{_world};
  const Ptr<FakeGameServer> _server = _session.Server;
};

TEST_F(ToursTest, ThePlayerReadsWhatABattleAsksBeforeHePicksHisTeam) {
  _manager.OpenBattle(0);
  SeePopup();
  EXPECT_EQ(TextOf("_obstacleText"), "Battle won");
  _popups.CloseAllPopup();
  _manager.OpenBattle(2);
  SeePopup();
  EXPECT_EQ(TextOf("_obstacleText"), "Win battle 2 first");
  EXPECT_THAT(TextOf("_winCondition"), testing::HasSubstr("Defeat the boss"));
  _popups.CloseAllPopup();

  _manager.OpenBattle(1);
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "2. Tour of the Tides");
  Tap("_startButton");
  ASSERT_TRUE(IsOpen(PveTeamSelectController::POPUP_ID));
  _world.Step(5, 0.1f);
  SeePopup();
  const auto screen = _popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
  const auto picker = screen->Owner().GetBelow<CreaturePicker>();
  const auto pick = [&](const std::string& species) {
    for (const auto& creature : TourHelper::GetEligibleCreatures())
      if (creature->CreatureDataId == species) picker->Picked.Raise(creature);
  };
  pick("fenhorn");
  EXPECT_FALSE(screen->CanStartFight()) << "he is dead";
  pick("mossback");
  EXPECT_TRUE(screen->CanStartFight());
}

TEST_F(ToursTest, AFallenCreatureComesBackAndCanFight) {
  _tour->ReplayRevive = Way::Revive;
  ResourceManager::Instance().SetCurrencies({{DataLink<ResourceTypeData>("coins").Get()->TypeId, 500}});
  _manager.StartTeamSelect(1);
  _world.Step(3, 0.1f);
  const auto screen = _popups.GetLastPopupOpened()->Get<PveTeamSelectController>();
  const auto picker = screen->Owner().GetBelow<CreaturePicker>();
  const auto fallen = TourHelper::GetOwnedCreatures().at(2);
  picker->Picked.Raise(fallen);
  ASSERT_TRUE(IsOpen(PopupReviveCreature::POPUP_ID));
  Tap("_buyButton");
  EXPECT_EQ(_server->Latest<TourRestoreCreature_Request>().CreatureGuid, "fenhorn");
  const auto answer = New<TourRestoreCreature_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  answer->CreatureGuid = "fenhorn";
  answer->Save = PlayerSave::Instance().Get<TourSave>();
  answer->Save->MyCreatureHps["fenhorn"] = {};
  _server->Answer(answer);
  _world.Step(60, 0.05f);
  picker->Picked.Raise(TourHelper::GetOwnedCreatures().at(2));
  EXPECT_EQ(screen->GetTeam().at(0), "fenhorn");
}

TEST_F(ToursTest, NothingIsOfferedForWhomASanctuaryKeeps) {
  _tour->ReplayRevive = Way::Revive;
  PlayerSave::Instance().GetOwnedCreature("briarkin")->Dna = 1'000'000;
  const auto offerFor = [this](const char* species) {
    _world.Step(3, 0.1f);
    SeePopup();
    const auto card = _popups.GetLastPopupOpened()->GetBelow<CreaturePicker>()->FindCard(species);
    const std::string offer = Orvex::FindObject(card->Owner(), "_offer")->Get<Engine::Text>()->GetText();
    const auto heart = Orvex::FindObject(card->Owner(), "_restoreIcon");
    EXPECT_FALSE(heart && heart->IsActive() && card->Card().SanctuaryIcon->Owner().IsActive())
        << "one would cover the other";
    _popups.CloseAllPopup();
    _world.Step(10, 0.1f);
    return offer;
  };
  for (const bool isAway : {true, false}) {
    Answer<&RunningGame::IsInSanctuary>([isAway](const std::string&) { return isAway; });
    PopupTourInfo::Open();
    EXPECT_EQ(offerFor("briarkin"), isAway ? "" : "Evolve");
    _manager.StartTeamSelect(1);
    EXPECT_EQ(offerFor("fenhorn").empty(), isAway) << "the price of its revival";
  }
}

TEST_F(ToursTest, WhoHasNobodyLeftIsOfferedWhatHeCanDo) {
  const RecordedAnalytics reported;
  Kill({"mossback", "briarkin", "shalejaw"});
  _manager.OpenBattle(1);
  Tap("_startButton");
  ASSERT_TRUE(IsOpen(PopupActionCostWithBack::POPUP_ID));
  SeePopup();
  ResourceManager::Instance().SetCurrencies({{DataLink<ResourceTypeData>("gems").Get()->TypeId, 500}});
  Engine::Tap(*_popups.GetLastPopupOpened()->GetBelow<PriceButton>()->Button);
  EXPECT_TRUE(dynamic_cast<const ReplayTour_Request*>(_server->Sent.back().Get()));
  const auto answer = New<ReplayTour_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  answer->Save = TourSave();
  answer->Save->EventId = "tides";
  answer->Save->ReplayCount = 1;
  _server->Answer(answer);
  _world.Step();
  EXPECT_FALSE(_popups.IsPopupOpen());
  EXPECT_EQ(TourHelper::CountAvailable(), 4);
  _manager.LastCreatureDied = true;
  _manager.OnTourEntered();
  EXPECT_FALSE(_popups.IsPopupOpen()) << "since then, others can fight";
  EXPECT_EQ(reported->CountOf("time_trial_track_begin"), 1);
  EXPECT_EQ(reported->CountOf("time_trial_track_button_replay"), 0) << "he was asked";

  // Without four creatures, a new try is of no use, nor is it to wait for who rests.
  _tour->PlayerCreaturePool->CreatureList = {Species({"mossback", "briarkin", "rimecoat"})};
  Answer<&RunningGame::IsInSanctuary>([](const std::string& species) { return species == "briarkin"; });
  _manager.OfferMore();
  SeePopup();
  EXPECT_EQ(TextOf("_okButton"), "To the map");
}

TEST_F(ToursTest, WhoseCreaturesRestInSanctuariesPaysNothing) {
  Answer<&RunningGame::IsInSanctuary>([](const std::string&) { return true; });
  const auto toast = [this] {
    return _world.Find<ToasterNotificationCenter>()->Owner().GetBelow<Engine::Text>()->GetText();
  };
  for (const Way way : {Way::Replay, Way::Revive}) {
    _tour->ReplayRevive = way;
    _manager.OpenBattle(1);
    Tap("_startButton");
    EXPECT_THAT(toast(), testing::HasSubstr("rest in sanctuaries"));
    EXPECT_FALSE(IsOpen(PopupActionCostWithBack::POPUP_ID) || IsOpen(PveTeamSelectController::POPUP_ID));
    _popups.CloseAllPopup();
    _world.Step(100, 0.1f);
  }
}

TEST_F(ToursTest, TheMapShowsWhatWasWon) {
  TourMatchResult result;
  result.NodeIndex = 1;
  result.TourSaveProgress = PlayerSave::Instance().Get<TourSave>();
  _manager.UpdateTourProgress(result);
  EXPECT_FALSE(TourMapSceneStrategy().GetUnlock().IsThere()) << "he has lost";
  result.TourSaveProgress->BattleNodeProgressList[1].Status = NodeStatus::Complete;
  result.TourSaveProgress->BattleNodeProgressList[2].Status = NodeStatus::InProgress;
  _manager.UpdateTourProgress(result);
  TourMapSceneStrategy map;
  EXPECT_EQ(map.GetUnlock().Start, 1);
  EXPECT_EQ(map.GetUnlock().End, 2);
  EXPECT_TRUE(map.MakeNode(2)->IsNext() && map.IsBossNode(2));
  EXPECT_FALSE(map.MakeNode(0)->GetWidgetReward()) << "he has it";
  map.OnUnlockShown();
  EXPECT_FALSE(TourMapSceneStrategy().GetUnlock().IsThere());

  result.NodeIndex = 2;
  result.TourSaveProgress->BattleNodeProgressList[2].Status = NodeStatus::Complete;
  _manager.UpdateTourProgress(result);
  map.OnUnlockShown();
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "Tour completed!");
}

TEST_F(ToursTest, PointsOfAPassAreShownOnlyWhileOneRuns) {
  _tour->BattleNodeList[1]->RewardObject[0]->RewardData = DataLink<RewardData>("reward_pass_xp");
  for (const bool isRunning : {true, false}) {
    Answer<&RunningGame::IsBattlePassRunning>([isRunning] { return isRunning; });
    EXPECT_EQ(bool(TourMapSceneStrategy().MakeNode(1)->GetWidgetReward()), isRunning);
  }
}

TEST_F(ToursTest, FromTheListOfCreaturesThereIsNoWayIntoATeam) {
  PopupTourInfo::Open();
  _world.Step(3, 0.1f);
  const auto creature = TourHelper::GetEligibleCreatures().front();
  creature->Dna = 1'000'000;
  _popups.GetLastPopupOpened()->GetBelow<CreaturePicker>()->Picked.Raise(creature);
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupTwoActionWithBack::POPUP_ID));
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_secondButton")
                   ->Get<Engine::Button>()
                   ->Owner()
                   .IsActive());
}

TEST_F(ToursTest, ThePageTellsOfTheTourUntilItEnds) {
  Engine::SceneObject& page = _world.AddObject("Page");
  page.Add<Engine::Canvas>();
  auto& tab = Engine::Instantiate(Engine::Template<TourTabController>(), &page);
  Engine::RectOf(tab).Stretch();
  _world.Step(3, 0.1f);
  if (std::getenv("PICTURES")) EnglishPictures::Save(_world, "TourTab");
  EXPECT_EQ(TourTabController::GetObstacle(), "");
  PopupTourInfo::Open();
  _world.Step(10, 0.1f);
  SeePopup();
  _events.Pass(5.1);
  _world.Step();
  EXPECT_FALSE(_popups.IsPopupOpen()) << "the tour is over";
  EXPECT_NE(TourTabController::GetObstacle(), "");
}

}  // namespace
}  // namespace Zal
