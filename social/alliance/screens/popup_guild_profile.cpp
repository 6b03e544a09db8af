#include "social/alliance/screens/popup_guild_profile.h"

#include <algorithm>

#include "core/country/country_code_manager.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/interface/layout_element.h"
#include "social/alliance/alliance_news.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/guild_name.h"
#include "social/alliance/guild_role_text.h"
#include "social/alliance/guild_tracking.h"
#include "social/alliance/screens/popup_create_guild.h"
#include "social/alliance/screens/popup_guild_invite.h"
#include "social/alliance/screens/popup_report_guild.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/generic/popup_info.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/input_block.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using EventDelegate::GuildStatus;

namespace {

constexpr Key<int64_t> GUILD_ID = "GuildId";

// Who may do what, the highest first. His own role is lit.
void ExplainRoles() {
  const GuildProvider& guild = GuildProvider::Instance();
  std::string text;
  for (const GuildRole& role : guild.Roles()) {
    const bool isOwn = guild.HasGuild() && guild.OwnRole() == &role;
    text += std::string(text.empty() ? "" : "\n\n") + "<color=" + (isOwn ? "#9BE85A" : "#F8D048") + "><b>" +
            GuildRoleText(&role) + "</b></color>\n" +
            Localize("IDS_ALLIANCE_DESC_ROLE_" + std::to_string(role.HierarchyOrder));
  }
  PopupInfo::Tell(Localize("IDS_ALLIANCE_ROLES"), text);
}

}  // namespace

std::string GuildFacts(int64_t memberCount, GuildType type, const std::string& country) {
  std::string facts = Localize("IDS_MEMBERS", {memberCount, GuildProvider::MAX_MEMBERS});
  facts +=
      " · " + Localize(type == GuildType::Open ? "IDS_ALLIANCE_OPEN_TO_ALL" : "IDS_ALLIANCE_REQUEST_TO_JOIN");
  const std::string name = CountryCodeManager::GetCountryNameWithCode(country);
  return name.empty() ? facts : facts + " · " + name;
}

const char* JoinErrorKey(const Engine::Ptr<OrvexNet::QuitJoinGuildResponse>& answer) {
  using enum OrvexNet::QuitJoinGuildFailure;
  const auto failure = answer ? answer->Failure : std::nullopt;
  return failure == GuildIsFull ? "IDS_ERROR_GUILD_FULL"
         : failure == Banned    ? "IDS_ERROR_JOIN_BANNED"
         : failure == JoinLimit ? "IDS_ERROR_JOIN_LIMIT"
                                : "IDS_ERROR_JOIN_GUILD_DEFAULT";
}

const char* JoinErrorKey(const Engine::Ptr<OrvexNet::AcceptGuildInviteResponse>& answer) {
  constexpr const char* ERRORS[] = {"IDS_GUILD_INVITE_IS_GUILDMASTER", "IDS_GUILD_INVITE_GUILD_NOT_FOUND",
                                    "IDS_GUILD_INVITE_NOT_FOUND",      "IDS_GUILD_INVITE_LIMIT_PER_DAY",
                                    "IDS_GUILD_INVITE_GUILD_FULL",     "IDS_GUILD_INVITE_SERVER_ERROR"};
  return answer && answer->Failure ? ERRORS[size_t(*answer->Failure)] : "IDS_GUILD_INVITE_SERVER_ERROR";
}

const char* JoinRequestKey(const Engine::Ptr<OrvexNet::JoinGuildResponse>& answer) {
  using enum OrvexNet::JoinGuildFailure;
  const auto failure = answer ? answer->Failure : std::nullopt;
  return !answer                             ? "IDS_ERROR_JOIN_GUILD_DEFAULT"
         : !failure                          ? "IDS_ALLIANCE_ASKED"
         : failure == RequestAlreadyExists   ? "IDS_ERROR_ALREADY_INVITED"
         : failure == TooManyPendingRequests ? "IDS_ERROR_JOIN_LIMIT"
         : failure == Banned                 ? "IDS_ERROR_JOIN_BANNED"
                                             : "IDS_ERROR_JOIN_GUILD_DEFAULT";
}

void PopupGuildProfile::Open(int64_t guildId) {
  auto parameters = Engine::New<Parameters>();
  parameters->addParam(GUILD_ID, guildId);
  TrackGuildAction("view_guild", {.GuildId = guildId});
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupGuildProfile::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_description", _description);
  fields("_facts", _facts);
  fields("_members", _members);
  fields("_joinButton", _joinButton);
  fields("_inviteButton", _inviteButton);
  fields("_editButton", _editButton);
  fields("_leaveButton", _leaveButton);
  fields("_reportButton", _reportButton);
  fields("_infoButton", _infoButton);
  fields("_closeButton", _closeButton);
}

void PopupGuildProfile::ArrangeTemplate() {
  const auto size = [](Engine::Component& part, float width, float height) {
    part.Owner().Add<Engine::LayoutElement>().Prefer({width, height});
  };
  size(*_icon, 180, 180);
  size(*_members, 900, 720);
}

void PopupGuildProfile::SetPopupParameters(const Parameters& parameters) {
  _id = parameters.getParam(GUILD_ID);
  CloseOnClick(_closeButton);
  _listeners.Add(_joinButton->Clicked, [this] { Start(Join()); });
  _listeners.Add(_leaveButton->Clicked, this, &PopupGuildProfile::AskWhetherToLeave);
  _listeners.Add(_inviteButton->Clicked, [] { PopupManager::Instance().Show(PopupGuildInvite::POPUP_ID); });
  _listeners.Add(_editButton->Clicked, [] { PopupCreateGuild::OpenToEdit(); });
  _listeners.Add(_reportButton->Clicked, [this] {
    if (_guild) PopupReportGuild::Open(*_guild);
  });
  _listeners.Add(_infoButton->Clicked, &ExplainRoles);
  _listeners.Add(EventDelegate::GuildStatusChanged, this, &PopupGuildProfile::OnStatusChanged);
  _listeners.Add(EventDelegate::GuildInformationChanged, [this] { Start(Fetch()); });
  _title->SetText(Localize("IDS_GUILD"));
  _description->SetText("");
  _facts->SetText("");
  ShowGuild();
  Start(Fetch());
}

Engine::Routine PopupGuildProfile::Fetch() {
  const bool isOwn = IsOwn();
  _wasOwn |= isOwn;  // until he is told that it isn't any more
  if (isOwn) {
    _guild = GuildProvider::Instance().Profile();
    AllianceNews::RemoveMemberBadges();
  } else {
    const ServerWait wait;
    const GuildProvider::SearchResult answer = co_await GuildProvider::Search(_id);
    _guild = answer.Found;
    if (!_guild) {
      // Lists may still name one that was disbanded.
      ToasterNotificationCenter::Instance().Post(answer.IsAnswered ? "IDS_GUILD_INVITE_GUILD_NOT_FOUND"
                                                                   : "IDS_GENERIC_FAIL_ERROR");
      co_return ClosePopup();
    }
  }
  ShowGuild();
  if (_guild) _members->Show(_guild);
}

void PopupGuildProfile::ShowGuild() {
  ShowButtons();
  if (!_guild) return;
  const GuildProvider& own = GuildProvider::Instance();
  const bool isPending =
      IsOwn() && own.IsGuildMaster() && own.AliasState() == OrvexNet::AliasInformation::Status::Pending;
  _title->SetText(GuildName(_guild->GuildAlias) + (isPending ? " <sprite=8>" : ""));
  _icon->Show(_guild->GuildIconId);
  _description->SetText(_guild->GuildDescription.empty() ? Localize("IDS_NO_DESCRIPTION")
                                                         : _guild->GuildDescription);
  _facts->SetText(GuildFacts(std::ssize(_guild->AccountIds()), _guild->Type, _guild->LocationCode));
}

void PopupGuildProfile::ShowButtons() {
  const GuildProvider& own = GuildProvider::Instance();
  const auto show = [](const Ref<Button>& button, bool isThere, const char* key) {
    button->Owner().SetActive(isThere);
    SetLabel(*button, Localize(key));
  };
  const bool isOpen = _guild && _guild->Type == GuildType::Open;
  const bool isInvited = _guild && FindInvitation();
  // Who only asks may wait until somebody has gone.
  const bool isFull = (isOpen || isInvited) && std::ssize(_guild->AccountIds()) >= GuildProvider::MAX_MEMBERS;
  const bool isPending = _guild && _guild->IsJoinRequestPending && !isInvited;
  show(_joinButton, _guild && !own.HasGuild(),
       isFull      ? "IDS_ALLIANCE_FULL"
       : isInvited ? "IDS_ACCEPT_INVITATION"
       : isOpen    ? "IDS_JOIN_THE_ALLIANCE"
       : isPending ? "IDS_PENDING_APPROVAL"
                   : "IDS_REQUEST_TO_JOIN");
  _joinButton->SetInteractable(!isFull && !isPending);
  show(_inviteButton, IsOwn() && own.CanInviteMembers(), "IDS_ALLIANCE_INVITE");
  show(_editButton, IsOwn() && own.HasPermission(GuildPermission::EditGuildSettings),
       "IDS_ALLIANCE_SETTINGS");
  show(_leaveButton, IsOwn(), "IDS_LEAVE_ALLIANCE");
  show(_reportButton, _guild && !IsOwn() && !RunningGame::Current().IsChild(), "IDS_REPORT");
}

std::optional<OrvexNet::GuildInvitation> PopupGuildProfile::FindInvitation() const {
  const auto& all = GuildProvider::Instance().Invitations();
  const auto found = std::ranges::find(all, _id, &OrvexNet::GuildInvitation::GuildId);
  return found == all.end() ? std::nullopt : std::optional(*found);
}

Engine::Routine PopupGuildProfile::Join() {
  const InputBlock wait("Alliance being joined");
  ToasterNotificationCenter& toaster = ToasterNotificationCenter::Instance();
  if (const auto invitation = FindInvitation()) {
    const auto answer = co_await GuildActions::AcceptInvitation(invitation->AccountIdSender, _id);
    if (!answer || answer->Failure) toaster.Post(JoinErrorKey(answer));
  } else if (_guild->Type == GuildType::Open) {
    const auto answer = co_await GuildActions::Join(_id);
    if (!answer || answer->Failure) co_return toaster.Post(JoinErrorKey(answer));
    _members->LeadToOwnRow();
  } else {
    const auto answer = co_await GuildActions::AskToJoin(_id);
    toaster.Post(JoinRequestKey(answer));
  }
}

// --- Going

void PopupGuildProfile::AskWhetherToLeave() {
  const GuildProvider& own = GuildProvider::Instance();
  const bool isAlone = own.AccountIds().size() <= 1;
  if (own.IsGuildMaster() && !isAlone)
    return ToasterNotificationCenter::Instance().Post("IDS_LEADER_LEAVE_ALLIANCE_DESC");
  PopupConfirmation::Ask(
      {.Title = "loc:IDS_LEAVE_ALLIANCE_TITLE",
       .Message = isAlone ? "loc:IDS_DISBAND_ALLIANCE_DESC_2" : "loc:IDS_MEMBER_LEAVE_ALLIANCE_GENERIC_DESC",
       .Confirm = {this, [this] { Start(Leave()); }}});
}

Engine::Routine PopupGuildProfile::Leave() {
  const InputBlock wait("Alliance being left");
  const auto asked = GuildActions::Quit();
  EventDelegate::OnLeaveGuildAsked();
  const auto answer = co_await asked;
  // Somebody may have made him the leader meanwhile.
  const bool isLeader = answer && answer->Failure == OrvexNet::QuitGuildFailure::IsNotAuthorized;
  if (!answer || isLeader)
    ToasterNotificationCenter::Instance().Post(isLeader ? "IDS_LEADER_LEAVE_ALLIANCE_DESC"
                                                        : "IDS_GENERIC_FAIL_ERROR");
}

void PopupGuildProfile::OnStatusChanged(GuildStatus status) {
  const bool isGone =
      status == GuildStatus::Quit || status == GuildStatus::KickedOut || status == GuildStatus::Deleted;
  if (isGone && _wasOwn) ClosePopup();
}

}  // namespace Zal
