#include "base/values/units_of_time.h"
#include "commands/framework/fake_session.h"
#include "commands/map/challenge_messages.h"
#include "commands/map/supply_drop_messages.h"
#include "core/params/callback.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/core/listeners.h"
#include "events/challenge_events.h"
#include "events/map_events.h"
#include "events/mission_events.h"
#include "events/shell_events.h"
#include "features/links/closest_object_focus.h"
#include "features/rewards/reward_collect_controller.h"
#include "map/popups/popup_challenge_description.h"
#include "map/popups/popup_poi_report.h"
#include "map/popups/popup_pve_focus.h"
#include "map/popups/popup_reward_cap.h"
#include "map/popups/popup_speed_warning.h"
#include "map/popups/popup_supply_drop_focus_view.h"
#include "map/world/gps/gps_less_manager.h"
#include "map/world/gps/gps_popups.h"
#include "map/world/objects/supply_drop_face.h"
#include "map/world/render/speed_warning.h"
#include "map/world/spawns/map_objects_fixture.h"
#include "platform/ads/advertiser.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "ui/popups/generic/popup_yes_no.h"
#include "ui/shell/input_block.h"
#include "ui/team_selection/challenge_description_parameters.h"
#include "ui/team_selection/pve_team_select_controller.h"
#include "ui/widgets/toaster.h"

namespace Zal {

class MapPopupsTest : public MapObjectsFixture {
 protected:
  bool IsOpen(std::string_view popup) const { return _popups.IsPopupOpen(popup); }
  void Set(Engine::PermissionStatus gps) {
    for (const char* name : {LocationPermissions::FINE, LocationPermissions::COARSE})
      _world.Get<Engine::Device>().Permissions.Set(name, gps);
  }
  bool IsShown(std::string_view part) const {
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), part)->IsActive();
  }
  // He has no more tries there, and can pay for another.
  Ref<PvEMapObjectController> SeeLostTower() {
    const Ref<PvEMapObjectController> tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
    StateAt(*tower, 10);
    tower->ProgressDataSave().LossCounter = tower->Data()->GetNumberOfLosses();
    const auto price = tower->Data()->GetContinueCost(0)->GetResourceTypeData();
    ResourceManager::Instance().SetCurrencies({{price->TypeId, 10'000}});
    tower->ForceFocus();
    SeePopup();
    return tower;
  }
};

TEST_F(MapPopupsTest, ASupplyDropSaysWhatThePlayerCanDo) {
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  const Ref<SDController> other = MakeObject<SDController>("map_supply_drop", "bridge");
  StateAt(*drop, 400);
  drop->ForceFocus();
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
  EXPECT_FALSE(other->Owner().IsActive()) << "one is looked at";
  EXPECT_EQ(TextOf("_hintText"), "Get closer to open this.");
  StateAt(*drop, 10);
  EXPECT_EQ(TextOf("_hintText"), "Swipe to open! +20% for being close!");
  Tap("_reportButton");
  EXPECT_TRUE(IsOpen(PopupPoiReport::POPUP_ID)) << "it may stand where nobody gets to";
  Tap("_closeButton");

  EventDelegate::StartOnOpenSupplyDrop(drop->SupplyDrop->Id);
  _popups.HandleBackButtonPressedEvent();
  _world.Step();
  EXPECT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "it is being opened";
  EventDelegate::EndOnOpenSupplyDrop(false);
  _world.Step(2, 0.1f);
  EXPECT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
  EXPECT_TRUE(other->Owner().IsActive());
}

TEST_F(MapPopupsTest, WhoPlaysWithoutGpsIsntToldToComeCloser) {
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  Set(Engine::PermissionStatus::Denied);
  _world.AddObject("Without GPS").Add<GpsLessManager>();
  ASSERT_EQ(StateAt(*drop, 80), Distance::LongRange);
  drop->ForceFocus();
  SeePopup();
  EXPECT_EQ(TextOf("_hintText"), "Swipe to open! With GPS you could walk there.");
  StateAt(*drop, 400);
  EXPECT_EQ(TextOf("_hintText"), "This is too far away. Switch GPS on to walk there.");
  Tap("_gpsLessButton");
  _world.Step(2, 0.1f);
  EXPECT_TRUE(IsOpen(GpsActivatePopup::POPUP_ID));
  EXPECT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "it has made room";
}

TEST_F(MapPopupsTest, AChildIsSentNowhereAndWritesNoReports) {
  struct Child : ExperiencedPlayer {
    bool IsChild() const override { return true; }
  };
  const Child child;
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  StateAt(*drop, 400);
  drop->ForceFocus();
  SeePopup();
  EXPECT_EQ(TextOf("_hintText"), "This is too far away. See what is near you!");
  EXPECT_FALSE(IsShown("_reportButton"));
}

TEST_F(MapPopupsTest, ASupplyDropTellsWhatTheDayStillHolds) {
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  DailyLimitsSave today;
  today.MapObjectDailyLimit.Add("supply_drop_cap", int64_t(SorvelResourceType::Dart), 1000);
  today.DailyTimeStamp = NetworkTimer::GetServerTime();
  PlayerSave::Instance().Set(today);
  StateAt(*drop, 10);
  drop->ForceFocus();
  SeePopup();
  EXPECT_EQ(TextOf("_resourceLimitText"), "<sprite=19>  You have collected all there is today.");
  const auto cards = drop->Owner().GetAllBelow<SupplyDropCard>();
  ASSERT_FALSE(cards.empty());
  for (const auto& card : cards)
    EXPECT_NE(card->Owner().GetBelow<Engine::Text>()->GetText(), "35") << "there are no more darts";
  Tap("_dailyRewardCapButton");
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupRewardCap::POPUP_ID));
  const auto lines = [this] {
    std::string text;
    for (const auto& line : _popups.GetPopupById(PopupRewardCap::POPUP_ID)->GetAllBelow<RewardCapPreview>())
      text += line->Owner().GetBelow<Engine::Text>()->GetText() + " ";
    return text;
  };
  EXPECT_EQ(lines(), "1000/1000 0/2000 0/20 ");
  _world.Step(2, Orvex::SECONDS_PER_DAY);
  EXPECT_EQ(lines(), "0/1000 0/2000 0/20 ") << "a new day";
  EXPECT_EQ(PlayerSave::Instance().Get<DailyLimitsSave>().DailyTimeStamp, today.DailyTimeStamp)
      << "or the server would never be asked for it";

  const auto wrong = Engine::New<Parameters>();
  wrong->addParam(PopupRewardCap::POPUP_DATA, PopupRewardCapData::Of(*drop->GetSupplyDropData()));
  wrong->addParam(PopupRewardCap::TIMER, -1.0f);
  _popups.Close(PopupRewardCap::POPUP_ID);
  _world.Step(2, 0.1f);
  PopupRewardCap::OpenPopup(wrong);
  EXPECT_FALSE(IsOpen(PopupRewardCap::POPUP_ID));
}

TEST_F(MapPopupsTest, AVideoOpensASupplyDropOnceMore) {
  const FakeSession session(_world);
  _world.AddObject("Rewards").Add<RewardCollectController>();
  _world.AddObject("Toasts").Add<ToasterNotificationCenter>();
  bool isSeen = false;
  _world.Get<Advertiser>().UsualEnd = [&isSeen](Advertiser::Kind) { return std::exchange(isSeen, true); };
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  StateAt(*drop, 10);
  drop->ForceFocus();
  SeePopup();
  EventDelegate::StartOnOpenSupplyDrop(drop->SupplyDrop->Id);
  EventDelegate::EndOnOpenSupplyDrop(true);
  _world.Step(2, 0.1f);
  ASSERT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "there is an offer";
  Tap("_extraSpinButton");
  EXPECT_TRUE(isSeen);
  EXPECT_FALSE(drop->IsVideoWatched);
  Tap("_extraSpinButton");  // who left early may try again
  EXPECT_TRUE(drop->IsVideoWatched);
  EventDelegate::StartOnOpenSupplyDrop(drop->SupplyDrop->Id);
  EventDelegate::EndOnOpenSupplyDrop(true);
  _world.Step(2, 0.1f);
  EXPECT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));

  // He walks away after the video, and opens it later.
  PlayerSave::Instance().Get<MapObjectSave>().SupplyDrops[drop->SupplyDrop->Id].PreviousCollectTime =
      Cooldown::Now();
  drop->ForceFocus();
  SeePopup();
  ASSERT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
  EventDelegate::StartOnOpenSupplyDrop(drop->SupplyDrop->Id);
  EventDelegate::EndOnOpenSupplyDrop(true);
  _world.Step(2, 0.1f);
  EXPECT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "there is one video for each wait";
}

TEST_F(MapPopupsTest, WhoIsSentToALiveEventsDropIsLedToIt) {
  ClosestObjectFocus& focus = _world.AddObject("Focus").Add<ClosestObjectFocus>();
  const auto search = focus.FocusClosestESD();
  const Ref<SDController> drop = MakeObject<SDController>("map_supply_drop");
  StateAt(*drop, 10);
  EXPECT_FALSE(search.IsDone()) << "this one is always there";
  drop->Location->EventId = "fair";
  _world.Step();
  ASSERT_TRUE(search.IsDone());
  EXPECT_EQ(search.Result().Controller, Ref<Engine::Component>(*drop));
  EXPECT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));

  const auto tower = focus.FocusClosestPVE();
  EventDelegate::FireClickBattlePassButtonHandler();
  ASSERT_TRUE(tower.IsDone());
  EXPECT_TRUE(tower.Result().Canceled);
  EXPECT_FALSE(focus.FocusClosestRaid().Result().Controller) << "there is none, and none on its way";
  const auto late = focus.FocusClosestPVE();
  _world.Step(30, 1);
  ASSERT_TRUE(late.IsDone());
  EXPECT_FALSE(late.Result().Canceled);
}

TEST_F(MapPopupsTest, ASupplyDropIsOpenedOnceThePageHasTurnedAndQuestionsAreAnswered) {
  ClosestObjectFocus& focus = _world.AddObject("Focus").Add<ClosestObjectFocus>();
  StateAt(*MakeObject<SDController>("map_supply_drop"), 10);
  InputBlock turning("Page being turned");
  focus.FocusClosestSupplyDrop().Forget();
  _popups.Show(PopupYesNo::POPUP_ID, Engine::New<Parameters>());
  turning = {};
  _world.Step(10, 0.1f);
  ASSERT_FALSE(IsOpen(PopupSupplyDropFocusView::POPUP_ID)) << "nobody could answer below it";
  Tap("_noButton");
  _world.Step();
  EXPECT_TRUE(IsOpen(PopupSupplyDropFocusView::POPUP_ID));
}

TEST_F(MapPopupsTest, AChallengeIsExplained) {
  auto description = Engine::New<DescriptionData>();
  description->Description = "IDS_MAP_CHALLENGE_FAR";
  description->Title = "";
  auto difficulty = Engine::New<PveDifficulty>();
  difficulty->Difficulty = PveDifficultyKind::Expert;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(ChallengeDescriptionParameters::TITLE, "Tower of storms");
  PopupChallengeDesciption::OpenPopup(parameters);
  EXPECT_FALSE(IsOpen(PopupChallengeDesciption::POPUP_ID)) << "most of it is missing";
  parameters->addParam(ChallengeDescriptionParameters::DESCRIPTIONS,
                       std::vector<Ptr<IDescriptionData>>{description});
  parameters->addParam(ChallengeDescriptionParameters::DIFFICULTY, Ptr<IPveDifficulty>(difficulty));
  parameters->addParam(ChallengeDescriptionParameters::END_TIME, 60);
  PopupChallengeDesciption::OpenPopup(parameters);
  SeePopup();
  EXPECT_EQ(TextOf("_title"), "Tower of storms");
  const auto lines = _popups.GetLastPopupOpened()->GetAllBelow<DescriptionItem>();
  EXPECT_EQ(lines.size(), 2u) << "the difficulty has a line of its own";
}

TEST_F(MapPopupsTest, ATowerLeadsToTheTeamSelection) {
  const Ref<PvEMapObjectController> tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
  StateAt(*tower, 10);
  tower->ForceFocus();
  SeePopup();
  ASSERT_TRUE(IsOpen(PvEFocusPopup::POPUP_ID));
  EXPECT_EQ(TextOf("_title"), "Hatchlings' Tower");
  Tap("_battleButton");
  SeePopup();
  EXPECT_TRUE(IsOpen(PveTeamSelectController::POPUP_ID));
  EXPECT_EQ(_popups.GetLastPopupOpened()->GetAllBelow<TeamSelectIcon>().size(), 2u) << "one against one";
}

TEST_F(MapPopupsTest, AWonTowerSaysWhenItBeginsAnew) {
  const Ref<PvEMapObjectController> tower = MakeObject<PvEMapObjectController>("map_tower_hatchlings");
  StateAt(*tower, 10);
  PVEChallengeProgression& progress = tower->ProgressDataSave();
  progress.WinCounter = std::ssize(tower->Data()->GetSteps());
  progress.MapObjectTimers = {Engine::New<MapObjectTimeSave>()};
  progress.MapObjectTimers.front()->NextInteractionTime = Cooldown::Now() + 2;
  tower->ForceFocus();
  SeePopup();
  EXPECT_EQ(TextOf("_hintText"), "You have won this challenge! It begins anew in:");
  EXPECT_FALSE(IsShown("_battleButton"));
  Engine::RepeatUntil([&] { return IsShown("_battleButton"); }, [this] { _world.Step(0.1f); });
  EXPECT_EQ(tower->ProgressDataSave().WinCounter, 0);
}

TEST_F(MapPopupsTest, WhoBuysAnotherTryAtATowerSeesItFirst) {
  const FakeSession session(_world);
  const Ref<PvEMapObjectController> tower = SeeLostTower();
  Engine::Listeners listeners;
  int begun = 0;
  listeners.Add(EventDelegate::ChallengeBeginTrackedEvent, [&begun](const auto&...) { begun++; });
  Tap("_battleButton");
  tower->ProgressDataSave().LossCounter--;
  tower->ProgressDataSave().ContinueCounter++;
  const auto answer = Engine::New<BuyContinueChallenge_Response>();
  answer->Ok = true;
  answer->Result = CommandResults::OK;
  session.Server->Answer(answer);
  _world.Step();
  EXPECT_EQ(begun, 1);
  EXPECT_FALSE(IsShown("_battleButton"));
  _world.Step(20, 0.1f);
  EXPECT_TRUE(IsShown("_battleButton"));
  EXPECT_FALSE(IsOpen(PveTeamSelectController::POPUP_ID));
}

TEST_F(MapPopupsTest, WhoHasPaidForATowerWhileTheLineBrokeIsNotAskedForMore) {
  const FakeSession session(_world);
  const Ref<PvEMapObjectController> tower = SeeLostTower();
  const std::string offered = TextOf("_battleButton");
  Engine::Listeners listeners;
  int errors = 0;
  listeners.Add(EventDelegate::ShowErrorToaster, [&errors](const std::string&) { errors++; });
  Tap("_battleButton");
  session.Server->Waiting.back().SetCancelled();
  _world.Step(2, 0.1f);
  tower->ProgressDataSave().LossCounter--;  // with the repetition
  Tap("_battleButton");
  const auto refused = Engine::New<BuyContinueChallenge_Response>();
  refused->Ok = true;
  refused->Result = CommandResults::INPUT_INVALID;
  session.Server->Answer(refused);
  _world.Step(2, 0.1f);
  EXPECT_NE(TextOf("_battleButton"), offered);
  EXPECT_EQ(errors, 0) << "nothing went wrong";
}

TEST_F(MapPopupsTest, TheSpeedWarningGoesWithTheMap) {
  int passengers = 0;
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(PopupSpeedWarning::callbackId, Always([&passengers] { passengers++; }));
  _popups.Show(PopupSpeedWarning::POPUP_ID, parameters);
  Tap("_passengerButton");
  EXPECT_EQ(passengers, 1);
  _popups.Show(PopupSpeedWarning::POPUP_ID, parameters);
  RadarManager::Instance().Owner().SetActive(false);
  _world.Step();
  EXPECT_FALSE(IsOpen(PopupSpeedWarning::POPUP_ID));
}

TEST_F(MapPopupsTest, WhoRodeWhileTheGameSleptIsNotWarned) {
  Engine::LocationService& device = _world.Get<Engine::Device>().Location;
  Engine::LocationFix fix{.Latitude = 47, .Longitude = 8, .Timestamp = 1};
  const auto isWarnedAfter = [&](double seconds, float degreesToTheEast, float frame = 0.1f) {
    fix.Timestamp += seconds;
    fix.Longitude += degreesToTheEast;
    device.SetPosition(fix);
    _world.Step(frame);
    _world.Step();
    return IsOpen(PopupSpeedWarning::POPUP_ID);
  };
  device.SetPosition(fix);
  device.Start(5, 5);
  RadarManager::Instance().Owner().AddChild("Speed").Add<SpeedWarning>();
  EXPECT_FALSE(isWarnedAfter(1, 0));
  _world.SetPaused(true);
  _world.SetPaused(false);
  EXPECT_FALSE(isWarnedAfter(900, 0.1f));
  EXPECT_FALSE(isWarnedAfter(20, 0));
  EXPECT_FALSE(isWarnedAfter(900, 0.1f, 900)) << "the process was stopped";
  EXPECT_FALSE(isWarnedAfter(20, 0));
  EXPECT_TRUE(isWarnedAfter(20, 0.01f)) << "now he rides";
}

}  // namespace Zal
