// Who may chat goes by his age: teens are asked whether they want to, and children see nothing of it.
#include "events/friend_events.h"
#include "platform/consent/popup_age_gate.h"
#include "platform/consent/popup_legal.h"
#include "session/login/change_player.h"
#include "session/login/login_manager.h"
#include "session/login/multi_login_fallback_buttons.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/screens/guild_hub.h"
#include "social/chat/chat_controller.h"
#include "social/chat/popup_guild_chat.h"
#include "tests/journeys/fixtures/game_fixture.h"
#include "tests/journeys/fixtures/tell_age.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_permissions.h"

namespace Zal {
namespace {

class ChatAgesJourney : public GameFixture {
 protected:
  void TellAge(std::string_view age) {
    SeePopup(PopupAgeGate::POPUP_ID);
    PressAgeKeys(*_world, age);
    ConfirmAge(*_world);
  }
  // In the hub of an alliance.
  void PlayAt(std::string_view age) {
    StartGame(Player::IsAsked, Backend::Beginning{.Level = 12});
    Backend().Change([](Backend::Settings& settings) { settings.Country = "US"; });
    TellAge(age);
    SeePopup(PopupLegal::POPUP_ID);
    TapOnPopup("_proceedButton");
    ASSERT_TRUE(TurnToPage(MainMenuIndexes::SOCIAL_INDEX));
    EventDelegate::FireOpenSocialTab(SocialTab::Alliance);
    const auto suggested = GuildProvider::GetSuggestedGuilds();
    ASSERT_TRUE(RunUntil([&] { return suggested.IsDone(); }));
    GuildActions::Join(suggested.Result().at(0).GuildId).Forget();
    ASSERT_TRUE(RunUntil([this] { return bool(_world->Find<GuildHub>()); }));
    _world->Step(20, 0.05f);
  }
  bool HasChatButton() {
    return Orvex::FindObject(_world->Find<GuildHub>()->Owner(), "_chatButton")->IsActive();
  }
  static bool IsConnected() { return ChatController::Instance().IsConnectedToChannel(); }
};

TEST_F(ChatAgesJourney, TeensAreAskedWhetherTheyWantToChat) {
  ASSERT_NO_FATAL_FAILURE(PlayAt("15"));
  EXPECT_TRUE(HasChatButton());
  EXPECT_FALSE(IsConnected()) << "before he has agreed";
  PopupGuildChat::Open();
  SeePopup(PopupPermissions::POPUP_ID);
  TapOnPopup("_cancelButton");
  EXPECT_FALSE(PopupManager::Instance().IsPopupOpen(PopupGuildChat::POPUP_ID));
  PopupGuildChat::Open();
  SeePopup(PopupPermissions::POPUP_ID);
  TapOnPopup("_okButton");
  EXPECT_TRUE(PopupManager::Instance().IsPopupOpen(PopupGuildChat::POPUP_ID));
  EXPECT_TRUE(RunUntil(&IsConnected));
}

TEST_F(ChatAgesJourney, ChildrenSeeNoChat) {
  ASSERT_NO_FATAL_FAILURE(PlayAt("9"));
  LeavePicture();
  EXPECT_FALSE(HasChatButton());
  EXPECT_FALSE(PopupGuildChat::IsThere());
  EXPECT_FALSE(IsConnected());
}

TEST_F(ChatAgesJourney, AGrownUpChatsAgainWhenAChildHasPlayedInHerGame) {
  ASSERT_NO_FATAL_FAILURE(PlayAt("35"));
  EXPECT_TRUE(RunUntil(&IsConnected));
  ChangePlayer();
  TellAge("9");
  SeePopup(PopupConfirmation::POPUP_ID);
  TapOnPopup("_confirmButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_FALSE(IsConnected());
  ChangePlayer();
  TellAge("35");
  ASSERT_TRUE(RunUntil([] { return LoginManager::Instance().IsFallbackScreenShown; }));
  TapPart(_world->Find<MultiLoginFallbackButtons>()->Owner(), "_visitorButton");
  ASSERT_TRUE(RunUntilState(GameState::MainMenu));
  EXPECT_TRUE(RunUntil(&IsConnected));
}

}  // namespace
}  // namespace Zal
