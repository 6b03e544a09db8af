// Brings others into the player's alliance: by their names, from among his friends, or with a link to share.
#pragma once
#include <map>

#include "engine/interface/input_field.h"
#include "social/alliance/guild_actions.h"
#include "social/alliance/screens/guild_rows.h"
#include "social/gamer_id_provider.h"
#include "ui/popups/popup.h"
#include "ui/widgets/rows.h"

namespace Zal {

class GuildGuestRow : public PersonRow {
 public:
  void Describe(Engine::Fields& fields) override;
  // Without a way to invite him, he isn't invited again.
  void Show(int64_t account, const GamerInfo& info, const std::string& line, Action invite);

 private:
  Engine::RectTransform& Picture() override { return Engine::RectOf(*_picture); }
  Engine::Ref<PreviewImageLoader> _picture;
  int64_t _account = 0;
};

class PopupGuildInvite : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupInviteOptionsAlliance";

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void OnTyped();
  Engine::Routine FetchFriends();
  void ShowFriends();
  Engine::Routine Invite(int64_t account);
  Engine::Routine InviteByName();
  Engine::Routine ShareLink();

  Ref<Text> _title;
  Ref<Engine::InputField> _nameInput;
  Ref<Text> _message;
  Ref<Button> _inviteButton, _shareButton;
  Ref<Engine::SceneObject> _friends;
  Rows<GuildGuestRow> _rows{_friends};
  std::vector<std::pair<int64_t, GamerInfo>> _guests;
  std::map<int64_t, const char*> _answers;  // what their rows say of the invitations that they got here
  Ref<Button> _closeButton;
};

// What to tell who has invited somebody into his alliance. Without an answer, the line is broken.
struct GuildInviteResult {
  const char* Text;
  bool MayTryAgain;
};
GuildInviteResult ResultOfGuildInvite(const Engine::Ptr<OrvexNet::GuildInviteResponse>& answer);

}  // namespace Zal
