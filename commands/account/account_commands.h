// What the player is told of accounts, and the titles that players wear.
#pragma once
#include "commands/framework/messages.h"
#include "commands/player/account_details.h"
#include "commands/player/player_status.h"

namespace Zal {

// Describes accounts.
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

class PlayerTitleInfo {
 public:
  void Describe(Fields& fields);
  int64_t AccountId = 0;
  int32_t Title = 0;  // PlayerTitleData::TitleIndex
};

// Which titles players wear.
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

// A success raises EventDelegate::PlayerTitleChangedEvent.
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

// Tells the server that the player has linked a social account, which rewards him with a mail.
class FacebookConnect_Response : public Command_Response_Results {};
class FacebookConnect_Request : public CriticalRequest<FacebookConnect_Response> {};

}  // namespace Zal
