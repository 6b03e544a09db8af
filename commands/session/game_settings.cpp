/*
 * Ties the three settings requests to their ids, all with low criticality, and names their fields
 * and the texts for PrivacyStatus. Get and set answers share GameSetting_Response::Describe, so a
 * change there affects both.
 */
#include "commands/session/game_settings.h"

#include "commands/framework/command_ids.h"

namespace Zal {

namespace {

const SfcCommand<GetGameSettingSave_Request> GET_GAME_SETTING(CommandIds::GET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetGameSettingSave_Request> SET_GAME_SETTING(CommandIds::SET_GAME_SETTING,
                                                              {.Critical = CriticalLevel::Low});
const SfcCommand<SetNotificationPermissionHasBeenAsked_Request> PERMISSION_HAS_BEEN_ASKED(
    CommandIds::NOTIFICATION_PERMISSION_HAS_BEEN_ASKED, {.Critical = CriticalLevel::Low});

}  // namespace

// The argument only selects the overload. The table is static, so the span stays valid after the
// return. A new PrivacyStatus value needs a row and a larger array: PRIVACY_ENABLED, for one, is 1
// and goes as "pe".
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
  ChoiceRequest::Describe(fields);
}

void SetNotificationPermissionHasBeenAsked_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

}  // namespace Zal
