// Players hear of what they have reached, once.
#include "commands/achievements/achievement_messages.h"
#include "commands/framework/define_command.h"
#include "commands/framework/fake_game_server.h"
#include "engine/device/platform_analytics.h"
#include "engine/tasks/repeat_until.h"
#include "events/achievement_events.h"
#include "events/creature_sheet_events.h"
#include "features/achievements/achievement_list.h"
#include "features/achievements/achievement_notifications.h"
#include "session/player/game_answers.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/game_popup_fixture.h"
#include "ui/popups/generic/top_notifications.h"

namespace Zal {
namespace {

using State = AchievementV2Progress::State;

class AchievementNewsTest : public GamePopupFixture {
 protected:
  AchievementNewsTest() {
    _world.AddObject("States").Add<GameStateController>();
    Engine::Instantiate(Engine::Template<ToasterTopNotificationQueue>());
    bool isLoaded = false;
    _sprites.GetSprite(AssetIdentifier("global", "badge_achievement.png"),
                       [&isLoaded](const auto&) { isLoaded = true; });
    EXPECT_TRUE(Engine::RepeatUntil([&] { return isLoaded; }, [this] { _world.Step(); }));
  }
  bool Hears(const std::string& guid, std::optional<State> before, State now) {
    auto& save = PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap;
    save.clear();
    if (before) save[guid].SetState(*before);
    AchievementsByGuid changed;
    changed[guid].SetState(now);
    _news.Notice(changed);
    _world.Step(3, 0.1f);
    const bool isTold = bool(_world.Find<QueueableTopNotification>());
    _world.Step(100, 1);
    return isTold;
  }

  SpriteProvider _sprites;
  AchievementV2NotificationCenter& _news = _world.AddObject("News").Add<AchievementV2NotificationCenter>();
};

TEST_F(AchievementNewsTest, TellsOnlyWhatIsNewToHim) {
  const std::string guid = "achievement_first_steps";
  EXPECT_TRUE(Hears(guid, std::nullopt, State::InProgress));
  EXPECT_TRUE(Hears(guid, std::nullopt, State::ReadyToCollect));
  EXPECT_TRUE(Hears(guid, State::InProgress, State::ReadyToCollect));
  EXPECT_FALSE(Hears(guid, std::nullopt, State::Complete)) << "collected elsewhere";
  EXPECT_FALSE(Hears(guid, State::ReadyToCollect, State::Complete));
  EventDelegate::FireHoldAchievementV2Toaster(AchievementHoldSource::CreatureEvolve);
  EventDelegate::FireCharacterSheetClosedEvent();
  EXPECT_TRUE(Hears(guid, std::nullopt, State::InProgress)) << "he has left it before its end";
}

TEST_F(AchievementNewsTest, ChildrenHearNothingOfSocialOnes) {
  const std::string guid = "achievement_open_hand";
  EXPECT_TRUE(Hears(guid, State::InProgress, State::ReadyToCollect));
  Answer<&RunningGame::IsChild>([] { return true; });
  EXPECT_FALSE(Hears(guid, State::InProgress, State::ReadyToCollect));
}

TEST_F(AchievementNewsTest, ASecretTitleIsToldOnceItsAchievementIsReached) {
  const std::string guid = "achievement_first_battle";
  const auto visibility = DataLink<AchievementV2Data>(guid).Get()->VisibilityType.Get();
  visibility->TitleHidden = true;
  visibility->TitleHiddenKey = "IDS_PROFILE_BADGES_SECRET_TITLE";
  const auto titleAt = [&guid](State state) {
    PlayerSave::Instance().Get<AchievementV2Save>().AchievementProgressMap[guid].SetState(state);
    const AchievementList list = AchievementList::Make();
    return std::ranges::find(list.Entries, guid, &AchievementEntry::Guid)->Title;
  };
  EXPECT_EQ(titleAt(State::InProgress), "A secret");
  EXPECT_EQ(titleAt(State::ReadyToCollect), "Into the Fray");
}

TEST_F(AchievementNewsTest, ThePlatformHearsOnceThatAStepIsReached) {
  const auto server = New<FakeGameServer>();
  const DefinedCommandManager commands({.GameServer = server}, _world.Get<DefinedCommands>());
  auto& platform = _world.Get<Engine::PlatformAnalytics>();
  platform.Start();
  for (const int32_t progress : {9, 10, 11}) {
    const auto push = New<UpdateAchievement_Response>();
    push->ModifiedAchievements["direct_hits_1"].CurrentProgress = progress;
    push->ModifiedAchievements["direct_hits_2"].CurrentProgress = progress;
    server->Pushed().Raise(push);
    EXPECT_EQ(platform.Events().size(), progress < 10 ? 0u : 1u);
  }
  EXPECT_EQ(std::get<std::string>(platform.Events().back().Values.at(0).second), "direct_hits_1");
}

}  // namespace
}  // namespace Zal
