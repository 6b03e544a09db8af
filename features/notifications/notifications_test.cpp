// The device reminds the player of what is ready while he is away, if he wants it to.
#include <gmock/gmock.h>

#include "base/values/units_of_time.h"
#include "commands/framework/fake_session.h"
#include "commands/raids/lobby_messages.h"
#include "core/diagnostics/app_focus_monitor.h"
#include "engine/device/device.h"
#include "events/shell_events.h"
#include "features/notifications/notification_manager.h"
#include "features/notifications/popup_accept_push_notifications.h"
#include "features/notifications/popup_reminders.h"
#include "features/notifications/reminders.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

using Orvex::MS_PER_DAY;
using Orvex::MS_PER_MINUTE;
using Orvex::SECONDS_PER_DAY;

namespace {

class NotificationsTest : public GamePopupFixture {
 protected:
  NotificationsTest() {
    _world.AddObject("Focus").Add<AppFocusMonitor>();
    _world.Get<Reminders>().All = {{NotificationId::BattleIncubator, [this] { return _left; }}};
  }
  void Allow(Engine::PermissionStatus status) {
    _world.Get<Engine::Device>().Permissions.Set(Engine::Permissions::NOTIFICATIONS, status);
  }
  size_t CountAway() {
    _world.SetPaused(true);
    const size_t count = _device.Scheduled().size();
    _world.SetPaused(false);
    return count;
  }

  std::optional<int64_t> _left = 5;
  Engine::Notifications& _device = _world.Get<Engine::Device>().Notifications;
  NotificationManager& _manager = _world.AddObject("Notifications").Add<NotificationManager>();
};

TEST_F(NotificationsTest, RemindersWaitOnlyWhileThePlayerIsAway) {
  EXPECT_EQ(CountAway(), 1);
  EXPECT_TRUE(_device.Scheduled().empty()) << "he is back";
  _left = std::nullopt;
  EXPECT_EQ(CountAway(), 0) << "there is nothing to wait for";
}

TEST_F(NotificationsTest, DevelopersDontWaitADayForAReminder) {
  _left = SECONDS_PER_DAY;
  const auto due = [this] {
    _world.SetPaused(true);
    const int64_t time = _device.Scheduled().at(0).Content.DueUnixMilliseconds;
    _world.SetPaused(false);
    return time - _world.Clock.UnixMilliseconds();
  };
  EXPECT_EQ(due(), MS_PER_DAY);
  _world.Get<Reminders>().AreHurried = true;
  EXPECT_EQ(due(), MS_PER_MINUTE);
}

TEST_F(NotificationsTest, WhoDoesntWantThemGetsNoneAndIsAskedAgainLater) {
  Status().IsNotificationPermissionHasBeenAsked = false;
  Allow(Engine::PermissionStatus::NotRequested);
  ASSERT_TRUE(_manager.CanAskPlayer());
  _popups.Show(PopupAcceptPushNotifications::POPUP_ID);
  Tap("_laterButton");
  EXPECT_FALSE(_manager.CanAskPlayer());
  EXPECT_EQ(CountAway(), 0);
  Allow(Engine::PermissionStatus::Allowed);
  EXPECT_EQ(CountAway(), 1) << "he wants them after all, as he has told the device";
  Allow(Engine::PermissionStatus::NotRequested);
  PopupAcceptPushNotifications::AskAgain();
  EXPECT_FALSE(_popups.IsPopupOpen());
  _world.Step(4.0f * SECONDS_PER_DAY);
  PopupAcceptPushNotifications::AskAgain();
  Tap("_acceptButton");
  EXPECT_EQ(CountAway(), 1);
}

TEST_F(NotificationsTest, HeIsAskedBeforeHeMeetsOthersAndThenLedToThem) {
  Engine::SceneObject& tab = _world.AddObject("_socialTab");
  ConditionalToggle& toggle = tab.Add<ConditionalToggle>();
  tab.Add<NotificationShownConditionalAction>();
  std::vector<int32_t> pages;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::SnapToElement, [&pages](int32_t page, const auto&) { pages.push_back(page); });
  Status().IsNotificationPermissionHasBeenAsked = false;
  toggle.OnPointerClick({});
  EXPECT_FALSE(toggle.IsOn());
  SeePopup();
  Tap("_laterButton");
  EXPECT_THAT(pages, testing::ElementsAre(MainMenuIndexes::SOCIAL_INDEX));
  toggle.OnPointerClick({});
  EXPECT_FALSE(_popups.IsPopupOpen()) << "not now is not now";
  EXPECT_TRUE(toggle.IsOn());
  toggle.SetIsOnSilently(false);
  _world.Step(4.0f * SECONDS_PER_DAY);
  toggle.OnPointerClick({});
  SeePopup();
  Engine::PressBackButton();
  EXPECT_EQ(pages.size(), 2u) << "that is not now, too";
  EXPECT_FALSE(_manager.CanAskPlayer());
  _world.Step(4.0f * SECONDS_PER_DAY);
  toggle.OnPointerClick({});
  Tap("_acceptButton");
  EXPECT_EQ(pages.size(), 3u);
  Status().IsNotificationPermissionHasBeenAsked = true;  // as the server answers
  toggle.OnPointerClick({});
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(NotificationsTest, HeChoosesWhatHeIsRemindedOf) {
  const auto flip = [this](std::string_view name) {
    SeePopup();
    Engine::Tap(*Orvex::FindObject(*_popups.GetLastPopupOpened(), name)->Get<Engine::Toggle>());
  };
  const auto wants = [this](NotificationId kind) { return _manager.Wants({kind}); };
  _popups.Show(PopupReminders::POPUP_ID);
  flip("_incubator");
  EXPECT_EQ(CountAway(), 0);
  flip("_pass");
  EXPECT_FALSE(wants(NotificationId::BattlePass7Days) || wants(NotificationId::BattlePassGrace));
  EXPECT_TRUE(wants(NotificationId::DailyLogin));
  DefineCommand<ToggleRaidOfflineInviteNotification_Request>(_world);
  const FakeSession session(_world);
  for (const char* const result : {CommandResults::FAILED, CommandResults::OK}) {
    flip("_raidInvitations");
    const auto toggle =
        Orvex::FindObject(*_popups.GetLastPopupOpened(), "_raidInvitations")->Get<Engine::Toggle>();
    EXPECT_FALSE(toggle->IsInteractable()) << "not before the server has answered";
    const auto answer = Engine::New<ToggleRaidOfflineInviteNotification_Response>();
    answer->Ok = true;
    answer->Result = result;
    session.Server->Answer(answer);
    EXPECT_EQ(toggle->IsOn(), result == CommandResults::FAILED) << "he sees what the server has";
    EXPECT_EQ(Status().HasRaidOfflineInviteNotificationDisabled, !toggle->IsOn());
  }
  Tap("_closeButton");

  Allow(Engine::PermissionStatus::Denied);
  PopupReminders::Open();
  SeePopup();
  ASSERT_TRUE(_popups.IsLastPopupOpened(PopupEnableOsNotifications::POPUP_ID)) << "why he hears nothing";
  Tap("_closeButton");
  flip("_incubator");
  Allow(Engine::PermissionStatus::Allowed);  // in the device's settings, to which that leads him
  EXPECT_EQ(CountAway(), 1) << "he wants some after all";
  EXPECT_FALSE(wants(NotificationId::DailyLogin)) << "but only those";
}

TEST_F(NotificationsTest, WhoseDeviceRefusesThemSeesThatHeGetsNone) {
  Engine::Permissions& permissions = _world.Get<Engine::Device>().Permissions;
  _popups.Show(PopupReminders::POPUP_ID);
  SeePopup();
  const auto toggle = Orvex::FindObject(*_popups.GetLastPopupOpened(), "_incubator")->Get<Engine::Toggle>();
  for (const auto answer : {Engine::PermissionStatus::Denied, Engine::PermissionStatus::Allowed}) {
    toggle->SetIsOnSilently(false);
    Allow(Engine::PermissionStatus::NotRequested);
    permissions.UsualAnswer.reset();  // he takes his time
    Engine::Tap(*toggle);
    permissions.Answer(answer);
    EXPECT_EQ(toggle->IsOn(), answer == Engine::PermissionStatus::Allowed);
  }
}

}  // namespace
}  // namespace Zal
