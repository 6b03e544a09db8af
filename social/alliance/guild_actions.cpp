#include "social/alliance/guild_actions.h"

#include <algorithm>

#include "commands/alliance/score_messages.h"
#include "commands/framework/ask.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "engine/scene/world.h"
#include "events/alliance_request_events.h"
#include "net/webservices/sure_outcome.h"
#include "session/login/login_manager.h"
#include "session/time/network_timer.h"
#include "social/alliance/guild_tracking.h"
#include "ui/shell/server_wait.h"
#include "ui/widgets/toaster.h"

namespace Zal {

using Engine::New;
using Engine::Ptr;
using Engine::Task;
using EventDelegate::GuildStatus;
using namespace OrvexNet;

namespace {

// Analytics hear of what has succeeded.
struct Tracked {
  std::string Action;
  GuildActionDetails Details = {};
};

const GuildProvider& Own() { return GuildProvider::Instance(); }

// How the alliance stands when something is done, as GuildProvider then knows it. None where that doesn't show.
using IsDone = std::function<bool()>;
IsDone IsIn(int64_t guildId) {
  return [guildId] { return Own().GuildId() == guildId; };
}
bool IsInNone() { return !Own().HasGuild(); }
bool IsLeader() { return Own().IsGuildMaster(); }

Task<std::optional<bool>> Look(IsDone isDone, std::optional<GuildStatus> reason) {
  if (!isDone || !GuildProvider::IsValid()) co_return std::nullopt;
  const bool isTold = co_await GuildProvider::Look(reason);
  co_return isTold ? std::optional(isDone()) : std::nullopt;
}
LookWhetherDone Until(IsDone isDone, std::optional<GuildStatus> reason = {}) {
  return [isDone, reason] { return Look(isDone, reason); };
}

// What was done without an answer has one that refuses nothing. None when nobody knows whether it was done.
template <class Request, class Response = typename decltype(Request().Response())::Type>
Ptr<Response> AnswerOf(const Ptr<Request>& request, SureOutcome outcome) {
  if (outcome == SureOutcome::Unknown) return nullptr;
  const bool isSilent = outcome == SureOutcome::Done && !request->Continue();
  return isSilent ? New<Response>() : request->Response();
}

// What can't be done any more shows that the player knows too little: he is told anew in any case.
template <class Request, class Response = typename decltype(Request().Response())::Type>
Task<Ptr<Response>> Send(Ptr<Request> request, Tracked tracked, IsDone isDone = {},
                         std::optional<GuildStatus> reason = {}) {
  const ServerWait wait;
  const SureOutcome outcome = co_await SendForSure(request, Until(std::move(isDone), reason));
  const Ptr<Response> answer = AnswerOf(request, outcome);
  if (!answer || !GuildProvider::IsValid()) co_return answer;
  if (outcome == SureOutcome::Done) TrackGuildAction(tracked.Action, tracked.Details);
  co_await GuildProvider::Refresh(reason);
  co_return answer;
}

// What the player needn't ask the server.
template <class Response>
Ptr<Response> Refused(auto failure) {
  const auto answer = New<Response>();
  answer->Failure = failure;
  return answer;
}

GuildActionDetails AboutInvitation(int64_t sender, int64_t guildId) {
  GuildActionDetails details{.Account = sender, .GuildId = guildId};
  for (const GuildInvitation& invitation : GuildProvider::Instance().Invitations())
    if (invitation.GuildId == guildId && invitation.AccountIdSender == sender)
      details.Since = invitation.CreationDate;
  return details;
}

GuildActionDetails AboutRequests(const std::vector<int64_t>& accounts) {
  GuildActionDetails details;
  for (const JoinRequest& asked : GuildProvider::Instance().JoinRequests())
    if (!accounts.empty() && asked.AccountIdSender == accounts.front()) details.Account = accounts.front();
  return details;
}

// Such as "promote_member_to_veteran".
std::string NameOfChange(const GuildRole& last, const GuildRole& next) {
  const char* const action = next.HierarchyOrder < last.HierarchyOrder ? "promote_" : "demote_";
  return action + Orvex::ToLower(last.RoleName) + "_to_" + Orvex::ToLower(next.RoleName);
}
std::string NameOfChange(int64_t account, int64_t roleId) {
  const GuildRole* const last = GuildProvider::Instance().RoleOfMember(account);
  const GuildRole* const next = GuildProvider::Instance().FindRole(roleId);
  return last && next ? NameOfChange(*last, *next) : "promote_member";
}

Ptr<InvitationBody> MakeInvitation(int64_t sender, int64_t guildId) {
  const auto body = New<InvitationBody>();
  body->AccountIdSender = sender;
  body->GuildId = guildId;
  return body;
}

std::optional<std::string> OrNone(const std::string& text) {
  return text.empty() ? std::nullopt : std::optional(text);
}

// The game server keeps how strong an alliance's members are.
void TellScores(std::vector<int64_t> accounts) {
  JoinGuild_Request joined;
  joined.AccountIds = std::move(accounts);
  Ask(joined).Forget();
}
void TellOwnScore() { TellScores({RunningGame::Current().AccountId()}); }

Task<GuildActions::Changes> WaitForDecision() {
  constexpr int32_t TRIES = 3;
  constexpr double SECONDS_BETWEEN = 2;
  GuildActions::Changes last;
  for (int32_t i = 0; i < TRIES; i++) {
    co_await Engine::Delay(SECONDS_BETWEEN);
    const auto request = New<GetGuildChangeState>();
    co_await request->Send(WithoutLine::Waits);
    if (!request->HasPayloadData()) break;
    last = request->Response();
    using State = GetGuildChangeStateResponse::State;
    if (last->Alias != State::PendingValidation && last->Description != State::PendingValidation) break;
  }
  co_return last;
}

// The game server forgets how strong he is, once he isn't there any more.
void ForgetScore(int64_t account) {
  RemoveGuildMemberScore_Request score;
  score.AccountId = account;
  score.IsBan = account != RunningGame::Current().AccountId();
  Ask(score).Forget();
}

// An open alliance asks nobody to wait: the newest come in until it is full.
Task<> LetIn(std::vector<JoinRequest> asking) {
  if (asking.empty() || !GuildProvider::IsValid()) co_return;
  std::ranges::sort(asking, std::greater(), &JoinRequest::CreationDate);
  std::vector<int64_t> waiting;
  for (const JoinRequest& one : asking) waiting.push_back(one.AccountIdSender);
  co_await GuildActions::AcceptJoinRequests(waiting);
}

bool HasTexts(const GuildActions::Settings& settings) {
  const GuildProfile& its = Own().Profile();
  return its && its->GuildAlias == settings.Alias && its->GuildDescription == settings.Description &&
         its->GuildIconId == settings.IconId && its->LocationCode == settings.Country;
}

// Whether everybody may come in is another question to the server than all else.
Task<Ptr<EditGuildResponse>> ChangeType(int64_t id, GuildType type) {
  const auto request = New<EditGuildSettingRequest>();
  request->Body->GuildId = id;
  request->Body->Type = type;
  const IsDone isSo = [type] { return Own().Profile() && Own().Profile()->Type == type; };
  const SureOutcome outcome = co_await SendForSure(request, Until(isSo));
  if (outcome == SureOutcome::Unknown) co_return nullptr;
  const auto answer = New<EditGuildResponse>();
  if (outcome == SureOutcome::Refused) answer->Failure = EditGuildFailure::IsNotAuthorized;
  co_return answer;
}

}  // namespace

// --- Founding one, and changing the own one

Task<GuildActions::Founding> GuildActions::Found(Settings settings) {
  const ServerWait wait;
  const auto request = New<CreateGuildRequest>();
  request->Body->GuildAlias = settings.Alias;
  request->Body->GuildDescription = settings.Description;
  request->Body->GuildIconId = settings.IconId;
  request->Body->LocationCode = OrNone(settings.Country);
  request->Body->Type = settings.Type;
  const SureOutcome outcome = co_await SendForSure(request, Until(&IsLeader, GuildStatus::Created));
  Founding founding = {AnswerOf(request, outcome), nullptr};
  if (!founding.Answer || founding.Answer->Failure) {
    EventDelegate::OnGuildCreation(request, nullptr);
    co_return founding;
  }
  // It is there, whatever becomes of the texts and of the line.
  co_await GuildProvider::Refresh(GuildStatus::Created);
  founding.State = co_await WaitForDecision();
  EventDelegate::OnGuildCreation(request, founding.State);
  if (!GuildProvider::IsValid()) co_return founding;
  TrackGuildAction("create_guild", {.GuildId = Own().GuildId()});
  TellOwnScore();
  CheckGuildSortingValues_Request check;
  check.GuildCreationDate = NetworkTimer::GetServerTime();
  Ask(check).Forget();
  co_await GuildProvider::Refresh();
  co_return founding;
}

Task<GuildActions::Edit> GuildActions::Change(Settings settings) {
  const ServerWait wait;
  const GuildProvider& guild = GuildProvider::Instance();
  const int64_t id = guild.GuildId();
  const bool isRenamed = guild.Alias() != settings.Alias;
  const bool isDescribed = !guild.Profile() || guild.Profile()->GuildDescription != settings.Description;
  const bool isOther = guild.Profile() && guild.Profile()->Type != settings.Type;
  const bool isElsewhere = guild.Profile() && guild.Profile()->LocationCode != settings.Country;
  const bool hasOtherIcon = guild.IconId() != settings.IconId;
  std::vector<JoinRequest> asking = guild.JoinRequests();
  const auto request = New<EditGuildRequest>();
  request->Body->GuildId = id;
  request->Body->GuildAlias = settings.Alias;
  request->Body->GuildDescription = settings.Description;
  request->Body->GuildIconId = settings.IconId;
  request->Body->LocationCode = OrNone(settings.Country);
  const SureOutcome outcome = co_await SendForSure(request, Until([settings] { return HasTexts(settings); }));
  Edit edit = {AnswerOf(request, outcome), nullptr};
  if (edit.Answer && !edit.Answer->Failure && isOther) {
    edit.Answer = co_await ChangeType(id, settings.Type);
  }
  if (!edit.Answer || edit.Answer->Failure) {
    EventDelegate::OnGuildEdit(request, nullptr);
    co_return edit;
  }
  for (const auto& [isChanged, action] :
       {std::pair(isRenamed, "change_guild_name"), std::pair(isDescribed, "change_guild_description"),
        std::pair(isElsewhere, "change_guild_location"), std::pair(hasOtherIcon, "change_guild_icon"),
        std::pair(isOther, "change_guild_type")})
    if (isChanged) TrackGuildAction(action, {.GuildId = id});

  if (isOther && settings.Type == GuildType::Open) co_await LetIn(std::move(asking));
  if (isRenamed || isDescribed) {
    co_await GuildProvider::Refresh();
    edit.State = co_await WaitForDecision();
  }
  if (!GuildProvider::IsValid()) co_return edit;
  co_await GuildProvider::Refresh();
  EventDelegate::OnGuildEdit(request, edit.State);
  EventDelegate::OnGuildStatusChanged(GuildStatus::Edited);
  co_return edit;
}

GuildActions::Answer<DeleteGuildResponse> GuildActions::Disband() {
  const auto request = New<DeleteGuildRequest>();
  request->Body->GuildId = GuildProvider::Instance().GuildId();
  return Send(request, {"disband_guild"}, &IsInNone, GuildStatus::Deleted);
}

GuildActions::Answer<ReportGuildResponse> GuildActions::Report(Ptr<ReportGuildBody> what) {
  const auto request = New<ReportGuildRequest>();
  const int64_t id = what->OffenderGuildId;
  request->Body = std::move(what);
  return Send(request, {"report_guild", {.GuildId = id}});
}

// --- Coming and going

GuildActions::Answer<QuitJoinGuildResponse> GuildActions::Join(int64_t guildId) {
  if (!GuildProvider::Instance().CountTryToJoin())
    co_return Refused<QuitJoinGuildResponse>(QuitJoinGuildFailure::JoinLimit);
  const auto request = New<QuitJoinGuildRequest>();
  request->Body->GuildId = guildId;
  const auto answer = co_await Send(request, {"request_join_guild", {.GuildId = guildId}}, IsIn(guildId));
  if (answer && !answer->Failure) TellOwnScore();
  co_return answer;
}

GuildActions::Answer<JoinGuildResponse> GuildActions::AskToJoin(int64_t guildId) {
  if (!GuildProvider::Instance().CountTryToJoin())
    co_return Refused<JoinGuildResponse>(JoinGuildFailure::TooManyPendingRequests);
  const auto request = New<JoinGuildRequest>();
  request->Body->GuildId = guildId;
  const IsDone hasAsked = [guildId] {
    return IsIn(guildId)() || Engine::Contains(Own().SentRequests(), guildId, &RequestSent::GuildId);
  };
  const auto answer = co_await Send(request, {"request_join_guild", {.GuildId = guildId}}, hasAsked);
  co_return answer;
}

GuildActions::Answer<JoinGuildByTokenResponse> GuildActions::JoinByLink(std::string token) {
  const auto request = New<JoinGuildByToken>();
  request->Body->Token = std::move(token);
  // Into which one it leads, only the server knows. Who has asked there may do so again.
  const IsDone hasCome = [wasInNone = IsInNone()] { return wasInNone && Own().HasGuild(); };
  return Send(request, {"request_join_guild", {.Context = "Sharing Link"}}, hasCome);
}

GuildActions::Answer<AcceptGuildInviteResponse> GuildActions::AcceptInvitation(int64_t sender,
                                                                               int64_t guildId) {
  const auto request = New<AcceptGuildInviteRequest>();
  request->Body = MakeInvitation(sender, guildId);
  const auto answer =
      co_await Send(request, {"accept_guild_invite", AboutInvitation(sender, guildId)}, IsIn(guildId));
  if (answer && !answer->Failure) TellOwnScore();
  co_return answer;
}

GuildActions::Answer<DeclineGuildInviteResponse> GuildActions::RefuseInvitation(int64_t sender,
                                                                                int64_t guildId) {
  const auto request = New<DeclineGuildInviteRequest>();
  request->Body = MakeInvitation(sender, guildId);
  const IsDone isGone = [guildId] {
    return !Engine::Contains(Own().Invitations(), guildId, &GuildInvitation::GuildId);
  };
  return Send(request, {"refuse_guild_invite", AboutInvitation(sender, guildId)}, isGone);
}

GuildActions::Answer<QuitGuildResponse> GuildActions::Quit() {
  const auto answer = co_await Send(New<QuitGuildRequest>(), {"quit_guild"}, &IsInNone);
  if (answer && !answer->Failure) ForgetScore(RunningGame::Current().AccountId());
  co_return answer;
}

// --- As a member

GuildActions::Answer<AcceptJoinGuildResponse> GuildActions::AcceptJoinRequests(
    std::vector<int64_t> accounts) {
  const auto request = New<AcceptJoinGuildRequest>();
  request->Body->AccountIdSenders = std::move(accounts);
  const IsDone areIn = [accounts = request->Body->AccountIdSenders] {
    return std::ranges::all_of(accounts, [](int64_t account) { return Own().IsInGuild(account); });
  };
  const auto answer =
      co_await Send(request, {"accept_join_request", AboutRequests(request->Body->AccountIdSenders)}, areIn);
  if (answer && !request->Continue())
    for (const int64_t account : request->Body->AccountIdSenders) answer->Requests.push_back({{}, account});
  std::vector<int64_t> accepted, tooLate;
  if (answer)
    for (const auto& one : answer->Requests) {
      if (!one.Failure) accepted.push_back(one.AccountId);
      if (one.Failure == AcceptJoinFailure::GuildFull || one.Failure == AcceptJoinFailure::AlreadyInGuild)
        tooLate.push_back(one.AccountId);
    }
  if (!accepted.empty()) TellScores(std::move(accepted));
  if (!tooLate.empty()) RefuseJoinRequests(std::move(tooLate)).Forget();
  co_return answer;
}

GuildActions::Answer<RefuseJoinGuildResponse> GuildActions::RefuseJoinRequests(
    std::vector<int64_t> accounts) {
  const auto request = New<RefuseJoinGuildRequest>();
  request->Body->AccountIdSenders = std::move(accounts);
  const IsDone areGone = [accounts = request->Body->AccountIdSenders] {
    return std::ranges::none_of(Own().JoinRequests(), [&accounts](const JoinRequest& asking) {
      return Engine::Contains(accounts, asking.AccountIdSender);
    });
  };
  return Send(request, {"refuse_join_request", AboutRequests(request->Body->AccountIdSenders)}, areGone);
}

namespace {

struct Guests {
  std::vector<int64_t> Accounts;
  Engine::TaskSource<Ptr<GuildInviteResponse>> Answer;
};
struct GuestsToCome {
  Ptr<Guests> Next;
};

Task<> InviteTogether(Ptr<Guests> guests) {
  constexpr double SECONDS = 2;
  co_await Engine::Delay(SECONDS);
  // Who has looked at another window meanwhile gets his line back a moment later.
  while (LoginManager::IsValid() && !LoginManager::Instance().IsConnected()) co_await Engine::Delay(SECONDS);
  // Whoever is invited from now on goes with the next ones.
  Ptr<Guests>& next = Engine::World::Current().Get<GuestsToCome>().Next;
  if (next == guests) next = nullptr;
  const auto request = New<SendGuildInviteRequest>();
  request->Body->AccountIds = guests->Accounts;
  const GuildActionDetails first{.Account = guests->Accounts.front(), .Context = "Friend List"};
  const Ptr<GuildInviteResponse> answer = co_await Send(request, {"invite_guild", first});
  for (size_t i = 1; answer && GuildProvider::IsValid() && i < guests->Accounts.size(); i++)
    TrackGuildAction("invite_guild", {.Account = guests->Accounts[i], .Context = "Friend List"});
  guests->Answer.SetResult(answer);
}

}  // namespace

GuildActions::Answer<GuildInviteResponse> GuildActions::Invite(int64_t account) {
  Ptr<Guests>& next = Engine::World::Current().Get<GuestsToCome>().Next;
  const bool isFirst = !next || next->Accounts.size() >= GuildInviteBody::MOST;
  if (isFirst) next = New<Guests>();
  const Ptr<Guests> guests = next;
  if (!Engine::Contains(guests->Accounts, account)) guests->Accounts.push_back(account);
  if (isFirst) InviteTogether(guests).Forget();
  const Ptr<GuildInviteResponse> all = co_await guests->Answer.GetTask();
  if (!all) co_return nullptr;
  const auto his = New<GuildInviteResponse>();
  std::ranges::copy_if(all->Invitations, std::back_inserter(his->Invitations),
                       [account](const GuildInviteEntry& entry) { return entry.AccountId == account; });
  co_return his;
}

GuildActions::Answer<SendGuildInviteByGamerIdResponse> GuildActions::Invite(std::string gamerId) {
  const auto request = New<SendGuildInviteByGamerId>();
  request->Body->GamerId = std::move(gamerId);
  return Send(request, {"invite_guild", {.Context = "Guild Search"}});
}

GuildActions::Answer<GuildJoinShareableLinkResponse> GuildActions::MakeLink() {
  return Send(New<GetGuildJoinShareableLink>(), {"invite_guild", {.Context = "Sharing Link"}});
}

GuildActions::Answer<ChangeGuildRoleResponse> GuildActions::ChangeRole(int64_t account, int64_t roleId) {
  const auto request = New<ChangeGuildRoleRequest>();
  request->Body->AccountId = account;
  request->Body->GuildRoleId = roleId;
  request->OnRateLimitedEvent.Add([](WebServiceRequest&, const RateLimitedEventArgs&) {
    ToasterNotificationCenter::Instance().PostLocalizedText(Localize("IDS_ALLIANCE_ERROR_RATE_LIMITED", {1}));
  });
  const IsDone hasRole = [account, roleId] {
    const GuildRole* const role = Own().RoleOfMember(account);
    return role && role->GuildRoleId == roleId;
  };
  return Send(request, {NameOfChange(account, roleId), {.Account = account}}, hasRole);
}

GuildActions::Answer<TransferGuildMastershipResponse> GuildActions::HandOver(int64_t account) {
  const auto request = New<TransferGuildMastershipRequest>();
  request->Body->AccountId = account;
  // The new leader rises, and the player becomes a member like others.
  const std::vector<GuildRole> roles = GuildProvider::Instance().Roles();
  const bool areKnown = roles.size() > 1;
  const IsDone leads = [account] {
    return Own().Profile() && Own().Profile()->GuildMasterAccountId == account;
  };
  const auto answer = co_await Send(
      request, {areKnown ? NameOfChange(roles[1], roles[0]) : "promote_member", {.Account = account}}, leads);
  if (answer && !answer->Failure && areKnown)
    TrackGuildAction(NameOfChange(roles.front(), roles.back()),
                     {.Account = RunningGame::Current().AccountId()});
  co_return answer;
}

GuildActions::Answer<RemoveGuildMemberResponse> GuildActions::Kick(int64_t account) {
  const auto request = New<RemoveGuildMemberRequest>();
  request->Body->AccountIds = {account};
  const auto answer = co_await Send(request, {"remove_member", {.Account = account}},
                                    [account] { return !Own().IsInGuild(account); });
  if (answer && !request->Continue() && !answer->Failure) answer->KickedAccountIds = {account};
  if (answer) std::ranges::for_each(answer->KickedAccountIds, &ForgetScore);
  co_return answer;
}

}  // namespace Zal
