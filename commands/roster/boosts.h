// Points that the player invests in a creature's attack, health or speed, and takes back.
#pragma once
#include "commands/framework/messages.h"

namespace Zal {

// A success raises EventDelegate::SpendAEPOnCreatureDone.
class SpendAEPOnCreature_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;  // the species' GUID
  int32_t AEPResourceTypeId = 0;
  int32_t ResourceAmount = 0;
};
class SpendAEPOnCreature_Request
    : public OperationRequest<SpendAEPOnCreature_Response, CriticalRequest<SpendAEPOnCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;  // the resource's
  int64_t Amount = 0;
};

// A success raises EventDelegate::RefundAEPFromCreatureDone.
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
class RefundAEPFromCreature_Request
    : public OperationRequest<RefundAEPFromCreature_Response,
                              CriticalRequest<RefundAEPFromCreature_Response>> {
 public:
  void Describe(Fields& fields) override;
  std::string CreatureId;
  std::string AEPGuid;  // the resource's
  int64_t NumberOfLevel = 0;
  int64_t ClientRefundAmount = 0;  // what the player was shown: the server refuses another amount
  bool IsRefundingUsingToken = false;
};

}  // namespace Zal
