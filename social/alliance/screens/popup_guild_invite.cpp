#include "social/alliance/screens/popup_guild_invite.h"

#include <algorithm>

#include "base/values/text.h"
#include "core/util/localize.h"
#include "engine/device/device.h"
#include "engine/device/shared_file.h"
#include "engine/interface/layout_group.h"
#include "events/notification_events.h"
#include "social/friendships/friend_provider.h"
#include "social/presence/presence_controller.h"
#include "social/typed_name.h"
#include "ui/shell/input_block.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/previews/player_badge.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* NOT_INVITED = "IDS_ALLIANCE_NO_ALLIANCE";

}  // namespace

// --- A friend

void GuildGuestRow::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  PersonRow::Describe(fields);
}

void GuildGuestRow::Show(int64_t account, const GamerInfo& info, const std::string& line, Action invite) {
  // Shown again, it would be gone for a moment.
  if (std::exchange(_account, account) != account) ShowPlayerBadge(*_picture, info.IconId, account);
  ShowLines(GamerIdProvider::GetPseudoFromGamerId(info.GamerId), line);
  const std::string label = invite ? Localize("IDS_ALLIANCE_INVITE") : "";
  ShowButtons(label, std::move(invite), "", nullptr);
}

// --- All ways

void PopupGuildInvite::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_nameInput", _nameInput);
  fields("_message", _message);
  fields("_inviteButton", _inviteButton);
  fields("_shareButton", _shareButton);
  fields("_friends", _friends);
  fields("_closeButton", _closeButton);
}

void PopupGuildInvite::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_friends, {780, GuildGuestRow::HEIGHT}, {}, 1,
                                 Engine::TextAlignment::Centre);
}

void PopupGuildInvite::OnEnabled() {
  Popup::OnEnabled();
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_ALLIANCE_INVITE_TITLE"));
  _nameInput->SetTextSilently("");
  _nameInput->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_FRIENDS_NAME_HINT"));
  SetLabel(*_inviteButton, Localize("IDS_ALLIANCE_INVITE"));
  SetLabel(*_shareButton, Localize("IDS_ALLIANCE_COPY_LINK"));
  _listeners.Add(_nameInput->Changed, [this](const std::string&) { OnTyped(); });
  _listeners.Add(_inviteButton->Clicked, [this] { Start(InviteByName()); });
  _listeners.Add(_shareButton->Clicked, [this] { Start(ShareLink()); });
  _listeners.Add(EventDelegate::GuildInformationChanged, [this] {
    if (!GuildProvider::Instance().HasGuild()) ClosePopup();  // he was removed, or it has ended
  });
  _friends->SetActive(false);
  _answers.clear();
  OnTyped();
  Start(FetchFriends());
}

void PopupGuildInvite::OnTyped() {
  _inviteButton->SetInteractable(ReadGamerId(*_nameInput, *_message, "IDS_ALLIANCE_INVITE_DESC"));
}

// Those who are in no alliance yet.
Engine::Routine PopupGuildInvite::FetchFriends() {
  const ServerWait wait;
  std::vector<int64_t> friends =
      FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed);
  const GuildShortProfiles taken = co_await GuildProvider::GetShortProfiles(friends);
  std::erase_if(friends, [&taken](int64_t account) { return taken.contains(account); });
  const GamerInfos infos = co_await GamerIdProvider::Instance().GetGamerIds(friends);
  _guests.assign(infos.begin(), infos.end());
  std::ranges::sort(_guests, {}, [](const auto& guest) {
    const PresenceStatus presence = PresenceController::Instance().GetStatus(guest.first);
    return std::pair(presence == PresenceStatus::Offline, Orvex::ToLower(guest.second.GamerId));
  });
  ShowFriends();
}

void PopupGuildInvite::ShowFriends() {
  _rows.Show(_guests, [this](GuildGuestRow& row, const auto& guest) {
    const int64_t account = guest.first;
    const auto answer = _answers.find(account);
    if (answer != _answers.end()) return row.Show(account, guest.second, Localize(answer->second), nullptr);
    row.Show(account, guest.second, Localize(NOT_INVITED), [this, account] { Start(Invite(account)); });
  });
  _friends->SetActive(_rows.Count() > 0);
}

GuildInviteResult ResultOfGuildInvite(const Engine::Ptr<OrvexNet::GuildInviteResponse>& answer) {
  constexpr const char* ERRORS[] = {"IDS_GUILD_INVITE_OTHER_PLAYER_LIMIT_REACH",
                                    "IDS_GUILD_INVITE_SERVER_ERROR", "IDS_GUILD_INVITE_ALREADY_EXIST"};
  const bool isAnswered = answer && !answer->Invitations.empty();
  const auto failure =
      isAnswered ? answer->Invitations[0].Failure : OrvexNet::GuildInviteFailure::ServerSideError;
  return {.Text = failure ? ERRORS[size_t(*failure)] : "IDS_INVITE_SENT_TOAST",
          .MayTryAgain = failure == OrvexNet::GuildInviteFailure::ServerSideError};
}

// He can go on with the next one at once.
Engine::Routine PopupGuildInvite::Invite(int64_t account) {
  _answers[account] = NOT_INVITED;  // until it has been sent
  ShowFriends();
  const auto answer = co_await GuildActions::Invite(account);
  const GuildInviteResult result = ResultOfGuildInvite(answer);
  if (result.MayTryAgain) {
    _answers.erase(account);
    ToasterNotificationCenter::Instance().Post(result.Text);
  } else {
    _answers[account] = result.Text;
  }
  ShowFriends();
}

Engine::Routine PopupGuildInvite::InviteByName() {
  const InputBlock wait("Guest being invited by name");
  const auto answer = co_await GuildActions::Invite(_nameInput->GetText());
  constexpr const char* ERRORS[] = {"IDS_GUILD_INVITE_OTHER_PLAYER_LIMIT_REACH",
                                    "IDS_GUILD_INVITE_SERVER_ERROR", "IDS_GUILD_INVITE_ALREADY_EXIST",
                                    "IDS_FRIENDS_NOT_FOUND", "IDS_FRIENDS_NOT_FOUND"};
  const bool isInvited = answer && !answer->Failure;
  if (isInvited) {
    _nameInput->SetTextSilently("");
    _inviteButton->SetInteractable(false);
  }
  _message->SetText(Localize(isInvited ? "IDS_INVITE_SENT_TOAST"
                             : answer  ? ERRORS[size_t(*answer->Failure)]
                                       : "IDS_GUILD_INVITE_SERVER_ERROR"));
}

Engine::Routine PopupGuildInvite::ShareLink() {
  const InputBlock wait("Link being made");
  const auto answer = co_await GuildActions::MakeLink();
  EventDelegate::FireShortShareableLinkCreated(answer ? answer->DynamicLink : "");
  if (!answer || answer->Failure) co_return _message->SetText(Localize("IDS_GUILD_INVITE_SERVER_ERROR"));
  GetWorld().Get<Engine::SharedFile>() = {.Path = answer->DynamicLink,
                                          .Subject = Localize("IDS_SHARE_INVITE"),
                                          .Body = Localize("IDS_NATIVE_SHARE_GUILD_TOOLTIP")};
  GetWorld().Get<Engine::Device>().Requests.Share(answer->DynamicLink);
  _message->SetText(Localize("IDS_ALLIANCE_LINK_COPIED"));
}

}  // namespace Zal
