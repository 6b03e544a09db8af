#include "core/util/localize.h"
#include "events/session_events.h"
#include "session/login/login_manager.h"
#include "session/login/popup_network_error.h"
#include "session/login/session_recovery.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

class NetworkPopupsTest : public PopupFixture {
 protected:
  void Show(NetworkErrorPopupType type) {
    const auto parameters = Engine::New<Parameters>();
    parameters->addParam(PopupNetworkError::ERROR_KEY, type);
    parameters->addParam(PopupNetworkError::ERROR_CODE_KEY, "213");
    parameters->addParam(PopupNetworkError::ERROR_MESSAGE_KEY, "Back at 9");
    _popups.Show(PopupNetworkError::POPUP_ID, parameters);
  }
  bool CanTry() {
    _world.Step();
    return _popups.GetLastPopupOpened()->GetBelow<Engine::Button>()->IsInteractable();
  }
};

TEST_F(NetworkPopupsTest, TheServersWordsAndTheCodeAreShown) {
  Show(NetworkErrorPopupType::Maintenance);
  EXPECT_EQ(TextOf("_body"),
            "Back at 9\n<size=28>" + Localize("IDS_NETWORK_ERROR_CODE", {"213"}) + "</size>");
  Show(NetworkErrorPopupType::Reload);
  EXPECT_EQ(TextOf("_body"), "IDS_RELOAD_GAME_POPUP_BODY") << "nothing is wrong";
}

TEST_F(NetworkPopupsTest, ThePlayerCanTryUntilTheSessionIsBack) {
  int tries = 0, reloads = 0;
  EventDelegate::UserTryingToReconnect.Add([&](bool, NetworkErrorPopupType) { tries++; });
  EventDelegate::ReloadingGame.Add([&] { reloads++; });
  Show(NetworkErrorPopupType::Basic);
  Engine::PressBackButton();
  Tap("_button");
  EXPECT_EQ(tries, 1);
  EventDelegate::FireUserFailedReconnected();
  EXPECT_FALSE(CanTry()) << "a moment shows that something happened";
  _world.Step(2, 1.0f);
  EXPECT_TRUE(CanTry());

  const auto reload = Engine::New<Parameters>();
  reload->addParam(PopupNetworkError::RELOAD_GAME_KEY, true);
  EventDelegate::FireReloadNetworkErrorPopup(reload);
  Tap("_button");
  EXPECT_EQ(tries, 1);
  EXPECT_EQ(reloads, 1);

  EventDelegate::FireUserLoggedIn(false);
  EXPECT_TRUE(_popups.IsPopupOpen());
  EventDelegate::FireUserLoggedIn(true);
  EXPECT_FALSE(_popups.IsPopupOpen());
}

TEST_F(NetworkPopupsTest, TheGameIsHiddenUntilItIsClearWhichDevicePlays) {
  const auto& loading = _world.AddObject("Loading").Add<LoadingScreenManager>();
  for (const bool isReplaced : {false, true}) {
    Show(NetworkErrorPopupType::LoggedInAnotherDevice);
    EXPECT_TRUE(loading.IsLoadingScreenActive());
    if (isReplaced)
      LoadingScreenManager::Instance().ShowLoadingScreen(GameState::None);  // on the way to another part
    _popups.Close(PopupNetworkError::POPUP_ID);
    _world.Step();
    EXPECT_EQ(loading.IsLoadingScreenActive(), isReplaced);
  }
}

TEST_F(NetworkPopupsTest, WhoComesBackFindsTheGameAtItsPace) {
  Engine::SceneObject& object = _world.AddObject("Login");
  object.SetActive(false);
  _world.AddObject("States").Add<GameStateController>();
  const SessionRecovery recovery(object.Add<LoginManager>());
  _world.Clock.Scale = 0.3f;  // a boss was falling
  EventDelegate::FireApplicationFocusChangedEvent(false);
  EXPECT_EQ(_world.Clock.Scale, 0);
  EventDelegate::FireApplicationFocusChangedEvent(true);
  EXPECT_EQ(_world.Clock.Scale, 1);
}

}  // namespace
}  // namespace Zal
