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

class ConvertGenericDNA_Request : public CriticalRequest<ConvertGenericDNA_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t OperationUID = 0;
  std::string CreatureUID;
};

class ConvertGenericDNA_Dispatcher : public NetworkCommand<ConvertGenericDNA_Request> {
 public:
  explicit ConvertGenericDNA_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::CONVERT_GENERIC_DNA, SHEET_COMMAND) {}

 protected:
  void Fill(ConvertGenericDNA_Request& request) override;
  void CommandCallBack(const Ptr<ConvertGenericDNA_Response>& response) override;
};

// The player has been told that a hybrid can be made. The server keeps it in PlayerStatus::HybridCreationList.
class HybridCreationAddCreature_Response : public Command_Response_Results {};
class HybridCreationAddCreature_Request : public SfcRequestFor<HybridCreationAddCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
};

class HybridCreationAddCreature_Dispatcher : public NetworkCommand<HybridCreationAddCreature_Request> {
 public:
  explicit HybridCreationAddCreature_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::HYBRID_CREATION_ADD_CREATURE) {}

 protected:
  void Fill(HybridCreationAddCreature_Request& request) override {
    request.CreatureId = Arguments().getParam<std::string>(LabInputCommandParameters::CREATURE_UID);
  }
};

}  // namespace Zal
