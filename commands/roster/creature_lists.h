// The player's collection as lists: his creatures, and the species that he has only met. PlayerSave
// keeps what arrives.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/framework/messages.h"

namespace Zal {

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

// The species of the player's creatures, by their GUIDs. The game itself has them with the creatures, and doesn't ask.
class GetCreatureDataList_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> CreatureDatas;
};

class GetCreatureDataList_Request : public SfcRequestFor<GetCreatureDataList_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
};

// An empty list changes nothing.
class GetDiscovered_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> DiscoverList;
};

class GetDiscovered_Request : public SfcRequestFor<GetDiscovered_Response> {};

// The server tells that the player has met a species, such as a hybrid that has become possible.
class UpdateCreatureDiscoveredList_Response : public CommandEventsResults {
 public:
  void Describe(Fields& fields) override;
  Ptr<Creature> DiscoveredCreature = New<Creature>();
};

}  // namespace Zal
