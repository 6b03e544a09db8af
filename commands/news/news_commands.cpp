#include "commands/news/news_commands.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<AddReadEvent_Request> ADD_READ_EVENT(CommandIds::ADD_READ_EVENT,
                                                      {.Critical = CriticalLevel::Low});
const SfcCommand<UpdateSeenNewsTimestamp_Request> UPDATE_SEEN_NEWS(CommandIds::UPDATE_SEEN_NEWS_TIMESTAMP);
}  // namespace

void AddReadEvent_Response::Describe(Fields& fields) {
  fields("ree", EventIds, Optional{});
  Command_Response_Results::Describe(fields);
}
void AddReadEvent_Request::Describe(Fields& fields) {
  fields("ree", EventIds);
  CriticalRequest::Describe(fields);
}

void UpdateSeenNewsTimestamp_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
