#include "commands/session/predownload_state.h"

#include "commands/framework/command_ids.h"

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

void SetPredownloadState_Request::Describe(Fields& fields) {
  PredownloadState::Describe(fields);
  SfcRequestFor::Describe(fields);
}

}  // namespace Zal
