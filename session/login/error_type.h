// The numbers by which players and support know the failures of the network.
#pragma once
#include <cstdint>

#include "session/login/failure_chain.h"

namespace Zal {

enum class ErrorType : int32_t {
  NoError = 0,
  Disconnection = 10,  // whatever has no number of its own
  DisconnectionManual,
  DisconnectionThirdParty,
  DisconnectionSocket,
  DisconnectionShutdown,
  DisconnectionInternalAccountSwitch,
  DisconnectionBump,
  DisconnectionKick,
  DisconnectionTimeOut,
  DisconnectionReachability,
  MissingNonOptionalParameter,
  TypeMismatch,
  UnsupportedDataType,
  AddCredentialStatus,
  AddCredentialAccountSwitch,
  AddCredentialDisableCredentials,
  AddCredentialRequest,
  AuthenticationInitialization,
  AuthenticationToken,
  AuthenticationLogin,
  BootstrapListener,
  BootstrapCoppa,
  BootstrapLoginMethod,
  BootstrapTermsOnlineOption,
  BootstrapTermsUnchanged,
  LoginRequest,
  LoginInvalid,
  LoginBanned,
  LoginOutOfDate,
  LoginUnavailable,
  LoginInternal,
  RequestInvalid,
  RequestInvalidResponse,
  RequestNotConnected,
  TaskTimeOut,
  WebServicesRequestInvalid,
  WebServicesRequestDisabled,
  WebServicesRequestInternal,
  WebServicesRequestToken,
  WebServicesRequestFormat,
  WebServicesRequestOverload,
  WebServicesRequestJson,
  ManifestParseFailed,
  ManifestNoAssets,
  ManifestUnauthorized,
  ManifestServerError,
  StatusConfiguration,
  StatusOffline,
  StatusRetired,
  StatusConnectivity,
  StatusFailed,
  DisconnectionManualAccountSwitch,
  ServerProtocol,
  StatusSSLCertificateError
};

// Of the outermost failure that has a number.
ErrorType ToErrorType(const FailureChain& failure);

}  // namespace Zal
