#include "commands/framework/messages.h"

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

bool HasSucceeded(const Ptr<Command_Response_Results>& response) {
  return response && response->Ok && response->Result == CommandResults::OK;
}

}  // namespace Zal
