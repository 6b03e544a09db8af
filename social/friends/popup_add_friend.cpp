#include "social/friends/popup_add_friend.h"

#include "commands/account/account_commands.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/device/device.h"
#include "engine/scene/world.h"
#include "events/notification_events.h"
#include "session/services/facebook_connectivity_manager.h"
#include "social/friends/befriend.h"
#include "social/friendships/outside_network.h"
#include "social/gamer_id_provider.h"
#include "social/profiles/public_profiles.h"
#include "social/typed_name.h"
#include "ui/shell/input_block.h"

namespace Zal {

void PopupAddFriend::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_ownName", _ownName);
  fields("_nameInput", _nameInput);
  fields("_message", _message);
  fields("_addButton", _addButton);
  fields("_linkButton", _linkButton);
  fields("_importButton", _importButton);
  fields("_closeButton", _closeButton);
}

void PopupAddFriend::OnEnabled() {
  Popup::OnEnabled();
  _title->SetText(Localize("IDS_ADD_FRIEND"));
  _nameInput->SetTextSilently("");
  _nameInput->Placeholder->Owner().Get<Text>()->SetText(Localize("IDS_FRIENDS_NAME_HINT"));
  SetLabel(*_addButton, Localize("IDS_FRIENDS_SEND_REQUEST"));
  SetLabel(*_linkButton, Localize("IDS_FRIENDS_COPY_LINK"));
  SetLabel(*_importButton, Localize("IDS_FRIENDS_IMPORT"));
  _importButton->Owner().SetActive(!GetWorld().Get<OutsideNetwork>().FriendIds.empty() &&
                                   !RunningGame::Current().IsChild());
  CloseOnClick(_closeButton);
  _listeners.Add(_nameInput->Changed, [this](const std::string&) { OnTyped(); });
  _listeners.Add(_addButton->Clicked, [this] { Start(AskByName()); });
  _listeners.Add(_linkButton->Clicked, [this] { Start(CopyLink()); });
  _listeners.Add(_importButton->Clicked, [this] { Start(Import()); });
  _listeners.Add(GamerIdProvider::Instance().OwnChanged, this, &PopupAddFriend::ShowOwnName);
  ShowOwnName();
  OnTyped();
}

// Nobody finds him by the name that he has before he gets one of his own.
void PopupAddFriend::ShowOwnName() {
  const GamerIdProvider& names = GamerIdProvider::Instance();
  const std::string own = names.MyGamerInfo().GamerId;
  const bool isFound = names.MyNameState() == GamerIdProvider::NameState::Validated && !own.empty();
  _ownName->SetText(isFound ? Localize("IDS_FRIENDS_OWN_NAME", {own}) : "");
}

void PopupAddFriend::OnTyped() {
  _addButton->SetInteractable(ReadGamerId(*_nameInput, *_message, "IDS_FRIENDS_ADD_TIP"));
}

Engine::Routine PopupAddFriend::AskByName() {
  const InputBlock wait("Friend being asked by name");
  const std::string name = _nameInput->GetText();
  const PublicProfiles::ById friends = co_await PublicProfiles::GetPlayersAtOnce(
      FriendProvider::Instance().GetAccountIds(FriendProvider::FriendshipStatus::Confirmed));
  const bool isFriend = std::ranges::any_of(
      friends, [&name](const auto& known) { return Orvex::EqualsIgnoringCase(known.second.Name, name); });
  if (isFriend) co_return _message->SetText(Localize("IDS_GAMER_ID_ALREADY_FRIENDS"));
  TrackFriendAction(FriendAction::InviteFriend, 0, {.Source = FriendSource::PlayerName});
  const FriendProvider::AskedByName answer = co_await FriendProvider::SendFriendRequest(name);
  const char* const text = co_await TextOfAnswer(answer.Account, answer.Refusal);
  _message->SetText(Localize(text));
  if (answer.Refusal) co_return;
  _nameInput->SetTextSilently("");
  _addButton->SetInteractable(false);
}

Engine::Routine PopupAddFriend::CopyLink() {
  const InputBlock wait("Link being made");
  const std::string link = co_await FriendProvider::GetLink();
  EventDelegate::FireShortShareableLinkCreated(link);
  if (link.empty()) co_return _message->SetText(Localize("IDS_FRIEND_INVITE_SERVER_ERROR"));
  TrackFriendAction(FriendAction::InviteFriend, 0, {.Source = FriendSource::SharingLink});
  GetWorld().Get<Engine::Device>().Clipboard = link;
  _message->SetText(Localize("IDS_FRIENDS_LINK_COPIED"));
}

// Who isn't signed in there is asked to do it first, and whether the game may see his friends.
Engine::Routine PopupAddFriend::Import() {
  const FacebookConnectivityManager& outside = FacebookConnectivityManager::Instance();
  if (!outside.IsConnected()) {
    co_await FacebookConnectivityManager::Instance().AttemptConnection([](bool isHe) {
      if (isHe) Ask(FacebookConnect_Request()).Forget();
    });
  }
  if (!outside.IsConnected()) co_return _message->SetText(Localize("IDS_FRIENDS_NOT_SIGNED_IN"));
  const bool isAllowed = co_await FriendProvider::AskForPermission();
  if (!isAllowed) co_return _message->SetText(Localize("IDS_FRIENDS_PERMISSION_MISSING"));
  const InputBlock wait("Friends being brought");
  TrackFriendAction(FriendAction::InviteFriend, 0, {.Source = FriendSource::Facebook});
  const bool isDone = co_await FriendProvider::ImportFriends();
  _message->SetText(Localize(isDone ? "IDS_FRIENDS_IMPORTED" : "IDS_FRIEND_INVITE_SERVER_ERROR"));
}

}  // namespace Zal
