// What the game asks when it starts.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/login.h"
#include "backend/framework/version.h"
#include "backend/player/ftue.h"
#include "backend/player/status.h"
#include "backend/tracking/resource_report.h"
#include "base/values/text.h"
#include "commands/session/authored_data.h"
#include "commands/session/server_version.h"
#include "commands/session/start_bootstrap.h"
#include "commands/session/tracking_save.h"
#include "data/framework/assets_manager.h"
#include "data/records/settings/tracking_configuration.h"
#include "data/records/tutorials/tutorial_step.h"
#include "engine/core/contains.h"

namespace Backend {

using namespace Zal;

namespace {

// Units that the client has come without their data. When it asks for some, only those come.
void SendData(Session& session, const AuthoredData_Request& request, AuthoredData_Response& answer) {
  // A unit counts as kept only when name and checksum both match. One that the client holds in
  // another state has another checksum, so it still comes with its data.
  const auto isKept = [&request](const AuthoredDataUnit& unit) {
    return std::ranges::any_of(request.AuthoredDataUnits, [&unit](const AuthoredDataUnitChecksum& kept) {
      return kept.Name == unit.Name && kept.Checksum == unit.Checksum;
    });
  };
  const std::vector<std::string>& wanted = request.RequestAuthoredDataUnitNames;
  const auto data = session.World->Data.Start(session.Player->Id);
  for (const AuthoredDataUnit& unit : data->Units()) {
    // An empty list means that the client made no choice, so each unit passes.
    if (!wanted.empty() && !Engine::Contains(wanted, unit.Name)) continue;
    answer.AuthoredDataUnits.push_back(unit);
    // The pointer is cleared only in the copy that stands in the answer; the unit in data is const
    // here and keeps its own. Name and checksum still go out, so the client learns that what it
    // holds is current.
    if (isKept(unit)) answer.AuthoredDataUnits.back().Data = nullptr;
  }
  answer.OnlineOptionVersion = data->Version();
  answer.CdnUrl = session.World->ContentUrl;
}

// To who knows none of it, whatever he has.
void SendAllData(Session& session, const GetAuthoredData_Request&, GetAuthoredData_Response& answer) {
  const auto data = session.World->Data.Of(session.Player->Id);
  for (const AuthoredDataUnit& unit : data->Units()) {
    // Names are cut where the suffix first occurs; without one, find gives npos and substr keeps
    // the whole name. Units that differ only from there on share one entry, and their records are
    // appended in the order of Units().
    auto& records =
        answer.Records[unit.Name.substr(0, unit.Name.find(DataManagerRequiredData::OOChuckSuffix))];
    for (const auto& [_, pieces] : ReadTableUnit(*unit.Data)) records.push_back(Orvex::Join(pieces, ""));
  }
  answer.OnlineOptionVersion = data->Version();
  answer.CdnUrl = session.World->ContentUrl;
}

// Always the same players, whatever else becomes of them: the more, the larger the ratio. Neighbouring ids are far apart here.
bool IsSample(const Account& player) {
  const auto configuration = GetConfiguration<TrackingConfiguration>();
  // The product wraps at 64 bits, and the shift then leaves its upper half. Id 1 gives 2654435769,
  // place 69; id 2 gives 1013904242, place 42. With a ratio of 50 only the second of them is in
  // the sample; at 70 the first joins and the second stays. Another factor would pick other
  // players.
  const uint64_t place = static_cast<uint64_t>(player.Id) * 0x9E3779B97F4A7C15ULL >> 32;
  // Without a configuration nobody is in the sample. The remainder runs from 0 to 99, so a ratio
  // of 0 takes nobody and 100 takes everybody.
  return configuration && int32_t(place % 100) < configuration->SampleUserGenerationRatio;
}

// One that isn't there any more is followed by the present one. Answers whether it is.
bool RestartOldTutorial(Account& player) {
  Ftue& ftue = player.Get<Ftue>();
  // Whoever is done is left alone, even if the record of his tutorial is gone.
  if (ftue.IsComplete || DataLink<FTUEData>(ftue.FtueDataGuid).GetNoWarning()) return false;
  ftue.Restart(player.World);
  return true;
}

}  // namespace

const Area START([](CommandTable& commands) {
  commands.Add<GetServerVersion_Request>(
      [](Session&, const GetServerVersion_Request&, GetServerVersion_Response& answer) {
        answer.ServerVersion = SERVER_VERSION;
        answer.ServerProtocol = SERVER_PROTOCOL;
      });
  commands.Add<AuthoredData_Request>(&SendData);
  commands.Add<GetAuthoredData_Request>(&SendAllData);
  commands.Add<GetTrackingSave_Request>(
      [](Session& session, const GetTrackingSave_Request&, GetTrackingSave_Response& answer) {
        const Login& login = session.Player->Get<Login>();
        answer.Save = {.IsSampleUser = IsSample(*session.Player),
                       .TimeCreation = session.Player->Get<Status>().FirstLoginDate,
                       .LastSessionTime = login.LoginBefore,
                       .SessionCount = login.SessionCount};
      });
  commands.Add<StartBootstrap_Request>(
      [](Session& session, const StartBootstrap_Request&, StartBootstrap_Response& answer) {
        answer.SessionCount = session.Player->Get<Login>().SessionCount;
        answer.IsNewUser = session.Player->Get<Login>().SessionCount == 1;
        answer.IsSampleUser = IsSample(*session.Player);
        answer.Log = ResourceReport::TakeWaiting(*session.Player);
        // Counting comes first, so that the next line reads the number as CountActiveDay leaves
        // it.
        CountActiveDay(*session.Player);
        answer.PlayedDayCount = session.Player->Get<Status>().NumberOfActiveDay;
        // This may change the stored progress; the flag tells the client that it did.
        answer.HasFtueRestart = RestartOldTutorial(*session.Player);
      });
});

}  // namespace Backend
