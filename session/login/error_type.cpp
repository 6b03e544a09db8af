#include "session/login/error_type.h"

#include "net/auth/bootstrap.h"
#include "net/auth/credential_manager.h"
#include "net/auth/outside_login_exception.h"
#include "net/protocol/errors.h"
#include "net/protocol/session_login.h"
#include "net/webservices/manifest.h"
#include "net/webservices/status.h"
#include "net/webservices/web_service_request.h"
#include "session/start_up/bootstrap_error.h"

namespace Zal {

namespace {

struct Number {
  ErrorType Type;
  bool (*IsOf)(const FailureChain& failure);
};

template <class... Exceptions>
constexpr Number Of(ErrorType type) {
  return {type, [](const FailureChain& failure) { return (failure.Is<Exceptions>() || ...); }};
}

using namespace OrvexNet;

template <OutsideLoginException::Step STEP>
constexpr Number OfOutsideLogin(ErrorType type) {
  return {type, [](const FailureChain& failure) {
            const auto* const login = failure.As<OutsideLoginException>();
            return login && login->FailedStep == STEP;
          }};
}

constexpr Number NUMBERS[] = {
    Of<DisconnectionManualException, AllCredentialRemovedException>(ErrorType::DisconnectionManual),
    Of<DisconnectionThirdPartyException>(ErrorType::DisconnectionThirdParty),
    Of<DisconnectionSocketException>(ErrorType::DisconnectionSocket),
    Of<DisconnectionShutdownException>(ErrorType::DisconnectionShutdown),
    Of<DisconnectionInternalAccountSwitchException>(ErrorType::DisconnectionInternalAccountSwitch),
    Of<DisconnectionManualAccountSwitchException>(ErrorType::DisconnectionManualAccountSwitch),
    Of<DisconnectionBumpException>(ErrorType::DisconnectionBump),
    Of<DisconnectionKickException>(ErrorType::DisconnectionKick),
    Of<DisconnectionTimeOutException>(ErrorType::DisconnectionTimeOut),
    Of<DisconnectionReachabilityException>(ErrorType::DisconnectionReachability),
    Of<MissingNonOptionalParameterException>(ErrorType::MissingNonOptionalParameter),
    Of<TypeMismatchException>(ErrorType::TypeMismatch),
    Of<AddCredentialStatusException>(ErrorType::AddCredentialStatus),
    Of<AddCredentialAccountSwitchException>(ErrorType::AddCredentialAccountSwitch),
    Of<AddCredentialDisableCredentialsException>(ErrorType::AddCredentialDisableCredentials),
    Of<AddCredentialRequestException>(ErrorType::AddCredentialRequest),
    OfOutsideLogin<OutsideLoginException::Step::Initialization>(ErrorType::AuthenticationInitialization),
    OfOutsideLogin<OutsideLoginException::Step::Token>(ErrorType::AuthenticationToken),
    OfOutsideLogin<OutsideLoginException::Step::Login>(ErrorType::AuthenticationLogin),
    Of<BootstrapListenerException>(ErrorType::BootstrapListener),
    Of<BootstrapLoginMethodException>(ErrorType::BootstrapLoginMethod),
    Of<BootstrapTermsOnlineOptionException>(ErrorType::BootstrapTermsOnlineOption),
    Of<LoginRequestException>(ErrorType::LoginRequest),
    Of<LoginInvalidException>(ErrorType::LoginInvalid),
    Of<LoginBannedException>(ErrorType::LoginBanned),
    Of<LoginOutOfDateException>(ErrorType::LoginOutOfDate),
    Of<LoginUnavailableException>(ErrorType::LoginUnavailable),
    Of<LoginInternalException>(ErrorType::LoginInternal),
    Of<RequestInvalidException>(ErrorType::RequestInvalid),
    Of<RequestInvalidResponseException>(ErrorType::RequestInvalidResponse),
    Of<RequestNotConnectedException>(ErrorType::RequestNotConnected),
    Of<TaskTimeoutException>(ErrorType::TaskTimeOut),
    Of<WebServicesRequestInvalidException>(ErrorType::WebServicesRequestInvalid),
    Of<WebServicesRequestDisabledException>(ErrorType::WebServicesRequestDisabled),
    Of<WebServicesRequestInternalException>(ErrorType::WebServicesRequestInternal),
    Of<WebServicesRequestTokenException>(ErrorType::WebServicesRequestToken),
    Of<WebServicesRequestFormatException>(ErrorType::WebServicesRequestFormat),
    Of<WebServicesRequestOverloadException>(ErrorType::WebServicesRequestOverload),
    Of<WebServicesRequestJsonException>(ErrorType::WebServicesRequestJson),
    Of<ManifestParseFailedException>(ErrorType::ManifestParseFailed),
    Of<ManifestNoAssetsException>(ErrorType::ManifestNoAssets),
    Of<ManifestUnauthorizedException>(ErrorType::ManifestUnauthorized),
    Of<ManifestServerErrorException>(ErrorType::ManifestServerError),
    Of<StatusOfflineException>(ErrorType::StatusOffline),
    Of<StatusRetiredException>(ErrorType::StatusRetired),
    Of<StatusConnectivityException>(ErrorType::StatusConnectivity),
    Of<StatusFailedException>(ErrorType::StatusFailed),
    Of<DisconnectionServerProtocolException>(ErrorType::ServerProtocol),
    Of<StatusSslCertificateException>(ErrorType::StatusSSLCertificateError)};

}  // namespace

ErrorType ToErrorType(const FailureChain& failure) {
  for (const Number& number : NUMBERS) {
    if (number.IsOf(failure)) return number.Type;
  }
  const FailureChain cause = failure.Cause();
  return cause ? ToErrorType(cause) : ErrorType::Disconnection;
}

}  // namespace Zal
