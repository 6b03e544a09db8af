// Points that the player invests in a creature's attack, health or speed, and takes back. A refusal changes nothing,
// and lets the sheet show its texts and buttons anew.
#pragma once
#include "commands/roster/creature_progress.h"

namespace Zal {

// Ends with EventDelegate::SpendAEPOnCreatureDone, or UpdateAepTierTextEvent when it was refused.
class SpendAEPOnCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;  // the species' GUID
  int32_t AEPResourceTypeId = 0;
  int32_t ResourceAmount = 0;
};

class SpendAEPOnCreature_Request : public CriticalRequest<SpendAEPOnCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;
  int64_t Amount = 0;
  int64_t OperationUID = 0;
};

class SpendAEPs_Dispatcher : public NetworkCommand<SpendAEPOnCreature_Request> {
 public:
  // Arguments of both commands
  static constexpr const char* CREATURE_ID = "creatureId";
  static constexpr const char* AEP_ID = "aepId";   // the resource's GUID
  static constexpr const char* AMOUNT = "amount";  // int64_t

  explicit SpendAEPs_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SPEND_AEP_ON_CREATURE, SHEET_COMMAND) {}

 protected:
  void Fill(SpendAEPOnCreature_Request& request) override;
  void CommandCallBack(const Ptr<SpendAEPOnCreature_Response>& response) override;
};

// Ends with EventDelegate::RefundAEPFromCreatureDone, or UpdateRefundAepTierTextEvent when it was refused.
class RefundAEPFromCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  int32_t AEPResourceTypeId = 0;
  int32_t RefundAmount = 0;           // what the player gets back
  int64_t CreatureAEPDiffAmount = 0;  // what the creature loses
  int32_t SpentResetTokenId = 0;      // 0 for none
  int64_t SpentResetTokenAmount = 0;
};

class RefundAEPFromCreature_Request : public CriticalRequest<RefundAEPFromCreature_Response> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;
  int64_t NumberOfLevel = 0;
  int64_t OperationUID = 0;
  int64_t ClientRefundAmount = 0;  // what the player was shown: the server refuses another amount
  bool IsRefundingUsingToken = false;
};

class RefundAEPs_Dispatcher : public NetworkCommand<RefundAEPFromCreature_Request> {
 public:
  static constexpr const char* NUMBER_OF_LEVEL = "numberOfLevel";  // int64_t
  static constexpr const char* CLIENT_COST = "clientCost";         // int64_t
  static constexpr const char* IS_REFUNDING_USING_TOKEN = "isRefundingUsingToken";

  explicit RefundAEPs_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::REFUND_AEP_FROM_CREATURE, SHEET_COMMAND) {}

 protected:
  void Fill(RefundAEPFromCreature_Request& request) override;
  void CommandCallBack(const Ptr<RefundAEPFromCreature_Response>& response) override;
};

}  // namespace Zal
