#include "session/login/network_error_parameters.h"

#include <limits>

#include "core/logging/log_handler.h"
#include "engine/scene/world.h"
#include "events/analytics_events.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_tasks.h"
#include "net/protocol/session_login.h"
#include "net/runtime/stepped_task.h"
#include "net/webservices/status.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/error_code.h"
#include "session/login/popup_ban.h"
#include "session/login/popup_network_error.h"
#include "session/start_up/bootstrap_error.h"

namespace Zal {

using namespace OrvexNet;

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Network.Login.Manager");

// The first that says something is right.
void SetErrorUnlessKnown(Parameters& parameters, NetworkErrorPopupType type,
                         const std::string& message = "") {
  parameters.addParam(PopupNetworkError::ERROR_KEY, type);
  if (!message.empty()) parameters.addParam(PopupNetworkError::ERROR_MESSAGE_KEY, message);
}

bool IsBadConnection(const FailureChain& failure) {
  return failure.Is<DisconnectionTimeOutException>() || failure.Is<DisconnectionReachabilityException>() ||
         failure.Is<AddCredentialStatusException>() || failure.Is<LoginRequestException>() ||
         failure.Is<TaskTimeoutException>() || failure.Is<StatusConnectivityException>();
}

// By which the player has logged in, as "Google".
std::string PresentMethod() {
  if (!OrvexNetWrapper::IsUsable()) return "";
  return OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetPrimaryMethod().value_or("");
}

// From the login method's own sign-in.
void AddThirdParty(Parameters& parameters, const FailureChain& login) {
  SetErrorUnlessKnown(parameters, NetworkErrorPopupType::Credentials, PresentMethod());
  if (!login) return;
  parameters.addParam(PopupNetworkError::LOGIN_ERROR_KEY, login.Message());
  EventDelegate::FireDebugInfo({{"LoginError", login.Message()}},
                               parameters.getParam(PopupNetworkError::ERROR_CODE_KEY));
}

void AddFailure(Parameters& parameters, const FailureChain& failure, const FailureChain& login) {
  if (failure.Is<DisconnectionThirdPartyException>()) {
    AddThirdParty(parameters, login);
  } else if (IsBadConnection(failure)) {
    Logger.LogInfo("Bad Connection Exception !");
    SetErrorUnlessKnown(parameters, NetworkErrorPopupType::UnstableConnection);
  } else if (failure.Is<StatusSslCertificateException>()) {
    Logger.LogInfo("SSL Certificate Error !");
    SetErrorUnlessKnown(parameters, NetworkErrorPopupType::SSLCertificate, failure.Message());
  } else if (const auto* ban = failure.As<LoginBannedException>()) {
    Logger.LogInfo("User banned Exception !");
    NetworkErrorParameters::AddBan(parameters, *ban);
  } else if (failure.Is<LoginOutOfDateException>() || failure.Is<StatusRetiredException>() ||
             failure.Is<DisconnectionServerProtocolException>()) {
    Logger.LogInfo("GameUpdate Exception !");
    SetErrorUnlessKnown(parameters, NetworkErrorPopupType::GameUpdate);
  } else if (const auto* offline = failure.As<StatusOfflineException>()) {
    Logger.LogInfo("Maintenance Exception !");
    SetErrorUnlessKnown(parameters, NetworkErrorPopupType::Maintenance, offline->OfflineMessage);
  } else if (failure.Is<DisconnectionBumpException>()) {
    Logger.LogInfo("Logged Exception !");
    SetErrorUnlessKnown(parameters, NetworkErrorPopupType::LoggedInAnotherDevice);
  }
}

}  // namespace

Engine::Ptr<Parameters> NetworkErrorParameters::Make(const Engine::Ptr<Parameters>& given,
                                                     const FailureChain& login,
                                                     const FailureChain& disconnection) {
  const auto parameters = Engine::New<Parameters>(given);
  parameters->addParam(PopupNetworkError::ERROR_CODE_KEY, GetCodeForSupport(login, disconnection));
  if (login) AddFailure(*parameters, login.First(), login);
  const bool isExplained = parameters->hasParam(PopupNetworkError::ERROR_KEY);
  if (disconnection && !isExplained) AddFailure(*parameters, disconnection.First(), login);
  return parameters;
}

void NetworkErrorParameters::AddBan(Parameters& parameters, const LoginBannedException& ban) {
  SetErrorUnlessKnown(parameters, NetworkErrorPopupType::Ban);
  const int64_t now = Engine::World::Current().Clock.UnixMilliseconds();
  int64_t seconds = std::numeric_limits<int64_t>::max();
  if (ban.BanEnd) seconds = (ban.BanEnd->ToUnixMilliseconds() - now) / 1000;
  parameters.addParam(PopupBan::CUSTOMER_ID_KEY, ban.CustomerId);
  parameters.addParam(PopupBan::IS_PERMANENT_KEY, !ban.BanEnd);
  parameters.addParam(PopupBan::END_IN_TOTAL_SECONDS_KEY, seconds);
}

}  // namespace Zal
