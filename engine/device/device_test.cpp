#include "engine/device/device.h"

#include <cstdlib>

#include "engine/files/preferences.h"
#include "engine/files/temporary_folder.h"

namespace Engine {
namespace {

using testing::ElementsAre;

TEST(ScreenTest, TheSafeAreaFollowsTheDrawnSize) {
  Screen screen;
  screen.PhysicalSize = {1080, 2400};
  screen.SafeInsets = {.Top = 100, .Bottom = 40, .Left = 6, .Right = 0};
  EXPECT_EQ(screen.SafeArea(), (PixelRectangle{6, 40, 1074, 2260}));
  screen.SetSize({540, 1200});
  EXPECT_EQ(screen.SafeArea(), (PixelRectangle{3, 20, 537, 1130}));
}

TEST(LocationTest, RunsFromTheFirstPositionOn) {
  LocationService location;
  const LocationFix first{.Latitude = 1, .Timestamp = 10}, second{.Latitude = 2, .Timestamp = 20};
  location.Start(5, 5);
  EXPECT_EQ(location.Status(), LocationStatus::Initializing);
  location.SetPosition(first);
  EXPECT_EQ(location.Status(), LocationStatus::Running);
  location.Stop();
  location.SetPosition(second);
  EXPECT_EQ(location.LastFix().Latitude, 1) << "nobody listens";
  location.Start(500, 500);
  EXPECT_EQ(location.Status(), LocationStatus::Running);
  EXPECT_EQ(location.LastFix().Latitude, 2);

  location.Stop();
  location.IsEnabledByUser = false;
  location.Start(5, 5);
  location.SetPosition(first);
  EXPECT_EQ(location.Status(), LocationStatus::Failed);
  EXPECT_EQ(location.LastFix().Latitude, 2);
}

TEST(PermissionsTest, APlayerIsAskedOnlyWhatIsOpen) {
  Permissions permissions;
  int answers = 0;
  const auto ask = [&](const std::vector<std::string>& names) {
    permissions.Request(names, [&] { answers++; });
  };
  ask({"camera"});
  EXPECT_TRUE(permissions.IsAllowed("camera"));
  EXPECT_EQ(answers, 1);

  permissions.UsualAnswer.reset();
  ask({"camera"});
  EXPECT_EQ(answers, 2) << "nothing to ask";
  permissions.Set("contacts", PermissionStatus::DeniedForGood);
  ask({"camera", "contacts", "location"});
  EXPECT_EQ(permissions.Status("location"), PermissionStatus::Pending);
  EXPECT_EQ(answers, 2);
  permissions.Answer(PermissionStatus::Denied);
  EXPECT_EQ(answers, 3);
  EXPECT_TRUE(permissions.ShouldExplain("location"));
  EXPECT_TRUE(permissions.IsAllowed("camera"));
  EXPECT_EQ(permissions.Status("contacts"), PermissionStatus::DeniedForGood);
}

TEST(SystemQuestionsTest, AreAnsweredOneByOne) {
  SystemQuestions questions;
  EXPECT_EQ(questions.Ask({"Pay?", "", {"Pay", "Cancel"}}).Result(), 0u) << "nobody sees it";

  questions.UsualAnswer = nullptr;
  int changes = 0;
  questions.Changed.Add([&] { changes++; });
  const Task<size_t> first = questions.Ask({"Pay?", "", {"Pay", "Cancel"}});
  const Task<size_t> second = questions.Ask({"Sure?", "", {"Yes", "No"}});
  EXPECT_EQ(questions.Current()->Title, "Pay?");
  questions.Answer(1);
  EXPECT_EQ(first.Result(), 1u);
  EXPECT_FALSE(second.IsDone());
  EXPECT_EQ(questions.Current()->Title, "Sure?");
  EXPECT_THROW(questions.Answer(2), ArgumentError);
  questions.Answer(0);
  EXPECT_EQ(second.Result(), 0u);
  EXPECT_FALSE(questions.Current());
  EXPECT_EQ(changes, 3);
}

TEST(NotificationsTest, AreShownWhenTheirTimeComes) {
  Notifications notifications;
  notifications.RegisterChannel({.Id = "news"});
  notifications.RegisterChannel({.Id = "muted"});
  notifications.FindChannel("muted")->IsEnabled = false;
  notifications.RegisterChannel({.Id = "muted"});
  std::vector<std::string> received;
  notifications.Received.Add([&](const Notification& one) { received.push_back(one.Content.Text); });

  const auto at = [](int64_t due, const char* text) {
    return NotificationContent{.Text = text, .DueUnixMilliseconds = due};
  };
  notifications.Schedule("news", at(300, "late"), 1);
  notifications.Schedule("news", at(900, "replaced"), 2);
  notifications.Schedule("news", at(100, "early"), 2);
  notifications.Schedule("muted", at(100, "muted"), 3);
  const int32_t cancelled = notifications.Schedule("news", at(200, "cancelled"));
  notifications.Schedule("news", at(1000, "not yet, but tomorrow"));
  notifications.CancelScheduled(cancelled);
  notifications.ShowDue(99);
  EXPECT_THAT(received, ElementsAre());
  notifications.ShowDue(999);
  EXPECT_THAT(received, ElementsAre("early", "late"));
  ASSERT_EQ(notifications.Scheduled().size(), 1);
  const Notification& waiting = notifications.Scheduled().front();
  notifications.Schedule(waiting.ChannelId, waiting.Content, waiting.Id);
  EXPECT_EQ(notifications.Scheduled().front().Content.Text, "not yet, but tomorrow");
  notifications.Dismiss(2);
  EXPECT_EQ(notifications.Displayed().size(), 1);
}

TEST(LocaleTest, NamesLanguageAndCountry) {
  const struct {
    const char *Name, *Country;
    SystemLanguage Language;
  } cases[] = {{"en-US", "US", SystemLanguage::English},
               {"fr", "", SystemLanguage::French},
               {"zh-Hant", "", SystemLanguage::ChineseTraditional},
               {"zh-Hans-CN", "CN", SystemLanguage::ChineseSimplified},
               {"zh-TW", "TW", SystemLanguage::ChineseTraditional},
               {"nb-NO", "NO", SystemLanguage::Norwegian},
               {"", "", SystemLanguage::Unknown}};
  for (const auto& [name, country, language] : cases) {
    SCOPED_TRACE(name);
    EXPECT_EQ(Locale{name}.Language(), language);
    EXPECT_EQ(Locale{name}.Country(), country);
  }
  EXPECT_EQ(static_cast<int>(SystemLanguage::ChineseTraditional), 41);
}

TEST(DeviceTest, FollowsTheMachineItRunsOn) {
  ::setenv("LC_ALL", "de_AT.UTF-8@euro", 1);
  const TemporaryFolder folder;
  Preferences preferences(folder.PathOf("preferences"));
  Device first, second;
  first.FollowThisMachine(preferences);
  // The first run was killed: it never wrote its preferences.
  Preferences afterKill(folder.PathOf("preferences"));
  second.FollowThisMachine(afterKill);
  ::unsetenv("LC_ALL");
  EXPECT_EQ(first.Identity.UniqueId.size(), 32);
  EXPECT_EQ(first.Identity.UniqueId, second.Identity.UniqueId);
  EXPECT_EQ(first.Locale.Name, "de-AT");
  const MemoryFigures memory = first.Memory.Figures();
  EXPECT_GT(memory.Available, 0);
  EXPECT_GT(memory.Total, memory.Available);
  EXPECT_GT(Memory::ProcessBytes(), 1 << 20);
  EXPECT_LT(Memory::ProcessBytes(), memory.Total);
}

}  // namespace
}  // namespace Engine
