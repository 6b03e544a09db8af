// The commands that belong to no single feature.
#include "backend/command_table.h"
#include "commands/session/new_session.h"
#include "commands/session/ping.h"
#include "commands/session/predownload_state.h"
#include "commands/session/total_spent.h"

namespace Backend {

using namespace Zal;
using OrvexNet::SfcSerializer;

namespace {

void TellPredownload(Session& session, const GetPredownloadState_Request&,
                     GetPredownloadState_Response& answer) {
  if (const auto saved = session.Player->State.Get<Ptr<Fields>>("predownload"))
    SfcSerializer::InitializeObject<PredownloadState>(answer, *saved);
}

void KeepPredownload(Session& session, const SetPredownloadState_Request& request,
                     SetPredownloadState_Response&) {
  session.Player->State["predownload"] = SfcSerializer::ToMap<PredownloadState>(request);
}

}  // namespace

void AddSessionCommands(CommandTable& commands) {
  commands.Add<Ping_Request>([](Session& session, const Ping_Request&, Ping_Response& answer) {
    answer.AccountId = session.Player->Id;
  });
  commands.Add<SetTotalSpent_Request>(
      [](Session& session, const SetTotalSpent_Request& request, SetTotalSpent_Response&) {
        session.Player->State["spent"] = request.TotalSpent;
      });
  commands.Add<NewSession_Request>(
      [](Session& session, const NewSession_Request&, NewSession_Response& answer) {
        answer.SessionCount = session.Player->SessionCount;
      });
  commands.Add<GetPredownloadState_Request>(&TellPredownload);
  commands.Add<SetPredownloadState_Request>(&KeepPredownload);
}

}  // namespace Backend
