#include "net/auth/session_reconnection.h"

#include "net/auth/credential_manager.h"
#include "net/auth/login_service.h"
#include "net/auth/login_tasks.h"

namespace OrvexNet {

using Engine::Ptr;
using Engine::Task;

Task<> SfcConnectionService::ConnectAsync() {
  const Ptr<LoginMethodServices> login = _services->GetService<LoginMethodServices>();
  LoginService* const method = login ? login->Credentials->CurrentLoginMethod : nullptr;
  if (!method) throw Engine::InvalidOperation("No login service were used");
  const Ptr<BaseLoginRequest> request = co_await method->GetLoginRequestAsync({});
  // Whose game is gone gets no other one in its place while he plays.
  request->BeginsNoGame = true;
  co_await login->ConnectGameServer(request);
}

}  // namespace OrvexNet
