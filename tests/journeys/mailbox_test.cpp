// A player looks into his mailbox and collects what it holds, once.
#include "events/reward_events.h"
#include "features/mailbox/mail_item_view.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/mailbox/mailbox_controller.h"
#include "features/mailbox/menu_buttons.h"
#include "features/rewards/reward_collect_controller.h"
#include "features/rewards/scene/reward_view.h"
#include "session/player/resource_manager.h"
#include "tests/journeys/game_fixture.h"

namespace Zal {
namespace {

class MailboxTest : public GameFixture {
 protected:
  void PlayAtLevel(int32_t level) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = level});
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<MenuButtons>()); }));
    _world->Step(20, 0.05f);
  }
  void OpenMailbox() {
    LeavePicture("MenuButtons");
    Engine::Tap(*_world->Find<MenuButtons>()->Owner().FindChild("_mailButton")->Get<Engine::Button>());
    _world->Step(10, 0.05f);
    LeavePicture("Mailbox");
  }
  Engine::Ref<MailItemView> FindMail(const std::string& title) const {
    for (const auto& view : _world->FindAll<MailItemView>()) {
      if (view->Item() && view->Item()->Title == title) return view;
    }
    return nullptr;
  }
  static int64_t Gems() { return ResourceManager::Instance().GetCurrencyAmount(1); }
};

TEST_F(MailboxTest, AMailIsCollectedOnce) {
  PlayAtLevel(5);
  const size_t count = MailboxController::Instance().MailboxItemList().size();
  const int64_t before = Gems();
  OpenMailbox();
  const auto mail = FindMail("IDS_MAIL_GEMS");
  ASSERT_TRUE(mail);
  Engine::Tap(mail->CollectButton());
  ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<RewardView>()); }));
  _world->Step(6, 0.05f);
  LeavePicture("MailReward");
  ASSERT_TRUE(RunUntil([] {
    EventDelegate::OnRewardAction();
    return !RewardCollectController::Instance().IsCollecting();
  }));
  EXPECT_EQ(Gems(), before + 25);
  EXPECT_TRUE(RunUntil([=] { return MailboxController::Instance().MailboxItemList().size() == count - 1; }));
  _world->Step(20, 0.05f);
  LeavePicture("MailboxAfterwards");
  EXPECT_FALSE(FindMail("IDS_MAIL_GEMS"));

  PlayAtLevel(5);
  EXPECT_EQ(Gems(), before + 25) << "the server says the same";
  EXPECT_EQ(MailboxController::Instance().MailboxItemList().size(), count - 1);
}

}  // namespace
}  // namespace Zal
