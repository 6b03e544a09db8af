#include "commands/framework/messages.h"

#include "core/logging/log_wrapper.h"

namespace Zal {

void Command_Response_Results::Describe(Fields& fields) {
  fields("r", Result);
  fields("ToTrack", Log, Optional{});
  SfcResponse::Describe(fields);
}

void Command_Response_OptionalResults::Describe(Fields& fields) {
  fields("r", Result, Optional{});
  fields("ToTrack", Log, Optional{});
  SfcResponse::Describe(fields);
}

void CommandEventsResults::Describe(Fields& fields) {
  fields("r", Result, Optional{});
  fields("ToTrack", Log, Optional{});
}

bool HasSucceeded(const Ptr<SfcResponse>& response) {
  const auto* const results = dynamic_cast<const ICommand_Response_Results*>(response.Get());
  return response && response->Ok && (!results || results->Result == CommandResults::OK);
}

void LogResult(const std::string& commandId, const std::string& result,
               const std::map<std::string, std::string>& ownTexts) {
  const std::map<std::string, std::string> common = {
      {CommandResults::UNKNOWN, "The command " + commandId + " has encountered an Unknown error!"},
      {CommandResults::INVALID, "The input parameter was invalid for the command " + commandId},
      {CommandResults::MISSING_INPUT, "The input was missing for the command " + commandId},
      {CommandResults::FAILED, "The command " + commandId + " has Failed!"},
  };
  for (const auto* texts : {&ownTexts, &common}) {
    if (const auto text = texts->find(result); text != texts->end())
      return LogWrapper::LogError(text->second);
  }
}

}  // namespace Zal
