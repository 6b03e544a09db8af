// What the player has decided about his privacy, kept at the server, and that he was asked about notifications.
#pragma once
#include "commands/framework/interface_manager.h"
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

struct SettingCommandParameters {
  static constexpr const char* HELPSHIFT_PRIVACY_STATUS = "hps";
  static constexpr const char* TAPJOY_PRIVACY_STATUS = "tps";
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
class SetGameSettingSave_Request : public CriticalRequest<SetGameSettingSave_Response> {
 public:
  void Describe(Fields& fields) override;
  std::optional<PrivacyStatus> HelpshiftPrivacyStatus, TapjoyPrivacyStatus;
};

class GetGameSettingSave_Dispatcher : public NetworkCommand<GetGameSettingSave_Request> {
 public:
  explicit GetGameSettingSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_GAME_SETTING) {}

 protected:
  void CommandCallBack(const Ptr<GetGameSettingSave_Response>& response) override;
};

class SetGameSettingSave_Dispatcher : public NetworkCommand<SetGameSettingSave_Request> {
 public:
  explicit SetGameSettingSave_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_GAME_SETTING) {}

 protected:
  void Fill(SetGameSettingSave_Request& request) override;
  void CommandCallBack(const Ptr<SetGameSettingSave_Response>& response) override;
};

class SetNotificationPermissionHasBeenAsked_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};

class SetNotificationPermissionHasBeenAsked_Request
    : public CriticalRequest<SetNotificationPermissionHasBeenAsked_Response> {};

class SetNotificationPermissionHasBeenAsked_Dispatcher
    : public NetworkCommand<SetNotificationPermissionHasBeenAsked_Request> {
 public:
  explicit SetNotificationPermissionHasBeenAsked_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::NOTIFICATION_PERMISSION_HAS_BEEN_ASKED,
                       {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void CommandCallBack(const Ptr<SetNotificationPermissionHasBeenAsked_Response>& response) override;
};

class SettingInterfaceManager : public AbstractInterfaceManager {
 public:
  explicit SettingInterfaceManager(const CommandServices& services);
};

}  // namespace Zal
