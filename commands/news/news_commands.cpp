#include "commands/news/news_commands.h"

#include "core/logging/log_wrapper.h"
#include "events/command_events.h"
#include "events/game_state.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {
const SfcCommand<AddReadEvent_Request> ADD_READ_EVENT(CommandIds::ADD_READ_EVENT,
                                                      {.Critical = CriticalLevel::Low});
const SfcCommand<UpdateSeenNewsTimestamp_Request> UPDATE_SEEN_NEWS(CommandIds::UPDATE_SEEN_NEWS_TIMESTAMP);
constexpr const char* EVENT_IDS = "ree";
}  // namespace

void AddReadEvent_Response::Describe(Fields& fields) {
  fields(EVENT_IDS, EventIds, Optional{});
  Command_Response_Results::Describe(fields);
}
void AddReadEvent_Request::Describe(Fields& fields) {
  fields(EVENT_IDS, EventIds);
  CriticalRequest::Describe(fields);
}

AddReadEvent_Dispatcher::AddReadEvent_Dispatcher(const CommandServices& services)
    : NetworkCommand(
          services, CommandIds::ADD_READ_EVENT,
          {.Repeated = RepeatedAnswers::HandleAfterStartUp, .RepeatedInState = GameState::MainMenu}) {}

void AddReadEvent_Dispatcher::Fill(AddReadEvent_Request& request) {
  request.EventIds = Arguments().getParam<std::vector<std::string>>(EVENT_IDS);
}

void AddReadEvent_Dispatcher::CommandCallBack(const Ptr<AddReadEvent_Response>& response) {
  if (!response) {
    LogWrapper::LogError("No valid response for AddReadEvent_Dispatcher CommandCallBack");
  } else if (response->Ok && !response->EventIds.empty()) {
    PlayerSave::Instance().PlayerStatus->ReadEventList = response->EventIds;
  } else {
    LogResult(CommandId, response->Result);
  }
}

void UpdateSeenNewsTimestamp_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void UpdateSeenNewsTimestamp_Dispatcher::Dispatch() {
  EventDelegate::OnExecuteDefaultCommand(CommandIds::UPDATE_SEEN_NEWS_TIMESTAMP);
}

void UpdateSeenNewsTimestamp_Dispatcher::CommandCallBack(
    const Ptr<UpdateSeenNewsTimestamp_Response>& response) {
  if (HasSucceeded(response) && response->PlayerStatus) {
    PlayerSave::Instance().PlayerStatus->LastSeenNewsTab = response->PlayerStatus->LastSeenNewsTab;
  } else {
    LogWrapper::LogError("UpdateSeenNewsTimestamp_Dispatcher failed.");
  }
}

}  // namespace Zal
