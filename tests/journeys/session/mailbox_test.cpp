// A player looks into his mailbox and collects what it holds, once.
#include "creatures/cards/creature_ways.h"
#include "creatures/sheet/character_sheet_screen.h"
#include "data/records/creatures/creature_static_data.h"
#include "events/creature_upgrade_events.h"
#include "events/game_state_events.h"
#include "events/reward_events.h"
#include "features/mailbox/mail_item_view.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/mailbox/mailbox_controller.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/reward_collect_view.h"
#include "session/player/player_save.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/main_menu/map_buttons.h"
#include "ui/shell/loading_screen_manager.h"
#include "ui/shell/ui_manager.h"

namespace Zal {
namespace {

class MailboxTest : public GameFixture {
 protected:
  void PlayAtLevel(int32_t level) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = level});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MapButtons>()); }));
    _world->Step(20, 0.05f);
  }
  void OpenMailbox() {
    LeavePicture("MapButtons");
    const auto button = _world->Find<MapButtons>()->Find(MapButtonPlace::Mail);
    ASSERT_TRUE(RunUntil([&] { return Engine::WhatBlocksTap(*button).empty(); }));
    Engine::Tap(*button);
    _world->Step(10, 0.05f);
    LeavePicture("Mailbox");
  }
  Engine::Ref<MailItemView> FindMail(const std::string& title) const {
    for (const auto& view : _world->FindAll<MailItemView>()) {
      if (view->Item() && view->Item()->Title == title) return view;
    }
    return nullptr;
  }
  void Collect(const std::string& title) {
    const auto mail = FindMail(title);
    ASSERT_TRUE(mail);
    Engine::Tap(mail->CollectButton());
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<RewardCollectView>()); }));
    _world->Step(6, 0.05f);
    LeavePicture("MailReward");
    ASSERT_TRUE(RunUntil([] {
      EventDelegate::OnRewardAction();
      return !RewardCollectController::Instance().IsCollecting();
    }));
  }
  // At the pace in which a player watches them.
  template <class Event>
  void WatchUntilRaised(Event& event) {
    bool isRaised = false;
    Engine::Listeners listeners;
    listeners.Add(event, [&isRaised](const auto&...) { isRaised = true; });
    ASSERT_TRUE(Engine::RepeatUntil([&] { return isRaised; }, [this] { _world->Step(0.05f); }));
  }
  static int64_t Gems() { return ResourceManager::Instance().GetCurrencyAmount(1); }
};

TEST_F(MailboxTest, AMailIsCollectedOnce) {
  PlayAtLevel(5);
  const size_t count = MailboxController::Instance().MailboxItemList().size();
  const int64_t before = Gems();
  OpenMailbox();
  Collect("IDS_MAIL_GEMS");
  EXPECT_EQ(Gems(), before + 25);
  EXPECT_TRUE(RunUntil([=] { return MailboxController::Instance().MailboxItemList().size() == count - 1; }));
  _world->Step(20, 0.05f);
  LeavePicture("MailboxAfterwards");
  EXPECT_FALSE(FindMail("IDS_MAIL_GEMS"));

  PlayAtLevel(5);
  EXPECT_EQ(Gems(), before + 25) << "the server says the same";
  EXPECT_EQ(MailboxController::Instance().MailboxItemList().size(), count - 1);
}

// The game ends while the reward is opened.
TEST_F(MailboxTest, WhatHeCouldntSeeIsToldTheNextTimeWithAllSavesAnew) {
  PlayAtLevel(5);
  const int64_t before = Gems();
  OpenMailbox();
  const auto mail = FindMail("IDS_MAIL_GEMS");
  ASSERT_TRUE(mail);
  Engine::Tap(mail->CollectButton());
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<RewardCollectView>()); }));

  StartGame(Player::IsAbsent);
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<PopupMissedRewards>()); }));
  _world->Step(20, 0.05f);
  LeavePicture("MissedRewards");
  bool isUpToDate = false;
  Engine::Listeners listeners;
  listeners.Add(EventDelegate::MissedRewardBatchUpdateCompletedCompletedEvent, [&] { isUpToDate = true; });
  TypeAmount outdated;
  outdated.ResourceType = 1;
  outdated.ResourceAmount = 0;
  ResourceManager::Instance().SetCurrencies({outdated});
  Engine::Tap(*Orvex::FindObject(_world->Find<PopupMissedRewards>()->Owner(), "_collectButton")
                   ->Get<Engine::Button>());
  _world->Step();
  EXPECT_TRUE(UIManager::Instance().IsInputsAllBlocked());
  ASSERT_TRUE(RunUntil([&] { return isUpToDate; }));
  EXPECT_FALSE(UIManager::Instance().IsInputsAllBlocked());
  EXPECT_EQ(Gems(), before + 25);
  _world->Step(20, 0.05f);
  LeavePicture("AfterMissedRewards");

  PlayAtLevel(5);
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupMissedRewards::POPUP_ID)) << "he has seen it";
}

TEST_F(MailboxTest, ANewPlayerCreatesWhatAMailBrings) {
  PlayAtLevel(1);
  OpenMailbox();
  Collect("IDS_MAIL_DNA");
  const auto species = DataLink<CreatureStaticData>("siltskim").Get();
  PlayerSave& player = PlayerSave::Instance();
  ASSERT_TRUE(player.IsCreatureDiscovered(*species));
  EventDelegate::OnCloseMailNewsCenter();
  _world->Step(10, 0.05f);
  CreatureWays::OpenSheet(species);
  WatchUntilRaised(EventDelegate::CharacterSheetLoadingEndedEvent);
  ASSERT_TRUE(RunUntil([] { return !LoadingScreenManager::Instance().IsLoadingScreenActive(); }));
  _world->Step(20, 0.05f);
  const auto press = [this](const char* button) {
    Engine::Tap(
        *Orvex::FindObject(_world->Find<CharacterSheetScreen>()->Owner(), button)->Get<Engine::Button>());
  };
  press("_unlockButton");
  WatchUntilRaised(EventDelegate::UnlockFlowEndedEvent);
  EXPECT_TRUE(player.IsCreatureOwned(*species));
  const int64_t level = player.PlayerStatus->Level;
  EXPECT_GT(level, 1) << "a creature brings experience";

  PlayAtLevel(1);
  EXPECT_TRUE(PlayerSave::Instance().GetOwnedCreature("siltskim"));
  EXPECT_EQ(PlayerSave::Instance().PlayerStatus->Level, level);
}

}  // namespace
}  // namespace Zal
