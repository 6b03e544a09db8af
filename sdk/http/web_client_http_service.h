// Sends requests over the network, with the world's web client.
#pragma once
#include "sdk/http/http_service.h"

namespace Engine {
class World;
}

namespace Kestova {

class NetworkState;

class WebClientHttpService : public IHttpService {
 public:
  WebClientHttpService(Engine::World& world, Engine::Ptr<const HttpGlobals> globals,
                       Engine::Ptr<NetworkState> networkState)
      : _world(world), _globals(std::move(globals)), _networkState(std::move(networkState)) {}
  // Cancelling the future ends the exchange.
  IFuture<HttpResponse> Request(HttpRequest request) override;

 private:
  Engine::World& _world;
  const Engine::Ptr<const HttpGlobals> _globals;
  const Engine::Ptr<NetworkState> _networkState;
};

}  // namespace Kestova
