#include "session/login/error_code.h"

#include <gtest/gtest.h>

#include "engine/scene/world.h"
#include "net/auth/credential_manager.h"
#include "net/protocol/session_login.h"
#include "net/runtime/stepped_task.h"
#include "net/runtime/support_code.h"
#include "session/login/error_type.h"
#include "session/start_up/bootstrap_error.h"
#include "session/states/game_state_controller.h"

namespace Zal {
namespace {

template <class Exception, class... Arguments>
FailureChain Failed(Arguments&&... arguments) {
  return std::make_exception_ptr(Exception(std::forward<Arguments>(arguments)...));
}

TEST(ErrorCodeTest, FailuresHaveTheNumberOfTheOutermostKnownOne) {
  const FailureChain socket = Failed<OrvexNet::DisconnectionSocketException>();
  const struct {
    FailureChain Failure;
    int32_t Number;
  } cases[] = {{Failed<std::runtime_error>("other"), 10},
               {Failed<OrvexNet::AllCredentialRemovedException>(), 11},
               {socket, 13},
               {Failed<OrvexNet::LoginRequestException>(nullptr, socket.Pointer()), 35},
               {Failed<Engine::Error>("wrapper", socket.Pointer()), 13},
               {Failed<DisconnectionServerProtocolException>(), 62}};
  for (const auto& [failure, number] : cases) {
    EXPECT_EQ(static_cast<int32_t>(ToErrorType(failure)), number) << failure.TypeName();
  }
}

TEST(ErrorCodeTest, TheCodeTellsStateDisconnectionAndError) {
  Engine::World world;
  EXPECT_EQ(GetErrorCode({}), "0");
  auto& states = world.AddObject("States").Add<GameStateController>();
  const FailureChain socket = Failed<OrvexNet::DisconnectionSocketException>();
  const FailureChain login = Failed<OrvexNet::LoginRequestException>(nullptr, nullptr);

  states.ChangeState(GameState::MainMenu);
  EXPECT_EQ(GetErrorCode({}, socket), "213");
  EXPECT_EQ(GetErrorCode(login, socket), "21335");
  states.ChangeState(GameState::Battle);
  EXPECT_EQ(GetErrorCode(Failed<OrvexNet::TaskTimeoutException>(typeid(int))), "60044");
  EXPECT_EQ(GetErrorCode(Failed<OrvexNet::TaskTimeoutException>(typeid(int), socket.Pointer())), "60013")
      << "what everything began with counts";
}

class SignInFailed : public Engine::Error, public OrvexNet::HasSupportCode {
 public:
  SignInFailed() : Error("No token."), HasSupportCode("O10-4") {}
};

TEST(ErrorCodeTest, SupportHearsWhichServiceHasFailed) {
  const FailureChain signIn = Failed<SignInFailed>();
  EXPECT_EQ(GetCodeForSupport(Failed<Engine::Error>("wrapper", signIn.Pointer())), "10 / O10-4");
}

TEST(ErrorCodeTest, ThePopupSaysWhatTheServerOrTheLoginMethodSaid) {
  const auto textOf = [](NetworkErrorPopupType type, const char* message) {
    return ErrorMessageFormatter::GetErrorText(type, message, "").Body;
  };
  EXPECT_EQ(textOf(NetworkErrorPopupType::Maintenance, "Back at 9").find("Back at 9"), 0u);
  EXPECT_EQ(textOf(NetworkErrorPopupType::Credentials, "Other").find("IDS_NETWORK_ERROR_POPUP_BODY"), 0u);
  EXPECT_EQ(textOf(NetworkErrorPopupType(99), "Other"), "default");
}

}  // namespace
}  // namespace Zal
