// The mails that the server keeps for the player, and what they bring. The mailbox (features/mailbox) takes both
// answers.
#pragma once
#include "commands/rewards/reward_answer.h"
#include "net/services/in_game_messages.h"

namespace Zal {

// Lists them. Always ends with EventDelegate::MailReceived, without any when that fails.
class GetMail_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<OrvexNet::InGameMessage>> Messages;
};
class GetMail_Request : public SfcRequestFor<GetMail_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t NumMax = 100;  // the most that may come
  std::string Folder;
};

// Has the server grant what a mail holds. Always ends with EventDelegate::MailProcessed. Nothing is added to
// the player's state here: whoever asked shows the rewards, and with that they are.
class ProcessMail_Response : public Reward_Response {};
class ProcessMail_Request
    : public OperationRequest<ProcessMail_Response, CriticalRequest<ProcessMail_Response>> {
 public:
  void Describe(Fields& fields) override;
  int64_t MsgId = 0;
};

}  // namespace Zal
