// What the player is told of accounts, and the titles that players wear.
#pragma once
#include "commands/framework/network_command.h"
#include "commands/player/account_details.h"
#include "commands/player/player_status.h"

namespace Zal {

// Describes accounts. Always ends with EventDelegate::AccountInfoReceived.
class GetAccountInfo_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<Ptr<Zal::AccountDetails>> AccountDetails;
};
class GetAccountInfo_Request : public SfcRequestFor<GetAccountInfo_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
class GetAccountInfo_Dispatcher : public NetworkCommand<GetAccountInfo_Request> {
 public:
  static constexpr const char* ACCOUNT_LIST = "acl";  // std::vector<int64_t>

  explicit GetAccountInfo_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_ACCOUNT_DETAILS) {}

 protected:
  void Fill(GetAccountInfo_Request& request) override;
  void CommandCallBack(const Ptr<GetAccountInfo_Response>& response) override;
};

class PlayerTitleInfo {
 public:
  void Describe(Fields& fields);
  int64_t AccountId = 0;
  int32_t Title = 0;  // PlayerTitleData::TitleIndex
};

// Which titles players wear. Always ends with EventDelegate::PlayerTitleInfoRetrieved.
class GetPlayerTitle_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  std::vector<PlayerTitleInfo> Profiles;
};
class GetPlayerTitle_Request : public SfcRequestFor<GetPlayerTitle_Response> {
 public:
  void Describe(Fields& fields) override;
  std::vector<int64_t> AccountIds;
};
class GetPlayerTitle_Dispatcher : public NetworkCommand<GetPlayerTitle_Request> {
 public:
  explicit GetPlayerTitle_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::GET_PLAYER_TITLE) {}

 protected:
  void Fill(GetPlayerTitle_Request& request) override;
  void CommandCallBack(const Ptr<GetPlayerTitle_Response>& response) override;
};

class SetPlayerTitle_Response : public Command_Response_Results {
 public:
  void Describe(Fields& fields) override;
  Ptr<Zal::PlayerStatus> PlayerStatus;
};
class SetPlayerTitle_Request : public SfcRequestFor<SetPlayerTitle_Response> {
 public:
  void Describe(Fields& fields) override;
  int32_t Title = 0;
};
class SetPlayerTitle_Dispatcher : public NetworkCommand<SetPlayerTitle_Request> {
 public:
  static constexpr const char* PLAYER_TITLE = "title";  // int32_t

  explicit SetPlayerTitle_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::SET_PLAYER_TITLE) {}

 protected:
  void Fill(SetPlayerTitle_Request& request) override;
  void CommandCallBack(const Ptr<SetPlayerTitle_Response>& response) override;
};

// Tells the server that the player has linked a social account, which rewards him with a mail.
class FacebookConnect_Response : public Command_Response_Results {};
class FacebookConnect_Request : public CriticalRequest<FacebookConnect_Response> {};
class FacebookConnect_Dispatcher : public NetworkCommand<FacebookConnect_Request> {
 public:
  explicit FacebookConnect_Dispatcher(const CommandServices& services)
      : NetworkCommand(services, CommandIds::FACEBOOK_CONNECT, {.Repeated = RepeatedAnswers::Handle}) {}

 protected:
  void CommandCallBack(const Ptr<FacebookConnect_Response>& response) override;
};

}  // namespace Zal
