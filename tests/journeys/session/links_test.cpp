// A link brings the player to a place in the game, or tells him why he can't go there.
#include "commands/social/notification_provider.h"
#include "commands/social/raid_messages.h"
#include "creatures/cards/creature_ways.h"
#include "features/help/popup_help.h"
#include "features/links/in_app_link.h"
#include "features/mailbox/mail_news_navigation.h"
#include "features/notifications/notification_manager.h"
#include "features/raids/lobby/popup_cannot_access_lobby.h"
#include "tests/journeys/fixtures/campaign_fixture.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "ui/popups/generic/popup_deeplink.h"
#include "ui/popups/generic/popup_ok.h"

namespace Zal {
namespace {

class LinksTest : public GameFixture {
 protected:
  void ComeBy(const std::string& link, int32_t level) {
    StartGame(Player::IsAbsent, Backend::Beginning{.Level = level});
    _world->Get<InAppLink>().Address = link;
    ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  }
};

TEST_F(LinksTest, LeadIntoTheGame) {
  ComeBy("ourgame://news/today", 5);
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(MailNewsNavigation::POPUP_ID); }));
  _world->Step(10, 0.05f);
  LeavePicture();
}

TEST_F(LinksTest, BringAGift) {
  ComeBy("ourgame://gift?campaignId=TOWNFAIR", 5);
  EXPECT_EQ(SeePopup(PopupDeeplink::POPUP_ID), "Your link has been redeemed. Have fun with it!");
}

TEST_F(LinksTest, SayWhatThePlayerLacks) {
  ComeBy("raid", 4);
  EXPECT_EQ(SeePopup(PopupOk::POPUP_ID), "Raids open at level 7.");
}

TEST_F(LinksTest, LeadWhoPlaysAlreadyAsSoonAsHeIsFree) {
  StartGame(Player::IsAbsent, Backend::Beginning{.Level = 5});
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  const auto isNewsOpen = [] { return PopupManager::Instance().IsPopupOpen(MailNewsNavigation::POPUP_ID); };
  PopupManager::Instance().Show(PopupHelp::POPUP_ID);
  std::string& opened = _world->Get<Engine::Device>().OpenedByUrl;
  opened = "ourgame://nothing/that/exists";
  ASSERT_TRUE(RunUntil([&] { return opened.empty(); }));
  opened = "ourgame://news/today";
  ASSERT_TRUE(RunUntil([&] { return opened.empty(); }));
  _world->Step(10, 0.05f);
  EXPECT_FALSE(isNewsOpen()) << "he reads something else";
  PopupManager::Instance().Close(PopupHelp::POPUP_ID);
  ASSERT_TRUE(RunUntil(isNewsOpen));
  LeavePicture();

  opened = "ourgame://news/today";
  PopupManager::Instance().Close(MailNewsNavigation::POPUP_ID);
  _world->Step(20, 0.05f);
  EXPECT_FALSE(isNewsOpen()) << "he has tapped it twice";
}

using LinksOnRoadsTest = CampaignFixture;

TEST_F(LinksOnRoadsTest, LeadBackToTheMainMenu) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 10});
  ASSERT_TRUE(CollectFirstArena());
  OpenCampaign();
  _world->Get<Engine::Device>().OpenedByUrl = "ourgame://news/today";
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(MailNewsNavigation::POPUP_ID); }));
}

TEST_F(LinksOnRoadsTest, LeadAwayFromACreaturesSheetAsNotificationsDo) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 10});
  const auto openSheet = [this] {
    CreatureWays::OpenSheet(PlayerSave::Instance().OwnedCreatures().front()->Data);
    return RunUntilState(GameState::CharacterSheet);
  };
  ASSERT_TRUE(openSheet());
  _world->Get<Engine::Device>().OpenedByUrl = "ourgame://news/today";
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(MailNewsNavigation::POPUP_ID); }));
  PopupManager::Instance().CloseAllPopup();

  ASSERT_TRUE(openSheet());
  bool isOpened = false;
  NotificationManager::Instance().LeadTo([&isOpened] { isOpened = IsAt(GameState::MainMenu); });
  ASSERT_TRUE(RunUntil([&] { return isOpened; }));

  ASSERT_TRUE(openSheet());
  const auto invitation = New<RaidInvite>();
  invitation->LoopUUID = "closed by now";
  NotificationProvider::Instance().Opened<RaidInvite>().Raise(invitation);
  EXPECT_TRUE(
      RunUntil([] { return PopupManager::Instance().IsPopupOpen(PopupCannotAccessLobby::POPUP_ID); }));
}

TEST_F(LinksOnRoadsTest, LeadToTheMapFromTheOtherPages) {
  OpenMap(Engine::PermissionStatus::Allowed, Backend::Beginning{.Level = 10});
  ASSERT_TRUE(CollectFirstArena());
  ASSERT_TRUE(TurnToPage(MainMenuIndexes::BATTLE_INDEX));
  ASSERT_TRUE(RunUntil([] { return !MainMenuSequencer::IsUnderWay(); }));
  _world->Get<Engine::Device>().OpenedByUrl = "raid";
  ASSERT_TRUE(RunUntil([] { return PopupManager::Instance().IsPopupOpen(); }));
  EXPECT_EQ(ScrollRectSnap::Instance().CurrentScreen(), MainMenuIndexes::MAP_INDEX);
  PopupManager::Instance().CloseAllPopup();
  EXPECT_TRUE(RunUntil([] { return !MainMenuSequencer::IsUnderWay(); })) << "the menu goes on";
}

}  // namespace
}  // namespace Zal
