// What the start-up fetches of the player's state, all at once. Each feature adds its own in its folder's
// setup.cpp:
//
//   FetchAtStartUp<GetMissions_Request>(world);   // defined by DefineCommand, whose TakeOver keeps the save
//
// The start-up fails when no answer comes, or a refusal, and the player can try again.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/world.h"
#include "net/protocol/message_registry.h"

namespace Zal {

struct StartUpSaves {
  std::vector<std::string> CommandIds;
};

template <class Request>
void FetchAtStartUp(Engine::World& world) {
  const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
  world.Get<StartUpSaves>().CommandIds.push_back(id);
}

}  // namespace Zal
