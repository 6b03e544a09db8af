// What the start-up fetches of the player's state, all at once. Each feature adds its own in its folder's
// setup.cpp:
//
//   FetchAtStartUp<GetMissions_Request>(world);   // defined by DefineCommand, whose TakeOver keeps the save
//
// The start-up fails when no answer comes, and the player can try again. Commands with a class of their own name the
// event by which they end:
//
//   FetchAtStartUp(world, CommandIds::GET_DECK_LIST, EventDelegate::DeckListRetrieved, "OnDeckListRetrieved");
//
// The event must be raised when the command's callback returns: without it, the start-up fails, and the player
// can try again. With the last argument, which names the failure in logs, it also fails when the event brings an
// answer that isn't accepted, or no save.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/core/listeners.h"
#include "engine/scene/world.h"
#include "net/protocol/message_registry.h"
#include "net/protocol/sfc_response.h"

namespace Zal {

struct StartUpSave {
  std::string CommandId;
  std::string Failure;
  // Calls each time that the event comes, with whether it brought what it should. None: the answer is enough.
  std::function<void(Engine::Listeners&, std::function<void(bool isThere)>)> Listen;
};
struct StartUpSaves {
  std::vector<StartUpSave> All;
};

template <class T>
bool IsThere(const Engine::Ptr<T>& told) {
  if constexpr (std::is_base_of_v<OrvexNet::SfcResponse, T>) {
    return told && told->Ok;
  } else {
    return bool(told);
  }
}
template <class T>
bool IsThere(const T&) {
  return true;
}

template <class... Arguments>
void FetchAtStartUp(Engine::World& world, const std::string& commandId, Engine::Event<Arguments...>& event,
                    const std::string& failure = "") {
  const auto listen = [&event, isNeeded = !failure.empty()](Engine::Listeners& listeners,
                                                            const std::function<void(bool)>& arrived) {
    listeners.Add(event,
                  [arrived, isNeeded](Arguments... told) { arrived(!isNeeded || (IsThere(told) && ...)); });
  };
  world.Get<StartUpSaves>().All.push_back({commandId, failure, listen});
}
template <class Request>
void FetchAtStartUp(Engine::World& world) {
  const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
  world.Get<StartUpSaves>().All.push_back({.CommandId = id});
}

}  // namespace Zal
