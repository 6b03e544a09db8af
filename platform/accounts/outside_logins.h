// The ways to log in with an account at another service (outside_accounts.h), and to link one. There from the networking
// framework's start on.
#pragma once
#include <memory>
#include <vector>

#include "core/singleton/component_singleton.h"
#include "net/auth/login_requests.h"
#include "net/auth/login_service.h"
#include "net/runtime/stepped_task.h"
#include "session/login/outside_accounts.h"

namespace Zal {

class OutsideLogin : public OrvexNet::LoginService {
 public:
  // Whose law lets the game ask for such an account.
  enum class For { Everybody, AllButChildren };

  OutsideLogin(const Engine::Ptr<OrvexNet::LoginMethodServices>& services, std::string_view identifier,
               For players);

  std::string_view Identifier() const override { return _identifier; }
  bool IsValid() const override;
  // Only who has one already is asked at the very first start.
  bool CanAutoLogin() const override;
  bool IsConnected() const override { return User().has_value(); }
  bool IsFound(const OrvexNet::GetCredentialsResponse& account) override { return IdIn(account) != nullptr; }
  bool IsSameAccount(const OrvexNet::GetCredentialsResponse& account) const override;
  void ThirdPartyLogout() override;
  Engine::Ptr<OrvexNet::SteppedTask> AuthenticationTask() const override { return _authentication; }

 protected:
  std::optional<OutsideAccount> User() const;
  // None when the account can't be reached by this service.
  virtual const std::string* IdIn(const OrvexNet::GetCredentialsResponse& account) const = 0;

 private:
  const std::string_view _identifier;
  const For _players;
  const Engine::Ptr<OrvexNet::SteppedTask> _authentication;
};

class OutsideLogins : public ComponentSingleton<OutsideLogins> {
 private:
  void OnCreated() override;
  void OnDestroyed() override;
  void Make();
  void Withdraw();
  void NameAccounts();

  std::vector<std::unique_ptr<OutsideLogin>> _logins;
};

}  // namespace Zal
