// Turns generic DNA of a rarity into that of one of its creatures: as much as Creature::GetGenericDnaToConvert says.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

// Ends with EventDelegate::GenericDnaConversionDoneEvent in every case: with the response, or none without an answer,
// and how much was spent.
class ConvertGenericDNA_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<TypeAmount> ModifiedResources;
  std::string CreatureId;
};

class ConvertGenericDNA_Request
    : public OperationRequest<ConvertGenericDNA_Response, CriticalRequest<ConvertGenericDNA_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureUID;
};

// The player has been told that a hybrid can be made. The server keeps it in PlayerStatus::HybridCreationList.
class HybridCreationAddCreature_Response : public Command_Response_Results {};
class HybridCreationAddCreature_Request : public SfcRequestFor<HybridCreationAddCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
};

}  // namespace Zal
