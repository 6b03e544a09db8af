#include "session/start_up/bootstrap_error_handler.h"

#include <gmock/gmock.h>
#include <regex>

#include "base/localisation/localization_manager.h"
#include "events/session_events.h"
#include "net/auth/outside_login_exception.h"
#include "net/protocol/session_login.h"
#include "net/runtime/preferences.h"
#include "net/runtime/stepped_task.h"
#include "net/webservices/status.h"
#include "session/login/popup_ban.h"
#include "session/states/game_state_controller.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

using Engine::New;
using Engine::Ptr;

class BootstrapErrorHandlerTest : public PopupFixture {
 protected:
  BootstrapErrorHandlerTest() {
    _world.AddObject("Texts").Add<Orvex::LocalizationManager>().Load(R"({
        "IDS_NETWORK_ERROR_SERVER": "server", "IDS_GAME_UPDATE_POPUP_BODY": "update",
        "IDS_USER_BUMP_POPUP_BODY": "other device", "IDS_LOGIN_REFUSED": "refused", "IDS_BAN_OVER": "over", "IDS_DISK_SPACE_POPUP_PREDOWNLOAD_DESC": "room", "IDS_NETWORK_ERROR_CODE": "#{0}", "IDS_SUPPORT_KEY": "key {0}"})");
  }
  std::string SeePopupFor(const Ptr<IBootstrapError>& error) {
    _popups.CloseAllPopup();
    _world.Step();
    BootstrapErrorHandler::Handle(error);
    return std::regex_replace(TextOf("_body"), std::regex("<[^>]*>"), "");  // the code is written small
  }
};

template <class Exception, class... Arguments>
std::exception_ptr Failed(Arguments&&... arguments) {
  return std::make_exception_ptr(Exception(std::forward<Arguments>(arguments)...));
}

class SignInFailed : public OrvexNet::OutsideLoginException {
 public:
  explicit SignInFailed(std::exception_ptr cause)
      : OutsideLoginException(Step::Login, "elsewhere", std::move(cause), "") {}
};

TEST_F(BootstrapErrorHandlerTest, EachFailureHasItsMessage) {
  using namespace OrvexNet;
  const auto unknown = Failed<std::runtime_error>("?");
  const auto timeOut = Failed<DisconnectionTimeOutException>();
  const struct {
    std::exception_ptr Failure;
    std::string Message;
  } failures[] = {
      {unknown, "server"},
      {Failed<TaskTimeoutException>(typeid(int)), "server\n#0"},
      {Failed<LoginRequestException>(nullptr, Failed<Engine::Error>("wrapper", timeOut)), "server\n#0"},
      {Failed<StatusConnectivityException>(unknown), "server\n#0"},
      {Failed<StatusOfflineException>("Back at 9"), "Back at 9\n#57"},
      {Failed<LoginOutOfDateException>("old"), "update\n#0"},
      {Failed<DisconnectionBumpException>(), "other device\n#16"},
      {Failed<LoginRequestException>(nullptr, Failed<LoginInternalException>("Invalid credentials")),
       "refused"},
      {Failed<StatusUnknownBuildKeyException>("key", timeOut), "update\n#0"},
      {Failed<PreferencesInsufficientSpaceException>(), "room"},
      {Failed<DisconnectionServerProtocolException>(), "server"}};
  for (const auto& [failure, message] : failures) {
    const auto error = New<OrvexNetBootstrapFailed>(failure);
    EXPECT_EQ(SeePopupFor(error), message) << Engine::Describe(failure);
    // Then a player who tries to get his session back needs to hear more than that.
    EXPECT_EQ(BootstrapErrorHandler::IsMoreThanNoConnection(error), !message.starts_with("server"))
        << message;
  }
  EXPECT_EQ(SeePopupFor(New<OrvexNetBootstrapFailed>(Failed<SignInFailed>(unknown))), "server\n#29");
  EXPECT_EQ(SeePopupFor(New<InvalidServerProtocol>(1, 2)), "update\n#0");
  EXPECT_EQ(SeePopupFor(New<InvalidAuthoredData>(std::vector<InvalidAuthoredDataUnit>{})), "server\n#0");
  EXPECT_EQ(SeePopupFor(New<DefaultBootstrapError>()), "server");
  EXPECT_THROW(BootstrapErrorHandler::Handle(nullptr), Engine::ArgumentError);
}

TEST_F(BootstrapErrorHandlerTest, ABanTellsTheSupportKey) {
  OrvexNet::BaseLoginResponse response;
  response.CustomerId = "F7";
  BootstrapErrorHandler::Handle(
      New<OrvexNetBootstrapFailed>(Failed<OrvexNet::LoginBannedException>(response)));
  EXPECT_EQ(TextOf("_supportKey"), "key F7");
  Engine::PressBackButton();
  EXPECT_TRUE(_popups.IsPopupOpen());
}

TEST_F(BootstrapErrorHandlerTest, WhenABanIsOverThePlayerCanLogInAgain) {
  OrvexNet::BaseLoginResponse response;
  response.BanEndTime = _world.Clock.UnixMilliseconds() + 90'000;
  BootstrapErrorHandler::Handle(
      New<OrvexNetBootstrapFailed>(Failed<OrvexNet::LoginBannedException>(response)));
  _world.Step(80);
  EXPECT_TRUE(_popups.IsPopupOpen(PopupBan::POPUP_ID));
  _world.Step(20);
  _world.Step();
  EXPECT_FALSE(_popups.IsPopupOpen(PopupBan::POPUP_ID));
  EXPECT_EQ(TextOf("_body"), "over");
  bool isLoadedAnew = false;
  EventDelegate::ReloadingGame.Add([&isLoadedAnew] { isLoadedAnew = true; });
  Tap("_button");
  EXPECT_TRUE(isLoadedAnew);
}

}  // namespace
}  // namespace Zal
