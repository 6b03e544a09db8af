// One alliance, be it the player's own or another: what it is called, who is in it, and what he can do about it.
#pragma once
#include "net/services/alliance_membership.h"
#include "social/alliance/screens/guild_member_list.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupGuildProfile : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildProfile";
  static void Open(int64_t guildId);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Engine::Routine Fetch();
  void ShowGuild();
  void ShowButtons();
  std::optional<OrvexNet::GuildInvitation> FindInvitation() const;
  Engine::Routine Join();
  void AskWhetherToLeave();
  Engine::Routine Leave();
  void OnStatusChanged(EventDelegate::GuildStatus status);
  bool IsOwn() const {
    return GuildProvider::Instance().HasGuild() && _id == GuildProvider::Instance().GuildId();
  }

  int64_t _id = 0;
  GuildProfile _guild;
  bool _wasOwn = false;
  Ref<Text> _title;
  Ref<GuildIcon> _icon;
  Ref<Text> _description, _facts;
  Ref<GuildMemberList> _members;
  Ref<Button> _joinButton, _inviteButton, _editButton, _leaveButton, _reportButton, _infoButton, _closeButton;
};

// Why the player couldn't come into an open one, or one that has invited him. Without an answer, the line is broken.
const char* JoinErrorKey(const Engine::Ptr<OrvexNet::QuitJoinGuildResponse>& answer);
const char* JoinErrorKey(const Engine::Ptr<OrvexNet::AcceptGuildInviteResponse>& answer);
// What has come of asking a closed one.
const char* JoinRequestKey(const Engine::Ptr<OrvexNet::JoinGuildResponse>& answer);

// Such as "12/50 members · Open to all · Canada".
std::string GuildFacts(int64_t memberCount, GuildType type, const std::string& country = "");

}  // namespace Zal
