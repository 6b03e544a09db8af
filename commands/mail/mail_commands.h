// The mails that the server keeps for the player, and what they bring. The mailbox (features/mailbox) sends
// both.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/rewards/reward_answer.h"
#include "events/game_state.h"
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
  int64_t NumMax = 0;
  std::string Folder;
};
class GetMail_Dispatcher : public NetworkCommand<GetMail_Request> {
 public:
  static constexpr const char* MAIL_AMOUNT = "m";  // int64_t: the most that may come
  static constexpr int64_t MAX_MAIL = 100;

  explicit GetMail_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_MAIL) {}
  static void Dispatch(int64_t amount = MAX_MAIL);

 protected:
  void Fill(GetMail_Request& request) override;
  void CommandCallBack(const Ptr<GetMail_Response>& response) override;
};

// Has the server grant what a mail holds. Always ends with EventDelegate::MailProcessed. Nothing is added to
// the player's state here: whoever asked shows the rewards, and with that they are.
class ProcessMail_Response : public Reward_Response {};
class ProcessMail_Request : public CriticalRequest<ProcessMail_Response> {
 public:
  void Describe(Fields& fields) override;
  int64_t MsgId = 0;
  int64_t OperationUID = 0;
};
class ProcessMail_Dispatcher : public NetworkCommand<ProcessMail_Request> {
 public:
  static constexpr const char* MAIL_ID = "mlid";  // int64_t

  explicit ProcessMail_Dispatcher(const CommandServices& services)
      : NetworkCommand(
            services, CommandIds::PROCESS_MAIL,
            {.Repeated = RepeatedAnswers::HandleAfterStartUp, .RepeatedInState = GameState::MainMenu}) {}

 protected:
  void Fill(ProcessMail_Request& request) override;
  void CommandCallBack(const Ptr<ProcessMail_Response>& response) override;
};

}  // namespace Zal
