// Events that tell how a call to a web service has ended: answered, refused, failed or cancelled. Each is named once, in a
// feature's setup:
//
//   RaiseWithOutcome<OrvexNet::RemoveFriendRequest>(world, &EventDelegate::FireRemoveFriend);
//
// It is raised after whoever asked has gone on with the outcome, wherever the call came from. The event takes the request, its
// response, which is none without one, or nothing.
#pragma once
#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/scene/world.h"
#include "net/webservices/web_service_request.h"

namespace OrvexNet {

struct OutcomeEvents {
  using Raise = std::function<void(const Engine::Ptr<WebServiceRequest>&)>;
  std::unordered_map<std::type_index, std::vector<Raise>> Of;  // by the type of the request
};

template <class Request>
void RaiseWithOutcome(Engine::World& world, void (*raise)(const Engine::Ptr<Request>&)) {
  world.Get<OutcomeEvents>().Of[typeid(Request)].push_back(
      [raise](const auto& request) { raise(request.template As<Request>()); });
}
template <class Request>
void RaiseWithOutcome(Engine::World& world, void (*raise)(const decltype(Request().Response())&)) {
  world.Get<OutcomeEvents>().Of[typeid(Request)].push_back(
      [raise](const auto& request) { raise(request.template As<Request>()->Response()); });
}
template <class Request>
void RaiseWithOutcome(Engine::World& world, void (*raise)()) {
  world.Get<OutcomeEvents>().Of[typeid(Request)].push_back([raise](const auto&) { raise(); });
}

// Raises them once the request has its outcome.
Engine::Task<> TellOutcome(Engine::Ptr<WebServiceRequest> request, Engine::Task<> sent);

}  // namespace OrvexNet
