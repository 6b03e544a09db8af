/*
 * Ties the two mail commands to their ids and their fields to short keys. One asks for a list of
 * mails, the other names a single mail by MsgId and leaves the rest to OperationRequest.
 */
#include "commands/mail/mail_commands.h"

#include "commands/framework/command_ids.h"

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
  // The same key as in the answer, but here a number and there the list of mails.
  fields("m", NumMax);
  fields("fo", Folder, Optional{});
  SfcRequestFor::Describe(fields);
}

void ProcessMail_Request::Describe(Fields& fields) {
  fields("mlid", MsgId);
  OperationRequest::Describe(fields);
}

}  // namespace Zal
