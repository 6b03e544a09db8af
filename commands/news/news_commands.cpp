#include "commands/news/news_commands.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "session/player/player_save.h"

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

// --- What the answers change

namespace {

void TakeOver(const AddReadEvent_Response& answer) {
  if (!answer.EventIds.empty()) PlayerSave::Instance().PlayerStatus->ReadEventList = answer.EventIds;
}

void TakeOver(const UpdateSeenNewsTimestamp_Response& answer) {
  if (answer.PlayerStatus)
    PlayerSave::Instance().PlayerStatus->LastSeenNewsTab = answer.PlayerStatus->LastSeenNewsTab;
}

}  // namespace

const Setup READ_NEWS([](Engine::World& world) {
  DefineCommand<AddReadEvent_Request>(world, &TakeOver);
  DefineCommand<UpdateSeenNewsTimestamp_Request>(world, &TakeOver);
});

}  // namespace Zal
