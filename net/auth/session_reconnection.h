// Brings a lost session back with the login method that it had. The game server asks for it. Main thread
// only.
#pragma once
#include "net/protocol/game_server_facade.h"
#include "net/runtime/framework.h"

namespace OrvexNet {

class SfcConnectionService : public ISfcConnectionService {
 public:
  explicit SfcConnectionService(Engine::Ptr<ServiceAccessor> services) : _services(std::move(services)) {}
  Engine::Task<> ConnectAsync() override;

 private:
  // The login needs the game server, which needs this.
  const Engine::Ptr<ServiceAccessor> _services;
};

}  // namespace OrvexNet
