#include "social/alliance/screens/popup_guild_member.h"

#include <algorithm>

#include "core/util/localize.h"
#include "events/chat_events.h"
#include "events/friend_events.h"
#include "social/alliance/guild_role_text.h"
#include "social/chat/chat_controller.h"
#include "social/chat/mute.h"
#include "social/friends/befriend.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using EventDelegate::GuildInformationChanged;

namespace {

constexpr Key<int64_t> ACCOUNT = "AccountId";
constexpr Key<std::string> NAME = "Name", ROLE = "Role";

}  // namespace

// --- The rules

namespace {

bool MayChange(const GuildRole& own, const GuildRole& other) {
  return own.Has(GuildPermission::PromoteDemoteOtherGuildMembers) && other.HierarchyOrder > 1;
}

// The next one above, or below; none beyond the last.
const GuildRole* Next(const GuildRole& role, int step) {
  const auto& roles = GuildProvider::Instance().Roles();
  const auto place =
      std::ranges::find(roles, role.GuildRoleId, &GuildRole::GuildRoleId) - roles.begin() + step;
  return place >= 0 && place < std::ssize(roles) ? &roles[size_t(place)] : nullptr;
}

}  // namespace

const GuildRole* GuildRoleRules::Promoted(const GuildRole& own, const GuildRole& other) {
  const GuildRole* const next =
      MayChange(own, other) && own.HierarchyOrder < other.HierarchyOrder ? Next(other, -1) : nullptr;
  return next && next->HierarchyOrder > 1 ? next : nullptr;
}

const GuildRole* GuildRoleRules::Demoted(const GuildRole& own, const GuildRole& other) {
  return MayChange(own, other) && own.HierarchyOrder <= other.HierarchyOrder ? Next(other, 1) : nullptr;
}

// Those of the two highest ranks may remove their equals, too.
bool GuildRoleRules::MayKick(const GuildRole& own, const GuildRole& other) {
  constexpr int32_t HIGH = 2;
  if (!own.Has(GuildPermission::RemovePlayerFromGuild) || other.HierarchyOrder == 1) return false;
  return own.HierarchyOrder <= HIGH ? other.HierarchyOrder >= own.HierarchyOrder
                                    : other.HierarchyOrder > own.HierarchyOrder;
}

// --- The popup

void PopupGuildMember::Open(const Member& member) {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(ACCOUNT, member.Account);
  parameters->addParam(NAME, member.Name);
  parameters->addParam(ROLE, member.Role);
  EventDelegate::OnOpenTooltipActions(member.Account, EventDelegate::TooltipContext::Guild);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupGuildMember::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_role", _role);
  fields("_profileButton", _profileButton);
  fields("_friendButton", _friendButton);
  fields("_muteButton", _muteButton);
  fields("_promoteButton", _promoteButton);
  fields("_demoteButton", _demoteButton);
  fields("_leaderButton", _leaderButton);
  fields("_removeButton", _removeButton);
  fields("_closeButton", _closeButton);
}

void PopupGuildMember::SetPopupParameters(const Parameters& parameters) {
  _member = {parameters.getParam(ACCOUNT), parameters.getParam(NAME), parameters.getParam(ROLE)};
  _title->SetText(_member.Name);
  CloseOnClick(_closeButton);
  SetLabel(*_profileButton, Localize("IDS_PLAYER_VIEW_PROFILE"));
  CloseOnClick(_profileButton, [account = _member.Account] { OpenProfile(account, ProfileContext::Guild); });
  for (const auto& button : {_profileButton, _friendButton, _muteButton})
    _listeners.Add(button->Clicked, &EventDelegate::OnCloseTooltipActions);
  _listeners.Add(_friendButton->Clicked, [this] { Start(AddFriend()); });
  _listeners.Add(_muteButton->Clicked, [this] { MuteOrUnmute(_member.Account, _member.Name); });
  _listeners.Add(EventDelegate::MutePlayer, [this](int64_t) { ShowMuteButton(); });
  _listeners.Add(EventDelegate::UnMutePlayer, [this](int64_t) { ShowMuteButton(); });
  _listeners.Add(GuildInformationChanged, this, &PopupGuildMember::ShowActions);
  ShowActions();
}

void PopupGuildMember::OnDisabled() { EventDelegate::FireCloseTooltipEvent(); }

void PopupGuildMember::ShowActions() {
  const GuildProvider& guild = GuildProvider::Instance();
  const GuildRole* const own = guild.HasGuild() ? guild.OwnRole() : nullptr;
  const GuildRole* const his = guild.RoleOfMember(_member.Account);
  const bool canRule = own && his;
  _role->SetText(his ? GuildRoleText(his) : _member.Role);
  const auto ask = [](const Ref<Button>& button, const std::string& title, const std::string& message,
                      Callback<> action) {
    button->Clicked.Clear();
    button->Clicked.Add(&EventDelegate::OnCloseTooltipActions);
    button->Clicked.Add(
        [=] { PopupConfirmation::Ask({.Title = title, .Message = message, .Confirm = action}); });
  };
  const auto offerRole = [&](const Ref<Button>& button, const GuildRole* role, const char* key) {
    button->Owner().SetActive(role != nullptr);
    if (!role) return;
    SetLabel(*button, Localize(key, {GuildRoleText(role)}));
    ask(button, Localize(key, {GuildRoleText(role)}),
        Localize("IDS_ALLIANCE_DESC_ROLE_" + std::to_string(role->HierarchyOrder)),
        {this, [this, id = role->GuildRoleId] { Start(ChangeRole(id)); }});
  };
  offerRole(_promoteButton, canRule ? GuildRoleRules::Promoted(*own, *his) : nullptr,
            "IDS_ALLIANCE_PROMOTE_TO");
  offerRole(_demoteButton, canRule ? GuildRoleRules::Demoted(*own, *his) : nullptr, "IDS_ALLIANCE_DEMOTE_TO");
  _leaderButton->Owner().SetActive(canRule && GuildRoleRules::MayHandOver(*own));
  SetLabel(*_leaderButton, Localize("IDS_ALLIANCE_HAND_OVER"));
  ask(_leaderButton, Localize("IDS_ALLIANCE_HAND_OVER"),
      Localize("IDS_ALLIANCE_HAND_OVER_DESC", {_member.Name}), {this, [this] { Start(HandOver()); }});
  _removeButton->Owner().SetActive(canRule && GuildRoleRules::MayKick(*own, *his));
  SetLabel(*_removeButton, Localize("IDS_KICK_POPUP_TITLE"));
  ask(_removeButton, Localize("IDS_KICK_POPUP_TITLE"), Localize("IDS_KICK_POPUP_DESC", {_member.Name}),
      {this, [this] { Start(Kick()); }});

  SetLabel(*_friendButton, Localize("IDS_ALLIANCE_ADD_FRIEND"));
  _friendButton->Owner().SetActive(FriendProvider::Instance().MayAsk(_member.Account));
  ShowMuteButton();
}

// Only members hear one another.
void PopupGuildMember::ShowMuteButton() {
  const bool canChat = ChatController::IsValid() && !ChatController::Instance().IsDisabled();
  const bool isHeard = canChat && GuildProvider::Instance().IsInGuild(_member.Account);
  _muteButton->Owner().SetActive(isHeard);
  if (!isHeard) return;
  const bool isMuted = ChatController::Instance().IsPlayerMuted(_member.Account);
  SetLabel(*_muteButton, Localize(isMuted ? "IDS_CHAT_UNMUTE" : "IDS_CHAT_MUTE"));
}

Engine::Routine PopupGuildMember::AddFriend() {
  const InputBlock wait("Friend being asked");
  co_await AskToBeFriends(_member.Account, FriendSource::Guild);
  ClosePopup();
}

Engine::Routine PopupGuildMember::ChangeRole(int64_t roleId) {
  using enum OrvexNet::ChangeGuildRoleFailure;
  const InputBlock wait("Role being changed");
  const auto answer = co_await GuildActions::ChangeRole(_member.Account, roleId);
  constexpr const char* ERRORS[] = {
      "IDS_ALLIANCE_ERROR_CHANGE_ROLE_UNAUTHORIZED", "IDS_ALLIANCE_ERROR_CHANGE_ROLE",
      "IDS_ALLIANCE_ERROR_CHANGE_ROLE_NOT_IN_GUILD", "IDS_ALLIANCE_ERROR_CHANGE_ROLE_TOO_HIGH",
      "IDS_ALLIANCE_ERROR_CHANGE_ROLE_TOO_HIGH"};
  if (!answer || answer->Failure)
    ToasterNotificationCenter::Instance().Post(answer ? ERRORS[size_t(*answer->Failure)]
                                                      : "IDS_ALLIANCE_ERROR_CHANGE_ROLE");
  ClosePopup();
}

Engine::Routine PopupGuildMember::HandOver() {
  const InputBlock wait("Leadership being handed over");
  const auto answer = co_await GuildActions::HandOver(_member.Account);
  constexpr const char* ERRORS[] = {"IDS_ALLIANCE_ERROR_CHANGE_ROLE_NOT_IN_GUILD",
                                    "IDS_ALLIANCE_ERROR_CHANGE_ROLE_UNAUTHORIZED",
                                    "IDS_ALLIANCE_ERROR_CHANGE_ROLE"};
  if (!answer || answer->Failure)
    ToasterNotificationCenter::Instance().Post(answer ? ERRORS[size_t(*answer->Failure)]
                                                      : "IDS_ALLIANCE_ERROR_CHANGE_ROLE");
  ClosePopup();
}

Engine::Routine PopupGuildMember::Kick() {
  const InputBlock wait("Member being removed");
  const auto answer = co_await GuildActions::Kick(_member.Account);
  if (!answer || answer->KickedAccountIds.empty())
    ToasterNotificationCenter::Instance().Post(answer && answer->Failure
                                                   ? "IDS_ERROR_KICK_MEMBER_NOT_GUILD_MASTER"
                                                   : "IDS_ERROR_KICK_MEMBER_SERVER_ERROR");
  ClosePopup();
}

}  // namespace Zal
