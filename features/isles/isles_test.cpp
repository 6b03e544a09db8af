#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/framework/fake_session.h"
#include "events/start_up_events.h"
#include "features/isles/isle_of_trial_manager.h"
#include "features/isles/popup_isle_difficulty.h"
#include "features/isles/popup_isle_new_tickets.h"
#include "features/isles/popup_isle_objective.h"
#include "features/live_events/fake_live_events.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "session/time/time_util.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"
#include "ui/widgets/tooltip.h"

namespace Zal {
namespace {

constexpr const char *ISLE = "isle_tidal_shelf", *LANDING = "tidal_shelf_landing",
                     *SHALLOWS = "tidal_shelf_shallows";
constexpr int32_t TICKET = 742;

// An isle whose first place is open, for a player who has used up his free tickets.
class IslesTest : public GamePopupFixture {
 protected:
  IslesTest() {
    _world.AddObject("States").Add<GameStateController>();
    _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
    _event = _events.Add<IsleOfTrialsEvent>("isles", {-1, 50});
    _event->IslesData = {DataLink<IsleData>(ISLE)};
    IsleProgression isle;
    isle.IOTEventId = "isles";
    isle.IsleGuid = ISLE;
    isle.FreeTicketUsage = 5;
    isle.NodeProgressionList = {
        {.IOTNodeGuid = LANDING, .Status = NodeStatus::InProgress, .TriggersSeen = {}},
        {.IOTNodeGuid = SHALLOWS, .TriggersSeen = {}}};
    IOTSave save;
    save.IsleList = {isle};
    PlayerSave::Instance().Set(save);
    _events.Fetch();
    _world.Step();
  }
  // Why the player can't begin there; empty when he can.
  std::string ObstacleAt(const char* node) {
    _manager.OpenNode(node);
    _world.Step(10, 0.1f);
    const std::string text = TextOf("_obstacleText");
    _popups.CloseAllPopup();
    _world.Step(10, 0.1f);
    return text;
  }

  FakeLiveEvents _events{_world};
  Ptr<IsleOfTrialsEvent> _event;
  IsleOfTrialManager& _manager = _world.AddObject("Isles").Add<IsleOfTrialManager>();
  const FakeSession _session{_world};
};

TEST_F(IslesTest, APlaceThatCantBePassedSaysWhy) {
  EXPECT_THAT(ObstacleAt(SHALLOWS), testing::HasSubstr("1. The Landing"));
  EXPECT_EQ(ObstacleAt(LANDING), "") << "a ticket can be bought";
  PlayerSave::Instance().Get<IOTSave>().IsleList[0].TicketUpsellUsed = 3;
  EXPECT_THAT(ObstacleAt(LANDING), testing::HasSubstr("Free ones are back in"));
  _event->Actual.UtcEndAt = Orvex::DateTime::FromUnixMilliseconds(NetworkTimer::GetNextMidnight());
  EXPECT_THAT(ObstacleAt(LANDING), testing::HasSubstr("The isles close in"));
  TypeAmount bought;
  bought.ResourceType = TICKET;
  bought.ResourceAmount = 1;
  ResourceManager::Instance().SetCurrencies({bought});
  EXPECT_EQ(ObstacleAt(LANDING), "");
}

TEST_F(IslesTest, TheMapSaysHowLongTheIslesAreOpenAlsoWhileSomethingIsNewThere) {
  const MapButton& button = _world.Get<MapButtonDefinitions>().ByPlace.at(MapButtonPlace::Event);
  EXPECT_TRUE(button.IsUrgent()) << "he hasn't been there";
  EXPECT_THAT(button.Caption(), testing::StartsWith("Ends in 2d"));
  _event->Actual.UtcEndAt = _event->Actual.UtcEndAt + Orvex::TimeSpan::FromDays(7);
  EXPECT_EQ(button.Caption(), "New!");
}

TEST_F(IslesTest, ATicketCanBeBoughtAsSoonAsTheWaitIsOver) {
  int64_t& next = PlayerSave::Instance().Get<IOTSave>().IsleList[0].NextTicketUpsellTimestamp;
  next = TimeUtil::GetCurrentTime() + 10 * Orvex::MS_PER_MINUTE;
  _manager.OpenNode(LANDING);
  SeePopup();
  const auto canBuy = [this] {
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_startButton")->IsActive();
  };
  EXPECT_FALSE(canBuy());
  next = TimeUtil::GetCurrentTime();
  _world.Step(15, 0.1f);
  EXPECT_TRUE(canBuy());
  SeePopup();
  EXPECT_THAT(TextOf("_timerText"), testing::HasSubstr("Next free tickets in"));
}

TEST_F(IslesTest, WhoChoosesAnIsleHearsOfNewTicketsOnce) {
  PlayerSave::Instance().Get<IOTSave>().IsleList[0].HasSeenLastTicketReset = false;
  for (const bool isTold : {true, false}) {
    _popups.Show(PopupIsleDifficulty::POPUP_ID);
    _world.Step(2, 0.1f);
    EXPECT_TRUE(
        _popups.IsLastPopupOpened(isTold ? PopupIsleNewTickets::POPUP_ID : PopupIsleDifficulty::POPUP_ID));
    if (isTold) {
      SeePopup();
      EXPECT_THAT(TextOf("_timerText"), testing::HasSubstr("Next free tickets in"));
    }
    _popups.CloseAllPopup();
    _world.Step(10, 0.1f);
  }
}

TEST_F(IslesTest, APlaceShowsWhatItAsksForAndExplainsItsRules) {
  const auto battle = DataLink<IsleNodeData>(LANDING).Get().As<FightIsleNodeData>()->BattleData.Get();
  const auto rule = New<LevelConstraintData>();
  const auto slot = New<TeamSelectSlotData>();
  slot->Constraints = {rule};
  battle->PlayerSlots = {slot, New<TeamSelectSlotData>()};
  _manager.OpenNode(LANDING);
  SeePopup();
  _world.Step(10, 0.1f);
  const auto rules = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_rules")->GetAllBelow<IsleSign>();
  ASSERT_EQ(rules.size(), 1u);
  EXPECT_TRUE(IsleSign::Of(slot->GetConstraints().at(0)).Picture) << "each kind of rule has its own";
  Engine::Tap(Engine::RectOf(*rules[0]).WorldRectangle().Centre());
  _world.Step();
  ASSERT_TRUE(_world.Find<Tooltip>());
  EXPECT_THAT(_world.Find<Tooltip>()->Owner().FindChild("_description")->Get<Engine::Text>()->GetText(),
              testing::StartsWith("Place 1:"));
  _popups.CloseAllPopup();
  _world.Step(10, 0.1f);
  _manager.OpenNode(SHALLOWS);
  SeePopup();
  EXPECT_EQ(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_goals")->GetAllBelow<IsleSign>().size(), 2u);
}

TEST_F(IslesTest, AResultWithoutASaveKeepsWhatIsThere) {
  IOTMatchResult result;
  result.IOTNodeGuid = LANDING;
  result.IsWinner = true;
  _manager.UpdateProgress(result);
  ASSERT_TRUE(_manager.Current().IsThere());
  EXPECT_FALSE(_manager.TakeOutcome());

  result.IOTSaveProgress = PlayerSave::Instance().Get<IOTSave>();
  result.IOTSaveProgress->IsleList[0].NodeProgressionList[0].Status = NodeStatus::Complete;
  _manager.UpdateProgress(result);
  EXPECT_EQ(_manager.Current().StatusOf(LANDING), NodeStatus::Complete);
  EventDelegate::FireBootstrapStartEvent({});  // he comes back from another window
  EXPECT_TRUE(_manager.TakeOutcome().value().IsWon);
  EXPECT_FALSE(_manager.TakeOutcome()) << "once";

  _manager.UpdateProgress(result);  // he reads it until the isles have closed
  _events.Pass(51);
  _events.Add<IsleOfTrialsEvent>("next isles", {-1, 50});
  _events.Fetch();
  _world.Step();
  EXPECT_FALSE(_manager.TakeOutcome()) << "it was won on another isle";
}

}  // namespace
}  // namespace Zal
