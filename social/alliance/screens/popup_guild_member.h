// What the player can do about somebody in an alliance: ask him to be a friend, and in his own one, hear no more of him in the
// chat, give him another role or remove him.
#pragma once
#include "social/alliance/guild_actions.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupGuildMember : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupGuildMember";
  struct Member {
    int64_t Account = 0;
    std::string Name, Role;
  };
  static void Open(const Member& member);

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;
  void OnDisabled() override;

 private:
  void ShowActions();
  void ShowMuteButton();
  Engine::Routine AddFriend();
  Engine::Routine ChangeRole(int64_t roleId);
  Engine::Routine HandOver();
  Engine::Routine Kick();

  Member _member;
  Ref<Text> _title, _role;
  Ref<Button> _profileButton, _friendButton, _muteButton, _promoteButton, _demoteButton, _leaderButton,
      _removeButton, _closeButton;
};

// Which roles one member may give another, and whether he may send him away. The server has such rules, too.
struct GuildRoleRules {
  // None where there is none.
  static const GuildRole* Promoted(const GuildRole& own, const GuildRole& other);
  static const GuildRole* Demoted(const GuildRole& own, const GuildRole& other);
  static bool MayHandOver(const GuildRole& own) {
    return own.Has(GuildPermission::PromoteOtherMemberToLeader);
  }
  static bool MayKick(const GuildRole& own, const GuildRole& other);
};

}  // namespace Zal
