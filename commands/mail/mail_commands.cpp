#include "commands/mail/mail_commands.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/reward_events.h"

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

void ProcessMail_Request::Describe(Fields& fields) {
  fields("mlid", MsgId);
  OperationRequest::Describe(fields);
}

// --- Who waits for them

namespace {

void TakeOver(const Ptr<GetMail_Response>& answer) {
  EventDelegate::FireMailReceived(answer && answer->Ok ? answer->Messages : decltype(answer->Messages)());
}
void TakeOver(const Ptr<ProcessMail_Response>& answer) { EventDelegate::FireMailProcessed(answer); }

}  // namespace

const Setup MAIL([](Engine::World& world) {
  DefineCommand<GetMail_Request>(world, &TakeOver);
  DefineCommand<ProcessMail_Request>(world, &TakeOver);
});

}  // namespace Zal
