#include "events/event.h"

#include <gtest/gtest.h>
#include <thread>

#include "core/params/parameters.h"
#include "engine/core/listeners.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "events/battle_hud_events.h"
#include "events/battle_tutorial_events.h"
#include "events/execute_command_async.h"
#include "events/map_events.h"
#include "events/network_error_popup_type.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/shell_events.h"

namespace Zal {
namespace {

class EventHubTest : public testing::Test {
 protected:
  Engine::World _world;
  std::string _heard;
};

TEST_F(EventHubTest, AnInnerRaiseIsCompleteBeforeTheOuterOneGoesOn) {
  EventDelegate::StartMatchIntroEvent.Add([this] {
    _heard += "intro ";
    EventDelegate::FaceOffAnimationDone.Add([this] { _heard += "done "; });
    EventDelegate::FireShowFaceOff();
  });
  EventDelegate::StartMatchIntroEvent.Add([this] { _heard += "after"; });
  EventDelegate::ShowFaceOff.Add([this] {
    _heard += "faces ";
    EventDelegate::FireFaceOffAnimationDone();
  });
  EventDelegate::FireStartMatchIntroEvent();
  EXPECT_EQ(_heard, "intro faces done after");
}

TEST_F(EventHubTest, EventsWithTheSameHandlersStayApart) {
  const EventDelegate::ApplicationStateChangedHandler handler(
      [this](bool state) { _heard += state ? "1" : "0"; });
  EventDelegate::ApplicationFocusChangedEvent.Add(handler);
  EventDelegate::FireApplicationPausedChangedEvent(true);
  EXPECT_EQ(_heard, "");
  EventDelegate::FireApplicationFocusChangedEvent(true);
  EXPECT_EQ(_heard, "1");
}

TEST(EventHubWorldTest, NothingIsHeardInTheNextWorld) {
  Engine::Listeners outliving;
  bool heard = false;
  {
    Engine::World world;
    outliving.Add(EventDelegate::ShowTopHud, [&] { heard = true; });
    EventDelegate::IsBattleTutorial = [] { return true; };
    EventDelegate::OnScrollShop(ShopCategory(3));
  }
  Engine::World next;
  EventDelegate::OnShowTopHud();
  EXPECT_FALSE(heard);
  EXPECT_FALSE(EventDelegate::IsBattleTutorial);
  EXPECT_EQ(EventDelegate::RequestedShopCategory, ShopCategory(0));
}

TEST_F(EventHubTest, ArgumentsThatAreLeftOut) {
  EventDelegate::HideBottomHud.Add([this](const std::string& blockerId) { _heard += "[" + blockerId + "]"; });
  EventDelegate::OnHideBottomHud();
  EventDelegate::OnHideBottomHud("popup");
  EventDelegate::TutorialBattleActionEvent.Add([this](const std::vector<TutorialBattleActionId>&,
                                                      bool wasGuided) { _heard += wasGuided ? "1" : "0"; });
  EventDelegate::FireTutorialBattleActionEvent({});
  EventDelegate::FireTutorialBattleActionEvent({}, true);
  EXPECT_EQ(_heard, "[][popup]01");
}

TEST_F(EventHubTest, ReconnectingIsLoggedEvenWhenNobodyListens) {
  Engine::LogSink log([this](const Engine::LogMessage& message) { _heard += message.Text; });
  EventDelegate::FireUserTryingToReconnect(true, NetworkErrorPopupType::GameUpdate);
  EXPECT_EQ(_heard, "FireUserTryingToReconnect(silentRelogin = True, errorType = GameUpdate)");
}

TEST_F(EventHubTest, TheTutorialIsHeardOnlyWhileItRuns) {
  EventDelegate::BattleTutorialTriggered.Add([this] { _heard += "heard"; });
  EventDelegate::FireBattleTriggerTutorial();
  EventDelegate::IsBattleTutorial = [] { return false; };
  EventDelegate::FireBattleTriggerTutorial();
  EXPECT_EQ(_heard, "");
  EventDelegate::IsBattleTutorial = [] { return true; };
  EventDelegate::FireBattleTriggerTutorial();
  EXPECT_EQ(_heard, "heard");
}

TEST_F(EventHubTest, TheShopRemembersWhereItIsToScroll) {
  EventDelegate::ScrollShop.Add([this](ShopCategory category) {
    EXPECT_EQ(EventDelegate::RequestedShopCategory, category);
    _heard += "heard";
  });
  EventDelegate::OnScrollShop(ShopCategory(3));
  EXPECT_EQ(_heard, "heard");
  EXPECT_EQ(EventDelegate::RequestedShopCategory, ShopCategory(3));
}

TEST_F(EventHubTest, TheLocationPermissionArrivesOnTheMainThread) {
  const auto hears = [this](const char* name) {
    return EventDelegate::LocationPermissionReceivedHandler([this, name](LocationPermissionState state) {
      EXPECT_TRUE(Engine::Dispatcher::Current() == &_world.MainThread);
      _heard += name + std::to_string(int(state));
    });
  };
  const auto gone = hears("gone");
  EventDelegate::LocationPermissionReceived.Add(gone);
  std::thread([] {
    EventDelegate::OnLocationPermissionReceived(LocationPermissionState(2));
    EventDelegate::OnLocationPermissionReceived(LocationPermissionState(1));
  }).join();
  EXPECT_EQ(_heard, "");
  EventDelegate::LocationPermissionReceived.Remove(gone);
  EventDelegate::LocationPermissionReceived.Add(hears("new"));
  _world.Step();
  EXPECT_EQ(_heard, "new2new1");
}

// --- Level and experience

struct Player : EventDelegate::PlayerExperience {
  int32_t& Level() override { return LevelNow; }
  int64_t& Experience() override { return ExperienceNow; }
  int64_t& ExperienceToNextLevel() override { return ToNextLevel; }
  int64_t ExperienceOnCurve(int32_t level) const override { return level <= 10 ? level * 100 : 0; }
  int32_t LevelNow = 7;
  int64_t ExperienceNow = 100, ToNextLevel = 800;
};

TEST_F(EventHubTest, ExperienceIsAddedBeforeAnybodyHearsOfIt) {
  Player player;
  EventDelegate::SetPlayerExperience(&player);
  EventDelegate::ExperienceReceived.Add([&](int64_t points) {
    _heard += std::to_string(points) + " of " + std::to_string(player.ExperienceNow);
  });
  EventDelegate::ExperienceUpdated.Add([this] { _heard += "updated "; });
  EventDelegate::OnExperienceReceived(50);
  EXPECT_EQ(_heard, "updated 50 of 150");
}

TEST_F(EventHubTest, LevelUpsChangeThePlayerBeforeAnybodyHearsOfThem) {
  struct Case {
    int32_t LevelUps;
    int32_t Level;
    int64_t ToNextLevel;
    const char* Heard;
  };
  for (const Case& expected : {Case{2, 9, 1000, "level up"}, {0, 7, 800, "up"}, {3, 10, 0, "level up"}}) {
    EventDelegate::Reset();
    _heard.clear();
    Player player;
    EventDelegate::SetPlayerExperience(&player);
    EventDelegate::LevelUpOccurred.Add([&](int32_t, int64_t) {
      _heard += "up";
      EXPECT_EQ(player.LevelNow, expected.Level);
      EXPECT_EQ(player.ExperienceNow, 40);
      EXPECT_EQ(player.ToNextLevel, expected.ToNextLevel);
    });
    EventDelegate::PlayerLevelChangedEvent.Add([this] { _heard += "level "; });
    EventDelegate::ExperienceUpdated.Add([this] { _heard += "experience "; });
    EventDelegate::OnLevelUpOccurred(expected.LevelUps, 40);
    EXPECT_EQ(_heard, expected.Heard);
  }
}

// --- Commands with a response

struct UnlockResponse : Engine::Object {};
struct OtherResponse : Engine::Object {};

TEST_F(EventHubTest, ACommandsResponseComesAsItsTask) {
  using Engine::New, Engine::Ptr, Engine::Task;
  const auto execute = [](const char* commandId) {
    return EventDelegate::OnExecuteCommandAsync<UnlockResponse>(commandId, New<Parameters>());
  };
  EXPECT_EQ(execute("known").Result(), nullptr);  // there is no command layer yet

  const auto response = New<UnlockResponse>();
  EventDelegate::ExecuteCommandAsync = [&](const std::string& commandId, Ptr<Parameters>) {
    if (commandId == "known") return Task<Ptr<Engine::Object>>::Done(response);
    if (commandId == "silent") return Task<Ptr<Engine::Object>>::Done(nullptr);
    if (commandId == "other") return Task<Ptr<Engine::Object>>::Done(New<OtherResponse>());
    throw Engine::InvalidOperation("Nobody sends " + commandId);
  };
  EXPECT_EQ(execute("known").Result(), response);
  EXPECT_EQ(execute("silent").Result(), nullptr);
  EXPECT_THROW(execute("other").Result(), Engine::InvalidCast);
  const auto unknown = execute("unknown");
  EXPECT_TRUE(unknown.IsFailed());
  EXPECT_THROW(unknown.Result(), Engine::InvalidOperation);
}

}  // namespace
}  // namespace Zal
