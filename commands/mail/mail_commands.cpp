#include "commands/mail/mail_commands.h"

#include "core/logging/log_wrapper.h"
#include "events/command_events.h"
#include "events/reward_events.h"
#include "session/time/operation_uid_generator.h"

namespace Zal {

namespace {
const SfcCommand<GetMail_Request> GET_MAIL(CommandIds::GET_MAIL);
const SfcCommand<ProcessMail_Request> PROCESS_MAIL(CommandIds::PROCESS_MAIL,
                                                   {.Critical = CriticalLevel::Low});
}  // namespace

void GetMail_Response::Describe(Fields& fields) {
  fields("m", Messages);
  Command_Response_Results::Describe(fields);
}

void GetMail_Request::Describe(Fields& fields) {
  fields("m", NumMax);
  fields("fo", Folder, Optional{});
  SfcRequestFor::Describe(fields);
}

void GetMail_Dispatcher::Dispatch(int64_t amount) {
  auto parameters = New<Parameters>();
  parameters->addParam(MAIL_AMOUNT, amount);
  EventDelegate::OnExecuteCommand(CommandIds::GET_MAIL, parameters);
}

void GetMail_Dispatcher::Fill(GetMail_Request& request) {
  request.NumMax = Arguments().getParam<int64_t>(MAIL_AMOUNT);
}

void GetMail_Dispatcher::CommandCallBack(const Ptr<GetMail_Response>& response) {
  LogWrapper::Log(response ? "Server ack GetMail_Response "
                           : "Error casting the serverResponse as GetMail_Response");
  EventDelegate::FireMailReceived(response && response->Ok ? response->Messages
                                                           : std::vector<Ptr<OrvexNet::InGameMessage>>());
}

void ProcessMail_Request::Describe(Fields& fields) {
  fields("mlid", MsgId);
  fields("o", OperationUID);
  CriticalRequest::Describe(fields);
}

void ProcessMail_Dispatcher::Fill(ProcessMail_Request& request) {
  request.MsgId = Arguments().getParam<int64_t>(MAIL_ID);
  request.OperationUID = OperationUidGenerator::GetOperationUID();
}

void ProcessMail_Dispatcher::CommandCallBack(const Ptr<ProcessMail_Response>& response) {
  LogWrapper::Log("Server ack ProcessMail_Response ");
  if (!response) {
    LogWrapper::Log("Error casting the serverResponse as ProcessMail_Response");
  } else if (response->Result != CommandResults::OK) {
    LogWrapper::Log("Response Result Not Ok: " + response->Result);
  }
  EventDelegate::FireMailProcessed(response);
}

}  // namespace Zal
