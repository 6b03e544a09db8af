#include "commands/session/tracking_save.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {
const SfcCommand<GetTrackingSave_Request> GET_TRACKING_SAVE(CommandIds::GET_TRACKING_SAVE);
}

void TrackingSave::Describe(Engine::Fields& fields) {
  fields("isSample", IsSampleUser);
  fields("tc", TimeCreation);
  fields("sc", SessionCount, Optional{});
  fields("lst", LastSessionTime);
}

void GetTrackingSave_Response::Describe(Fields& fields) {
  fields("track", Save);
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
