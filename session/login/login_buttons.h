// The ways to log in, as buttons.
#pragma once
#include "engine/interface/button.h"
#include "engine/scene/component.h"
#include "engine/scene/routine.h"

namespace OrvexNet {
class LoginService;
}

namespace Zal {

// Connects the account with one of a platform, or logs out, and says which of both. It isn't there where the device lacks
// the platform; nor for children, whom platforms ask for more than they may tell.
class LoginMethodButton : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  std::string Method;  // by its identifier
  void Refresh();

 protected:
  explicit LoginMethodButton(std::string method = "") : Method(std::move(method)) {}

 private:
  void OnCreated() override;
  Engine::Routine Change();
  OrvexNet::LoginService* Service() const;

  Engine::Ref<Engine::Button> _button;
};
class FacebookButton : public LoginMethodButton {
 public:
  FacebookButton() : LoginMethodButton("Facebook") {}
};
class PlatformLoginButton : public LoginMethodButton {
 public:
  PlatformLoginButton() : LoginMethodButton("Google") {}
};
class GameCenterButton : public LoginMethodButton {
 public:
  GameCenterButton() : LoginMethodButton("GameCenter") {}
};
class AppleButton : public LoginMethodButton {
 public:
  AppleButton() : LoginMethodButton("Apple") {}
};

}  // namespace Zal
