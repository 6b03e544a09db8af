#include "session/services/facebook_connectivity_manager.h"

#include "core/prefs/local_data_manager.h"
#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"

namespace Zal {

namespace {
constexpr const char* METHOD = "Facebook";
constexpr const char* HAS_BEEN_CONNECTED = "HasBeenConnected";
}  // namespace

OrvexNet::LoginService* FacebookConnectivityManager::FindMethod() {
  if (!OrvexNetWrapper::IsUsable()) return nullptr;
  return OrvexNetWrapper::GetService<OrvexNet::CredentialManager>()->GetLoginMethod(METHOD);
}

bool FacebookConnectivityManager::IsConnected() const {
  const OrvexNet::LoginService* const method = FindMethod();
  return method && method->CredentialState == OrvexNet::CredentialState::Connected;
}

Engine::Routine FacebookConnectivityManager::AttemptConnection(std::function<void(bool)> callback) {
  if (OrvexNet::LoginService* const method = FindMethod())
    co_await LoginManager::Instance().AddCredential(*method);
  callback(IsConnected());
}

void FacebookConnectivityManager::SetFirstTimeConnectSuccess() {
  if (IsConnected()) LocalDataManager::Instance().SaveSingleEntry(HAS_BEEN_CONNECTED, true);
}

bool FacebookConnectivityManager::HasBeenConnected() const {
  return LocalDataManager::Instance().LoadBoolEntry(HAS_BEEN_CONNECTED, false);
}

}  // namespace Zal
