// The commands that belong to no single feature.
#include "backend/framework/area.h"
#include "backend/framework/command_table.h"
#include "backend/framework/login.h"
#include "backend/framework/switches.h"
#include "backend/player/release_dates.h"
#include "backend/player/status.h"
#include "commands/session/game_settings.h"
#include "commands/session/last_used_language.h"
#include "commands/session/new_session.h"
#include "commands/session/ping.h"
#include "commands/session/predownload_state.h"
#include "commands/session/total_spent.h"
#include "commands/session/version_check.h"

namespace Backend {

using namespace Zal;

namespace {

// What the client has told of the content that it loads ahead.
struct Predownload : PredownloadState {
  static constexpr const char* KIND = "predownload";
};

void TellPredownload(Session& session, const GetPredownloadState_Request&,
                     GetPredownloadState_Response& answer) {
  static_cast<PredownloadState&>(answer) = session.Player->Get<Predownload>();
}

void KeepPredownload(Session& session, const SetPredownloadState_Request& request,
                     SetPredownloadState_Response&) {
  static_cast<PredownloadState&>(session.Player->Get<Predownload>()) = request;
}

struct Settings : GameSettingData {
  static constexpr const char* KIND = "settings";
};

void TellSettings(Session& session, const GetGameSettingSave_Request&, GetGameSettingSave_Response& answer) {
  answer.GameSetting = New<GameSettingData>(session.Player->Get<Settings>());
}

void KeepSettings(Session& session, const SetGameSettingSave_Request& request,
                  SetGameSettingSave_Response& answer) {
  Settings& settings = session.Player->Get<Settings>();
  if (!request.HelpshiftPrivacyStatus && !request.TapjoyPrivacyStatus)
    throw Refused(CommandResults::INPUT_INVALID);
  if (request.HelpshiftPrivacyStatus) settings.HelpshiftPrivacyStatus = *request.HelpshiftPrivacyStatus;
  if (request.TapjoyPrivacyStatus) settings.TapjoyPrivacyStatus = *request.TapjoyPrivacyStatus;
  answer.GameSetting = New<GameSettingData>(settings);
}

void KeepThatHeWasAsked(Session& session, const SetNotificationPermissionHasBeenAsked_Request&,
                        SetNotificationPermissionHasBeenAsked_Response& answer) {
  Status& status = session.Player->Get<Status>();
  status.IsNotificationPermissionHasBeenAsked = true;
  answer.PlayerStatus = New<PlayerStatus>(status);
}

}  // namespace

const Area SESSION([](CommandTable& commands) {
  commands.Add<Ping_Request>([](Session& session, const Ping_Request&, Ping_Response& answer) {
    answer.AccountId = session.Player->Id;
  });
  commands.Add<SetTotalSpent_Request>(
      [](Session& session, const SetTotalSpent_Request& request, SetTotalSpent_Response&) {
        session.Player->Get<Status>().TotalSpent = request.TotalSpent;
      });
  commands.Add<SetLastUsedLanguage_Request>(
      [](Session& session, const SetLastUsedLanguage_Request& request, SetLastUsedLanguage_Response& answer) {
        session.Player->Get<Login>().Language = answer.LanguageKey = request.LanguageKey;
      });
  commands.Add<NewSession_Request>(
      [](Session& session, const NewSession_Request&, NewSession_Response& answer) {
        answer.SessionCount = session.Player->Get<Login>().SessionCount;
      });
  commands.Add<GetKillSwitch_Request>(
      [](Session& session, const GetKillSwitch_Request&, GetKillSwitch_Response& answer) {
        answer.Config = Switches::For(*session.World, session.Player->Id);
        answer.Config.CreatureReleaseDate |= ReleaseDates::AreOffFor(*session.Player);
      });
  commands.Add<VersionCheck_Request>(
      [](Session& session, const VersionCheck_Request& request, VersionCheck_Response&) {
        if (request.OnlineOptionVersion != session.World->Data.Present(session.Player->Id)->Version())
          throw Refused(CommandResults::FAILED);
      });
  commands.Add<GetGameSettingSave_Request>(&TellSettings);
  commands.Add<SetGameSettingSave_Request>(&KeepSettings);
  commands.Add<SetNotificationPermissionHasBeenAsked_Request>(&KeepThatHeWasAsked);
  commands.Add<GetPredownloadState_Request>(&TellPredownload);
  commands.Add<SetPredownloadState_Request>(&KeepPredownload);
});

}  // namespace Backend
