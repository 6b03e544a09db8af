// A calendar opens a reward after the other, and waits for the player to collect them.
#include <gmock/gmock.h>

#include "base/liveops/glimra_types.h"
#include "base/values/units_of_time.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "commands/mail/mail_commands.h"
#include "data/records/resources/resource_type_data.h"
#include "events/store_events.h"
#include "features/live_events/fake_live_events.h"
#include "features/login_calendar/popup_login_calendar.h"
#include "features/notifications/reminders.h"
#include "features/unlocks/unlock_manager.h"
#include "session/player/game_answers.h"
#include "session/player/resource_manager.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_MINUTE;
using Orvex::SECONDS_PER_HOUR;

namespace {

class LoginCalendarTest : public GamePopupFixture {
 protected:
  LoginCalendarTest() {
    UnlockManager::Instance();
    PlayerSave::Instance().AddUnlockFeature("LoginCalendar", 1);
    const auto json = Orvex::JsonValue::Parse(Engine::Folder("assets").Read("live_events/trail_week.json"));
    const auto type = Orvex::Guid::Parse(*json.Find("type")->As<std::string>());
    _events.Schedule(Orvex::GlimraHelper::CreateEvent(*type, "week", *json.Find("data")), "week", {-144, 24});
    _events.Fetch();
    _server->Answer(nullptr);  // what it was asked about the new calendar
  }
  // The server counts from 0.
  void Tell(int32_t latest, std::vector<int32_t> uncollected, int64_t nextLogin) {
    CalendarProgress progress;
    progress.HighestUnlockedSegmentIndex = latest;
    progress.UncollectedSegmentIndexes = std::move(uncollected);
    progress.LastLoginTimestamp = NetworkTimer::GetServerTime() + nextLogin;
    LoginCalendarSave save;
    save.CalendarProgressDict["week"] = progress;
    LoginCalendarManager::Replace(save);
  }
  size_t AskedWithin(float seconds) {
    const size_t before = _server->Sent.size();
    _world.Step(10, seconds / 10);
    return _server->Sent.size() - before;
  }

  FakeLiveEvents _events{_world};
  // In the game, the mailbox defines the command.
  const Ptr<FakeGameServer> _server = (DefineCommand<GetMail_Request>(_world), New<FakeGameServer>());
  const DefinedCommandManager _commands{
      {.GameServer = _server, .GetServerTime = &NetworkTimer::GetServerTime}, _world.Get<DefinedCommands>()};
  LoginCalendarManager& _calendars = _world.AddObject("Calendars").Add<LoginCalendarManager>();
};

TEST_F(LoginCalendarTest, TheServerHearsOfThePlayerWhileThereIsSomethingToOpen) {
  Tell(5, {5}, MS_PER_MINUTE);
  EXPECT_EQ(AskedWithin(50), 0u);
  EXPECT_EQ(AskedWithin(20), 1u);
  Tell(6, {6}, -MS_PER_DAY);
  EXPECT_EQ(AskedWithin(SECONDS_PER_HOUR), 0u) << "the last reward has waited since yesterday";
}

TEST_F(LoginCalendarTest, ARefusedCollectionIsToldAndCanBeTriedAgain) {
  _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  Tell(3, {3}, MS_PER_DAY);
  PopupLoginCalendar::Open();
  SeePopup();
  const auto refuse = [this](const char* button, const Ptr<ClaimLoginCalendarReward_Response>& answer = {}) {
    Tap(button);
    EXPECT_EQ(_server->Latest<ClaimLoginCalendarReward_Request>().EventIdList.size(), 1u);
    _server->Answer(answer);
    _world.Step(2);
    return _world.Find<ToasterNotificationCenter>()->Owner().GetAllBelow<Engine::Text>().back()->GetText();
  };
  EXPECT_EQ(refuse("_collectButton"), Localize("IDS_GENERIC_FAIL_ERROR"));
  EXPECT_TRUE(_popups.IsPopupOpen());
  LoginCalendarManager::ConsumeAutomaticFlow();
  const auto withoutRoom = New<ClaimLoginCalendarReward_Response>();
  withoutRoom->Ok = true;
  withoutRoom->Result = CommandResults::OK;
  withoutRoom->OverflowSegmentIndexes["week"] = {3};
  EXPECT_EQ(refuse("_collectButton", withoutRoom), Localize("IDS_OVERFLOW_KEPT"));
  EXPECT_TRUE(_popups.IsPopupOpen());
  refuse("_closeButton");
  EXPECT_FALSE(_popups.IsPopupOpen()) << "nobody is kept there";
}

TEST_F(LoginCalendarTest, SaysWhatThereIsNoRoomForAndWhenAllIsCollected) {
  const auto fill = [](const char* bag) {
    const auto resource = DataLink<ResourceTypeData>(bag).Get();
    ResourceManager::Instance().SetCurrencies({{resource->TypeId, resource->GetGameplayMax()}});
  };
  fill("marsh_scent");
  Tell(3, {2, 3}, MS_PER_DAY);
  PopupLoginCalendar::Open();
  SeePopup();
  const auto isMarked = [](const Engine::Ref<CalendarCell>& cell) {
    return Orvex::FindObject(cell->Owner(), "_fullBagIcon")->IsActive();
  };
  const auto days = _world.FindAll<CalendarCell>();
  ASSERT_EQ(days.size(), 7u);
  EXPECT_TRUE(isMarked(days[2]));
  EXPECT_EQ(std::ranges::count_if(days, isMarked), 1);
  const auto hasBadge = [] { return CallToActionDispatcher::Instance().HasAction("LoginCalendarweek"); };
  EXPECT_TRUE(hasBadge());
  fill("food");
  Tell(0, {}, MS_PER_DAY);
  const auto& toasters = _world.AddObject("Toasters").Add<ToasterNotificationCenter>();
  Engine::Tap(*days[1]);
  EXPECT_EQ(toasters.Owner().GetBelow<Engine::Text>()->GetText(), Localize("IDS_OVERFLOW_ASK"));
  Tell(6, {}, -MS_PER_DAY);
  SeePopup();
  EXPECT_FALSE(isMarked(days[2])) << "he has it";
  EXPECT_FALSE(hasBadge());
  EXPECT_EQ(TextOf("_completeText"), "You have collected everything!");
  _events.Pass(25);
  LoginCalendarManager::Replace({});
  EXPECT_EQ(TextOf("_endTimerText"), "This calendar is over");
}

TEST_F(LoginCalendarTest, OneThatEndsWhileItIsOpenKeepsItsTicksAndTellsWhereTheRestIs) {
  using enum CalendarCell::Look;
  Tell(3, {1, 3}, MS_PER_DAY);
  PopupLoginCalendar::Open();
  SeePopup();
  _events.Pass(25);
  LoginCalendarManager::Replace({});
  SeePopup();
  std::vector<CalendarCell::Look> looks;
  for (const auto& day : _world.FindAll<CalendarCell>()) looks.push_back(day->GetLook());
  EXPECT_THAT(looks, testing::ElementsAre(Collected, Ahead, Collected, Ahead, Missed, Missed, Missed));
  EXPECT_EQ(TextOf("_endTimerText"), "This calendar is over. The rest is in your mailbox.");
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_vipButton")->IsActive())
      << "members get no more from it either";
  EXPECT_FALSE(CallToActionDispatcher::Instance().HasAction("LoginCalendarweek"));
  EXPECT_EQ(_server->Latest<GetMail_Request>().NumMax, 100);
}

TEST_F(LoginCalendarTest, WhoJoinsSeesAtOnceWhatMembersGet) {
  bool isMember = false;
  Answer<&RunningGame::HasActiveSubscription>([&isMember] { return isMember; });
  Tell(3, {3}, MS_PER_DAY);
  PopupLoginCalendar::Open();
  SeePopup();
  const auto isShown = [this](std::string_view name) {
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), name)->IsActive();
  };
  const auto today = [this] {
    return Orvex::FindObject(_world.FindAll<CalendarCell>()[3]->Owner(), "_amount")
        ->Get<Engine::Text>()
        ->GetText();
  };
  EXPECT_TRUE(isShown("_vipButton")) << "also while he can collect";
  EXPECT_FALSE(isShown("_memberBanner") || isShown("_memberFrame"));
  EXPECT_EQ(today(), "300");
  isMember = true;
  EventDelegate::FireSubscriptionStatusChanged({});
  SeePopup();
  EXPECT_FALSE(isShown("_vipButton"));
  EXPECT_TRUE(isShown("_memberBanner") && isShown("_memberFrame"));
  EXPECT_EQ(today(), "450");
}

TEST_F(LoginCalendarTest, NothingIsPromisedForAfterItsEnd) {
  const auto reminder =
      std::ranges::find(_world.Get<Reminders>().All, NotificationId::LoginCalendar, &Reminder::Id);
  Tell(5, {5}, MS_PER_DAY);  // he has missed a day: the last segment stays closed
  PopupLoginCalendar::Open();
  SeePopup();
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_nextTimerText")->IsActive());
  EXPECT_EQ(reminder->TextKeyOfNext(), "") << "what is special about it won't come";
  Tell(5, {5}, MS_PER_DAY / 2);
  SeePopup();
  EXPECT_TRUE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_nextTimerText")->IsActive());
  EXPECT_EQ(reminder->TextKeyOfNext(), "IDS_REMINDER_CALENDAR_SPECIAL");

  // Where he has to come twice for a reward, it is there a day later.
  const auto& days = _events.Manager.GetEvent("week").As<LoginCalendarEvent>()->CalendarSegments->SegmentList;
  days.back()->LoginCount = 2;
  Tell(5, {5}, MS_PER_DAY / 2);
  SeePopup();
  EXPECT_FALSE(Orvex::FindObject(*_popups.GetLastPopupOpened(), "_nextTimerText")->IsActive());
}

TEST_F(LoginCalendarTest, OpenByThemselvesOnceADayAlsoAfterAWrongClock) {
  EXPECT_TRUE(LoginCalendarManager::IsAutomaticFlow());
  LoginCalendarManager::ConsumeAutomaticFlow();
  EXPECT_FALSE(LoginCalendarManager::IsAutomaticFlow());
  for (const int64_t days : {-365, 366}) {
    _world.Clock.SetDate(NetworkTimer::GetServerTime() + days * MS_PER_DAY);
    EXPECT_TRUE(LoginCalendarManager::IsAutomaticFlow());
  }
}

TEST_F(LoginCalendarTest, WhoStillLooksAtAnOldOneIsOfferedNothingOfTheNext) {
  const auto next = _events.Add<LoginCalendarEvent>("next", {24, 192});
  next->CalendarSegments = _events.Manager.GetEvent("week").As<LoginCalendarEvent>()->CalendarSegments;
  _events.Fetch();
  Tell(5, {5}, MS_PER_DAY);
  PopupLoginCalendar::Open();
  SeePopup();
  const auto canCollect = [this] {
    return Orvex::FindObject(*_popups.GetLastPopupOpened(), "_collectButton")->IsActive();
  };
  EXPECT_TRUE(canCollect());
  _events.Pass(25);
  LoginCalendarSave save;
  save.CalendarProgressDict["next"].HighestUnlockedSegmentIndex = 0;
  save.CalendarProgressDict["next"].UncollectedSegmentIndexes = {0};
  LoginCalendarManager::Replace(save);
  EXPECT_TRUE(LoginCalendarManager::HasRewardReady());
  EXPECT_FALSE(canCollect()) << "it would only close the popup";
}

}  // namespace
}  // namespace Zal
