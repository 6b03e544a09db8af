// What the player has decided about his privacy, kept at the server, and that he was asked about notifications.
#pragma once
#include "commands/framework/choice_request.h"
#include "commands/player/player_status.h"

namespace Zal {

enum class PrivacyStatus : int32_t { UNDEFINED, PRIVACY_ENABLED, PRIVACY_DISABLED };
std::span<const Engine::EnumerationName> NamesOf(PrivacyStatus);

class GameSettingData : public Engine::Object {
 public:
  void Describe(Fields& fields) override;
  PrivacyStatus HelpshiftPrivacyStatus{};  // towards the support desk
  PrivacyStatus TapjoyPrivacyStatus{};     // towards those who make offers
};

// Both end with EventDelegate::GameSettingSaveRetrieved: with the settings that the server holds now, or with none when
// they are unknown, or the change was refused.
class GameSetting_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<GameSettingData> GameSetting;
};
class GetGameSettingSave_Response : public GameSetting_Response {};
class SetGameSettingSave_Response : public GameSetting_Response {};

class GetGameSettingSave_Request : public CriticalRequest<GetGameSettingSave_Response> {};

// Settings that it lacks stay as they are.
class SetGameSettingSave_Request : public ChoiceRequest<SetGameSettingSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<PrivacyStatus> HelpshiftPrivacyStatus, TapjoyPrivacyStatus;
};

class SetNotificationPermissionHasBeenAsked_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};

class SetNotificationPermissionHasBeenAsked_Request
    : public CriticalRequest<SetNotificationPermissionHasBeenAsked_Response> {};

}  // namespace Zal
