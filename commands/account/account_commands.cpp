#include "commands/account/account_commands.h"

#include "commands/mail/mail_commands.h"
#include "events/command_events.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "session/player/player_save.h"

namespace Zal {

namespace {

const SfcCommand<GetAccountInfo_Request> GET_ACCOUNT_INFO(CommandIds::GET_ACCOUNT_DETAILS);
const SfcCommand<GetPlayerTitle_Request> GET_PLAYER_TITLE(CommandIds::GET_PLAYER_TITLE);
const SfcCommand<SetPlayerTitle_Request> SET_PLAYER_TITLE(CommandIds::SET_PLAYER_TITLE);
const SfcCommand<FacebookConnect_Request> FACEBOOK_CONNECT(CommandIds::FACEBOOK_CONNECT,
                                                           {.Critical = CriticalLevel::Low});

}  // namespace

void GetAccountInfo_Response::Describe(Fields& fields) {
  fields("acc", AccountDetails, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetAccountInfo_Request::Describe(Fields& fields) {
  fields("acc", AccountIds);
  SfcRequestFor::Describe(fields);
}

void GetAccountInfo_Dispatcher::Fill(GetAccountInfo_Request& request) {
  request.AccountIds = Arguments().getParam<std::vector<int64_t>>(ACCOUNT_LIST);
}

void GetAccountInfo_Dispatcher::CommandCallBack(const Ptr<GetAccountInfo_Response>& response) {
  EventDelegate::FireAccountInfoReceived(response ? response->AccountDetails
                                                  : std::vector<Ptr<AccountDetails>>());
}

void PlayerTitleInfo::Describe(Fields& fields) {
  fields("id", AccountId);
  fields("title", Title);
}

void GetPlayerTitle_Response::Describe(Fields& fields) {
  fields("titlel", Profiles, Optional{});
  Command_Response_Results::Describe(fields);
}

void GetPlayerTitle_Request::Describe(Fields& fields) {
  fields("acc", AccountIds);
  SfcRequestFor::Describe(fields);
}

void GetPlayerTitle_Dispatcher::Fill(GetPlayerTitle_Request& request) {
  request.AccountIds = Arguments().getParam<std::vector<int64_t>>(GetAccountInfo_Dispatcher::ACCOUNT_LIST);
}

void GetPlayerTitle_Dispatcher::CommandCallBack(const Ptr<GetPlayerTitle_Response>& response) {
  EventDelegate::OnPlayerTitleInfoRetrieved(response);
}

void SetPlayerTitle_Response::Describe(Fields& fields) {
  fields("playst", PlayerStatus, Optional{});
  Command_Response_Results::Describe(fields);
}

void SetPlayerTitle_Request::Describe(Fields& fields) {
  fields("title", Title);
  SfcRequestFor::Describe(fields);
}

void SetPlayerTitle_Dispatcher::Fill(SetPlayerTitle_Request& request) {
  request.Title = Arguments().getParam<int32_t>(PLAYER_TITLE);
}

void SetPlayerTitle_Dispatcher::CommandCallBack(const Ptr<SetPlayerTitle_Response>& response) {
  if (!response || !response->Ok || !response->PlayerStatus) return;
  PlayerSave::Instance().PlayerStatus = response->PlayerStatus;
  EventDelegate::FirePlayerTitleChangedEvent();
  EventDelegate::OnSetPlayerTitle(response);
}

void FacebookConnect_Dispatcher::CommandCallBack(const Ptr<FacebookConnect_Response>&) {
  GetMail_Dispatcher::Dispatch();
}

}  // namespace Zal
