// What the start-up fetches of the player's state, all at once. Each feature adds its own in its folder's
// setup.cpp:
//
//   FetchAtStartUp<GetCreatureList_Request>(world);   // defined by DefineCommand, whose TakeOver keeps the save
//   FetchAtStartUp<GetRaid_Request>(world, StartUpSave::MayFail);
//
// The start-up fails when no answer comes, or a refusal, and the player can try again. Where it may fail, he plays on
// without what the feature would know.
#pragma once
#include <string>
#include <vector>

#include "engine/scene/world.h"
#include "net/protocol/message_registry.h"

namespace Zal {

enum class StartUpSave { IsNeeded, MayFail };

struct StartUpSaves {
  struct One {
    std::string CommandId;
    StartUpSave Kind;
  };
  std::vector<One> All;
};

template <class Request>
void FetchAtStartUp(Engine::World& world, StartUpSave kind = StartUpSave::IsNeeded) {
  const std::string& id = OrvexNet::MessageRegistry::Instance().DeclarationOf(typeid(Request)).Id;
  world.Get<StartUpSaves>().All.push_back({id, kind});
}

}  // namespace Zal
