// What the player does with alliances. Each goes on once the server has answered and GuildProvider knows of it:
//
//   const auto answer = co_await GuildActions::Kick(account);
//   if (!answer) …               // the line is broken
//   if (answer->Failure) …       // refused, for this reason
#pragma once
#include "net/services/alliance_founding.h"
#include "net/services/alliance_membership.h"
#include "social/alliance/guild_provider.h"

namespace Zal {

struct GuildActions {
  template <class Response>
  using Answer = Engine::Task<Engine::Ptr<Response>>;

  // --- Founding one, and changing the own one

  struct Settings {
    std::string Alias, Description;
    int64_t IconId = 0;
    std::string Country;  // three letters, or none
    GuildType Type = GuildType::Open;
  };
  using Changes = Engine::Ptr<OrvexNet::GetGuildChangeStateResponse>;  // none when nobody has told
  struct Founding {
    Engine::Ptr<OrvexNet::CreateGuildResponse> Answer;
    Changes State;
  };
  struct Edit {
    Engine::Ptr<OrvexNet::EditGuildResponse> Answer;
    Changes State;
  };
  // These wait some seconds for what is said to the texts.
  static Engine::Task<Founding> Found(Settings settings);
  static Engine::Task<Edit> Change(Settings settings);
  static Answer<OrvexNet::DeleteGuildResponse> Disband();
  static Answer<OrvexNet::ReportGuildResponse> Report(Engine::Ptr<OrvexNet::ReportGuildBody> what);

  // --- Coming and going

  // Into one that takes everybody.
  static Answer<OrvexNet::QuitJoinGuildResponse> Join(int64_t guildId);
  // That somebody there has let him in is told later; that nobody does, isn't.
  static Answer<OrvexNet::JoinGuildResponse> AskToJoin(int64_t guildId);
  static Answer<OrvexNet::JoinGuildByTokenResponse> JoinByLink(std::string token);
  static Answer<OrvexNet::AcceptGuildInviteResponse> AcceptInvitation(int64_t sender, int64_t guildId);
  static Answer<OrvexNet::DeclineGuildInviteResponse> RefuseInvitation(int64_t sender, int64_t guildId);
  static Answer<OrvexNet::QuitGuildResponse> Quit();

  // --- As a member

  static Answer<OrvexNet::AcceptJoinGuildResponse> AcceptJoinRequests(std::vector<int64_t> accounts);
  static Answer<OrvexNet::RefuseJoinGuildResponse> RefuseJoinRequests(std::vector<int64_t> accounts);
  // Those who are invited within two seconds go to the server together. The answer is only about this one.
  static Answer<OrvexNet::GuildInviteResponse> Invite(int64_t account);
  static Answer<OrvexNet::SendGuildInviteByGamerIdResponse> Invite(std::string gamerId);
  static Answer<OrvexNet::GuildJoinShareableLinkResponse> MakeLink();
  static Answer<OrvexNet::ChangeGuildRoleResponse> ChangeRole(int64_t account, int64_t roleId);
  static Answer<OrvexNet::TransferGuildMastershipResponse> HandOver(int64_t account);
  static Answer<OrvexNet::RemoveGuildMemberResponse> Kick(int64_t account);
};

}  // namespace Zal
