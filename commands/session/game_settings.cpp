#include "commands/session/game_settings.h"

#include "commands/framework/define_command.h"
#include "core/setup/setup.h"
#include "events/settings_events.h"
#include "session/player/player_save.h"
#include "session/player/start_up_saves.h"

namespace Zal {

namespace {

const SfcCommand<GetGameSettingSave_Request> GET_GAME_SETTING(CommandIds::GET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetGameSettingSave_Request> SET_GAME_SETTING(CommandIds::SET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetNotificationPermissionHasBeenAsked_Request> PERMISSION_HAS_BEEN_ASKED(
    CommandIds::NOTIFICATION_PERMISSION_HAS_BEEN_ASKED, {.Critical = CriticalLevel::Low});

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

void SetGameSettingSave_Request::Describe(Fields& fields) {
  fields("hps", HelpshiftPrivacyStatus, Optional{});
  fields("tps", TapjoyPrivacyStatus, Optional{});
  CriticalRequest::Describe(fields);
}

void SetNotificationPermissionHasBeenAsked_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

// --- What the answers change

namespace {

template <class Response>
void TellAll(const Ptr<Response>& answer) {
  EventDelegate::FireGameSettingSaveRetrieved(HasSucceeded(answer) ? answer->GameSetting : nullptr);
}

void TakeOver(const SetNotificationPermissionHasBeenAsked_Response& answer) {
  if (!answer.PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus->IsNotificationPermissionHasBeenAsked =
      answer.PlayerStatus->IsNotificationPermissionHasBeenAsked;
}

}  // namespace

const Setup GAME_SETTINGS([](Engine::World& world) {
  DefineCommand<GetGameSettingSave_Request>(world, &TellAll<GetGameSettingSave_Response>);
  DefineCommand<SetGameSettingSave_Request>(world, &TellAll<SetGameSettingSave_Response>);
  DefineCommand<SetNotificationPermissionHasBeenAsked_Request>(world, &TakeOver);
  FetchAtStartUp<GetGameSettingSave_Request>(world);
});

}  // namespace Zal
