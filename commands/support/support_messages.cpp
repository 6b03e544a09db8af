/*
 * Gives the conversation with the desk its wire form, and recognises the word that confirms a
 * deletion. Reading and writing are two commands, but both are answered with a
 * SupportConversation_Response, so a single way of taking over the answer can serve both.
 */
#include "commands/support/support_messages.h"

#include "commands/framework/command_ids.h"
#include "engine/core/contains.h"

namespace Zal {

namespace {

const SfcCommand<GetSupportConversation_Request> GET_CONVERSATION(CommandIds::GET_SUPPORT_CONVERSATION);
const SfcCommand<WriteToSupport_Request> WRITE(CommandIds::WRITE_TO_SUPPORT);

}  // namespace

void SupportMessage::Describe(Fields& fields) {
  fields("p", IsFromPlayer);
  fields("t", Time);
  fields("m", Text);
}

void SupportConversation_Response::Describe(Fields& fields) {
  fields("ms", Messages);
  fields("as", Answers);
  fields("un", UnreadCount);
  fields("del", IsAccountDeleted);
  Command_Response_Results::Describe(fields);
}

void GetSupportConversation_Request::Describe(Fields& fields) {
  fields("op", IsOpened);
  fields("rd", IsRead, Optional{});
  SfcRequest::Describe(fields);
}

void WriteToSupport_Request::Describe(Fields& fields) {
  fields("m", Text);
  fields("a", Answer, Optional{});
  fields("tp", Topic, Optional{});
  fields("f", Facts, Optional{});
  // This member comes from IOperationRequest, and is optional because some clients send none.
  fields("o", OperationUID, Optional{});
  SfcRequest::Describe(fields);
}

bool SupportAnswers::IsConfirmation(std::string_view text) {
  // The whole text has to match, including its case: "NEXT" confirms, while "next" or "NEXT!"
  // doesn't. Only the Russian word is in lower case.
  static constexpr std::string_view WORDS[] = {"继续",   "繼續", "NEXT", "VOORTGAAN", "SUIVANT", "WEITER",
                                               "AVANTI", "次",   "다음", "PRÓXIMO",   "далее",   "SIGUIENTE"};
  return Engine::Contains(WORDS, text);
}

}  // namespace Zal
