#include "commands/session/predownload_state.h"

#include "core/logging/log_wrapper.h"
#include "events/start_up_events.h"

namespace Zal {

namespace {
const SfcCommand<GetPredownloadState_Request> GET_PREDOWNLOAD_STATE(CommandIds::GET_PREDOWNLOAD_STATE);
const SfcCommand<SetPredownloadState_Request> SET_PREDOWNLOAD_STATE(CommandIds::SET_PREDOWNLOAD_STATE);
}  // namespace

void PredownloadState::Describe(Fields& fields) {
  fields("pdflw", Flow);
  fields("pdav", AssetsVersion);
  fields("pdst", Status);
  fields("pdgv", GameVersion);
}

void GetPredownloadState_Response::Describe(Fields& fields) {
  PredownloadState::Describe(fields);
  SfcResponse::Describe(fields);
}

void GetPredownloadState_Dispatcher::CommandCallBack(const Ptr<GetPredownloadState_Response>& response) {
  if (!response) {
    return LogWrapper::LogError("Error casting the serverResponse as GetPredownloadState_Response");
  }
  LogWrapper::LogFormat(LogGroup::All,
                        "GetPredownloadState_Response received properly, Flow:{0}, AssetsVersion:{1}, "
                        "Status:{2}, GameVersion:{3}",
                        response->Flow, response->AssetsVersion, response->Status, response->GameVersion);
  EventDelegate::FirePredownloadStateRetrieved(response->Flow, response->AssetsVersion, response->Status,
                                               response->GameVersion);
}

void SetPredownloadState_Request::Describe(Fields& fields) {
  PredownloadState::Describe(fields);
  SfcRequestFor::Describe(fields);
}

void SetPredownloadState_Dispatcher::Fill(SetPredownloadState_Request& request) {
  request.Flow = Arguments().getParam<std::string>(FLOW_KEY);
  request.AssetsVersion = Arguments().getParam<std::string>(ASSETS_VERSION_KEY);
  request.Status = Arguments().getParam<std::string>(STATUS_KEY);
  request.GameVersion = Arguments().getParam<std::string>(GAME_VERSION_KEY);
}

void SetPredownloadState_Dispatcher::CommandCallBack(const Ptr<SetPredownloadState_Response>& response) {
  if (!response) {
    return LogWrapper::LogError("Error casting the serverResponse as SetPredownloadState_Response");
  }
  LogWrapper::Log("SetPredownloadState_Response received properly");
  EventDelegate::FirePredownloadStateSet();
}

}  // namespace Zal
