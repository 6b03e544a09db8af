// By these, developers change their collection at will. Other servers refuse them. Creatures are named by their species'
// GUIDs, and offsets and levels that go too far end at what there is.
#pragma once
#include "commands/creatures/creature.h"
#include "commands/creatures/creature_deck.h"
#include "commands/framework/messages.h"

namespace Zal {

// --- Which creatures there are

// Gives the species themselves, also those that the player hasn't met.
class DebugUnlockCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures;
  std::vector<Ptr<CreatureDeck>> Decks;
};
class DebugUnlockCreature_Request : public SfcRequestFor<DebugUnlockCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> UnlockList;
};

// Answers with all that the player has met, but doesn't own.
class DebugDiscoverCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> DiscoverList;
};
class DebugDiscoverCreature_Request : public SfcRequestFor<DebugDiscoverCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> DiscoverList, UndiscoverList;
};

// Takes creatures away, be they owned or only discovered, and with them their places in teams. Their boosts are the
// player's again. Those in sanctuaries stay.
class DebugRemoveCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Creature>> Creatures, Discovered;
  std::vector<TypeAmount> Resources;  // new totals
  std::vector<Ptr<CreatureDeck>> Decks;
};
class DebugRemoveCreature_Request : public OperationRequest<DebugRemoveCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<std::string> CreatureList;
};

// Whether species can be played before their release.
class DebugBypassCreatureReleaseDate_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  bool BypassCreatureReleaseDate = false;
};
class DebugBypassCreatureReleaseDate_Request : public SfcRequestFor<DebugBypassCreatureReleaseDate_Response> {
 public:
  void Describe(Fields& fields) override;
  bool BypassCreatureReleaseDate = false;
};

// --- How far a creature is

class DebugSetCreatureLvl_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::Creature> Creature;
};
class DebugSetCreatureLvl_Request : public SfcRequestFor<DebugSetCreatureLvl_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int64_t CreatureLvl = 0;
};

class DebugSetMilestoneLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int32_t CurrentMilestoneLevel = 0;
};
class DebugSetMilestoneLevel_Request : public SfcRequestFor<DebugSetMilestoneLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int64_t MilestoneLevelOffset = 0;
};

class DebugSetPrestigeLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int32_t CurrentPrestigeLevel = 0;
};
class DebugSetPrestigeLevel_Request : public SfcRequestFor<DebugSetPrestigeLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
  int64_t PrestigeLevelOffset = 0;
};

// --- Its boosts

// The points go back to the player.
class DebugRemoveAEPFromCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  int32_t AEPResourceTypeId = 0;
  int32_t ResourceAmount = 0;
};
class DebugRemoveAEPFromCreature_Request : public OperationRequest<DebugRemoveAEPFromCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;  // the resource's
  int64_t Amount = 0;
};

// Costs nothing, and gives nothing back.
class DebugSetAEPTierLevel_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  int32_t AEPResourceTypeId = 0;
  int32_t Amount = 0;  // the points that the creature has now
};
class DebugSetAEPTierLevel_Request : public SfcRequestFor<DebugSetAEPTierLevel_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;
  int32_t WantedTierLevel = 0;  // how many levels up or down
};

}  // namespace Zal
