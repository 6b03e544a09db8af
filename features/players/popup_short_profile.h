// Another player: who he is, with whom he fights, and what the player can do about him. OpenProfile (social/profiles) opens it;
// the player's own has nothing to be done.
#pragma once
#include "commands/social/gamer_info.h"
#include "commands/social/profile_messages.h"
#include "features/players/player_cards.h"
#include "net/services/alliance_info.h"
#include "social/alliance/guild_icon.h"
#include "social/profiles/open_profile.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PopupShortProfile : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = SHORT_PROFILE_POPUP;

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnDisabled() override;
  void ShowName(const GamerInfo& gamer);
  Engine::Routine FetchName();
  Engine::Routine Fetch();
  void ShowProfile(const ShortProfileInfo& profile);
  Engine::Routine FetchGuild();
  Engine::Routine FetchTrophies();
  void ShowFacts();
  void ShowActions();

  void Fight();
  Engine::Routine AddFriend();
  void AskWhetherToPart();
  void Report();
  Engine::Routine Invite();

  int64_t _account = 0;
  GamerInfo _gamer;
  ProfileContext _context{};
  std::string _score;  // in the ranking where the player has seen him
  Ptr<ShortProfileInfo> _profile;
  std::optional<int64_t> _trophies;
  OrvexNet::GuildShortProfile _guild;

  Ref<Text> _title, _playerTitle;
  Ref<PreviewImageLoader> _picture;
  Ref<Text> _facts;
  Ref<GuildIcon> _guildIcon;
  Ref<Button> _guildButton;
  Ref<Engine::SceneObject> _team, _badges;
  Rows<TeamCard> _cards{_team};
  Rows<BadgeCell> _badgeCells{_badges};
  Ref<Button> _fightButton, _addButton, _inviteButton, _hearButton, _removeButton, _reportButton,
      _closeButton;
};

}  // namespace Zal
