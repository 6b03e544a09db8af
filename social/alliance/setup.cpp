#include "core/setup/setup.h"

#include "commands/alliance/score_messages.h"
#include "commands/framework/ask.h"
#include "commands/framework/command_results.h"
#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/alliance_request_events.h"
#include "events/championship_events.h"
#include "net/services/alliance_founding.h"
#include "net/services/alliance_membership.h"
#include "net/webservices/outcome_events.h"
#include "session/start_up/bootstrap_modules.h"
#include "session/start_up/player_modules.h"
#include "social/alliance/alliance_news.h"
#include "social/alliance/guild_provider.h"
#include "social/ask_until_told.h"

namespace Zal {

using namespace OrvexNet;

namespace {

// The game can begin without the player's alliance, which comes as soon as the server tells it.
class GuildBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit GuildBootstrapModule(UserBootstrap& owner) : BaseStateBootstrapModule(owner, "Guild") {}
  Modules GetDependencies() const override { return {typeid(SavesBootstrapModule)}; }

 private:
  void OnEnter() override {
    Fetch().Forget();
    Done();
  }
  static Engine::Task<> Fetch() {
    co_await AskUntilTold(&FetchMissing, &IsTold);
    if (!GuildProvider::IsValid() || !GuildProvider::Instance().Profile()) co_return;
    CheckGuildSortingValues_Request check;
    check.GuildCreationDate = GuildProvider::Instance().Profile()->CreationDate;
    Ask(check).Forget();
  }
  static Engine::Task<> FetchMissing() {
    if (!GuildProvider::IsValid() || GuildProvider::Instance().Roles().empty())
      co_await GuildProvider::FetchRoles();
    if (!GuildProvider::IsValid() || GuildProvider::Instance().IsKnown()) co_return;
    co_await GuildProvider::Refresh();
  }
  static bool IsTold() {
    if (!GuildProvider::IsValid()) return true;  // the game has ended
    return GuildProvider::Instance().IsKnown() && !GuildProvider::Instance().Roles().empty();
  }
};

void TakeOver(const GuildMemberScoreIsRemoved& removed) {
  if (removed.Result == CommandResults::OK)
    EventDelegate::FireGuildScoreRemovedFromGuildStorage(removed.IsBan);
}

// His role is known as it was until now.
void TellNewRole(const Engine::Ptr<ChangeGuildRoleRequest>& request) {
  if (!GuildProvider::IsValid()) return;
  const GuildProvider& guild = GuildProvider::Instance();
  const GuildRole* const last = guild.RoleOfMember(request->Body->AccountId);
  const GuildRole* const next = guild.FindRole(request->Body->GuildRoleId);
  const bool isDemotion = last && next && next->HierarchyOrder > last->HierarchyOrder;
  (isDemotion ? &EventDelegate::OnDemoteMember : &EventDelegate::OnPromoteMember)(request);
}

void RaiseWithOutcomes(Engine::World& world) {
  RaiseWithOutcome<GetGuildProfileRequest>(world, &EventDelegate::OnGuildProfile);
  RaiseWithOutcome<GetGuildShortProfileRequest>(world, &EventDelegate::OnGuildShortProfile);
  RaiseWithOutcome<GetGuildRolesRequest>(world, &EventDelegate::OnGetGuildRoles);
  RaiseWithOutcome<QuitJoinGuildRequest>(world, &EventDelegate::OnGuildJoin);
  RaiseWithOutcome<JoinGuildRequest>(world, &EventDelegate::OnGuildJoinRequest);
  RaiseWithOutcome<JoinGuildByToken>(world, &EventDelegate::OnGuildJoinRequestByToken);
  RaiseWithOutcome<AcceptGuildInviteRequest>(world, &EventDelegate::OnAcceptGuildInvite);
  RaiseWithOutcome<DeclineGuildInviteRequest>(world, &EventDelegate::OnRefuseGuildInvite);
  RaiseWithOutcome<QuitGuildRequest>(world, &EventDelegate::FireQuitGuild);
  RaiseWithOutcome<SendGuildInviteRequest>(world, &EventDelegate::OnSendGuildInvite);
  RaiseWithOutcome<SendGuildInviteByGamerId>(world, &EventDelegate::OnSendGuildInviteByGamerId);
  RaiseWithOutcome<GetGuildJoinShareableLink>(world, &EventDelegate::OnGuildJoinShareableLink);
  RaiseWithOutcome<AcceptJoinGuildRequest>(world, &EventDelegate::OnAcceptGuildJoinRequest);
  RaiseWithOutcome<RefuseJoinGuildRequest>(world, &EventDelegate::OnRefuseGuildJoinRequest);
  RaiseWithOutcome<RemoveGuildMemberRequest>(world, &EventDelegate::OnKickGuildMember);
  RaiseWithOutcome<ChangeGuildRoleRequest>(world, &TellNewRole);
  RaiseWithOutcome<TransferGuildMastershipRequest>(world, &EventDelegate::OnTransferLeadership);
  RaiseWithOutcome<DeleteGuildRequest>(world, &EventDelegate::OnDeleteGuild);
  RaiseWithOutcome<EditGuildSettingRequest>(world, &EventDelegate::OnEditGuildSetting);
  RaiseWithOutcome<ReportGuildRequest>(world, &EventDelegate::OnReportGuild);
}

}  // namespace

const Setup ALLIANCE([](Engine::World& world) {
  DefineManager<AllianceNews>(world);
  DefineStartUpModule<GuildBootstrapModule>(world);
  DefineCommand<JoinGuild_Request>(world);
  DefineCommand<RemoveGuildMemberScore_Request>(world);
  DefineCommand<CheckGuildSortingValues_Request>(world);
  DefinePush<GuildMemberScoreIsRemoved>(world, &TakeOver);
  RaiseWithOutcomes(world);
});

}  // namespace Zal
