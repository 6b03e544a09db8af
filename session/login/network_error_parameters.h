// What the popups about a lost session are told: which kind of failure it was, with what the server, the login
// method and support have to say of it.
#pragma once
#include "core/params/parameters.h"
#include "session/login/failure_chain.h"

namespace OrvexNet {
class LoginBannedException;
}

namespace Zal {

struct NetworkErrorParameters {
  // What the caller has given, if anything, stays as it is; the failures say the rest. The login that failed says more than
  // the loss of the session before it; either may be none.
  static Engine::Ptr<Parameters> Make(const Engine::Ptr<Parameters>& given, const FailureChain& login,
                                      const FailureChain& disconnection);
  // For PopupBan.
  static void AddBan(Parameters& parameters, const OrvexNet::LoginBannedException& ban);
};

}  // namespace Zal
