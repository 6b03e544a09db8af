// What the start-up fetches of the player's state, all at once. Each feature adds its own in its folder's
// setup.cpp: the command that fetches it, and the event by which that command ends.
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
#include "net/protocol/sfc_response.h"

namespace Zal {

struct StartUpSave {
  std::string CommandId;
  std::string Failure;
  // Calls each time that the event comes, with whether it brought what it should.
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

}  // namespace Zal
