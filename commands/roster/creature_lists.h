// The player's collection as lists: his creatures, and the species that he has only met. What arrives is in PlayerSave
// before the event tells of it. The events' response is none when no answer came.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/network_command.h"

namespace Zal {

// Ends with EventDelegate::CreatureListRetrieved.
class GetCreatureList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;
};

class GetCreatureList_Request : public SfcRequestFor<GetCreatureList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;  // a species, to hear of that one only
};

class GetCreatureList_Dispatcher : public NetworkCommand<GetCreatureList_Request> {
 public:
  explicit GetCreatureList_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_CREATURE_LIST) {}

 protected:
  void Fill(GetCreatureList_Request& request) override;
  void CommandCallBack(const Ptr<GetCreatureList_Response>& response) override;
};

// Ends with EventDelegate::DiscoveredRetrieved. An empty list changes nothing.
class GetDiscovered_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> DiscoverList;
};

class GetDiscovered_Request : public SfcRequestFor<GetDiscovered_Response> {};

class GetDiscovered_Dispatcher : public NetworkCommand<GetDiscovered_Request> {
 public:
  explicit GetDiscovered_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_DISCOVERED) {}

 protected:
  void CommandCallBack(const Ptr<GetDiscovered_Response>& response) override;
};

// The server tells that the player has met a species, such as a hybrid that has become possible.
class UpdateCreatureDiscoveredList_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<Creature> DiscoveredCreature = New<Creature>();
};

class UpdateCreatureDiscoveredList_Dispatcher : public PushedCommand<UpdateCreatureDiscoveredList_Response> {
 public:
  explicit UpdateCreatureDiscoveredList_Dispatcher(const CommandServices& services)
      : PushedCommand(services, CommandIds::UPDATE_CREATURE_DISCOVERED_LIST) {}

 protected:
  void CommandCallBack(const Ptr<UpdateCreatureDiscoveredList_Response>& event) override;
};

}  // namespace Zal
