#include "commands/session/game_settings.h"

#include "core/logging/log_wrapper.h"
#include "events/settings_events.h"
#include "session/player/player_save.h"

namespace Zal {

using Keys = SettingCommandParameters;

namespace {

const SfcCommand<GetGameSettingSave_Request> GET_GAME_SETTING(CommandIds::GET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetGameSettingSave_Request> SET_GAME_SETTING(CommandIds::SET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetNotificationPermissionHasBeenAsked_Request> PERMISSION_HAS_BEEN_ASKED(
    CommandIds::NOTIFICATION_PERMISSION_HAS_BEEN_ASKED, {.Critical = CriticalLevel::Low});

void Tell(const Ptr<GameSetting_Response>& response) {
  const bool isKnown = HasSucceeded(response);
  if (!isKnown) LogWrapper::LogError("The server didn't tell the player's settings.");
  EventDelegate::FireGameSettingSaveRetrieved(isKnown ? response->GameSetting : nullptr);
}

}  // namespace

std::span<const Engine::EnumerationName> NamesOf(PrivacyStatus) {
  static constexpr std::array<Engine::EnumerationName, 3> NAMES = {{{0, "u"}, {1, "pe"}, {2, "pd"}}};
  return NAMES;
}

void GameSettingData::Describe(Fields& fields) {
  fields("hps", HelpshiftPrivacyStatus);
  fields("tps", TapjoyPrivacyStatus);
}

void GameSetting_Response::Describe(Fields& fields) {
  fields("setting", GameSetting, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetGameSettingSave_Dispatcher::CommandCallBack(const Ptr<GetGameSettingSave_Response>& response) {
  Tell(response);
}

void SetGameSettingSave_Request::Describe(Fields& fields) {
  fields("hps", HelpshiftPrivacyStatus, Optional{});
  fields("tps", TapjoyPrivacyStatus, Optional{});
  CriticalRequest::Describe(fields);
}

void SetGameSettingSave_Dispatcher::Fill(SetGameSettingSave_Request& request) {
  const auto read = [this](const char* key, std::optional<PrivacyStatus>& status) {
    if (Arguments().hasParam(key)) status = Arguments().getParam<PrivacyStatus>(key);
  };
  read(Keys::HELPSHIFT_PRIVACY_STATUS, request.HelpshiftPrivacyStatus);
  read(Keys::TAPJOY_PRIVACY_STATUS, request.TapjoyPrivacyStatus);
}

void SetGameSettingSave_Dispatcher::CommandCallBack(const Ptr<SetGameSettingSave_Response>& response) {
  Tell(response);
}

void SetNotificationPermissionHasBeenAsked_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetNotificationPermissionHasBeenAsked_Dispatcher::CommandCallBack(
    const Ptr<SetNotificationPermissionHasBeenAsked_Response>& response) {
  if (!response || !response->Ok || !response->PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked =
      response->PlayerStatus->IsNotificationPermissionHasBeenAsked;
}

SettingInterfaceManager::SettingInterfaceManager(const CommandServices& services)
    : AbstractInterfaceManager(services) {
  AddCommand<GetGameSettingSave_Dispatcher>();
  AddCommand<SetGameSettingSave_Dispatcher>();
  AddCommand<SetNotificationPermissionHasBeenAsked_Dispatcher>();
}

}  // namespace Zal
