// Links a Facebook login to the player's account, where the device offers that method, and remembers that it was
// linked once.
#pragma once
#include "core/singleton/component_singleton.h"

namespace OrvexNet {
class LoginService;
}

namespace Zal {

class FacebookConnectivityManager : public ComponentSingleton<FacebookConnectivityManager> {
 public:
  // Whether this device can link one at all.
  bool IsAvailable() const { return FindMethod(); }
  bool IsConnected() const;
  // The callback hears whether it is linked afterwards. To be started by the caller.
  Engine::Routine AttemptConnection(std::function<void(bool isConnected)> callback);

  // Once the connection was of use. Nothing happens while there is none.
  void SetFirstTimeConnectSuccess();
  bool HasBeenConnected() const;

 private:
  static OrvexNet::LoginService* FindMethod();
};

}  // namespace Zal
