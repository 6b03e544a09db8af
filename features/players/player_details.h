// What others see of the player, and what he can change of it: his picture, his name and his title. Below stand his alliance,
// his team and his latest badges.
#pragma once
#include "engine/interface/slider.h"
#include "features/players/player_cards.h"
#include "social/alliance/guild_icon.h"
#include "ui/widgets/rows.h"

namespace Zal {

class PlayerDetails : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;
  void ShowName();
  void ShowTitle();
  void ShowLevel();
  void ShowGuild();
  void ShowTeam();

  Engine::Ref<Engine::Button> _pictureButton;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _playerName, _levelLine, _experienceLine;
  Engine::Ref<Engine::Button> _renameButton, _titleButton;
  Engine::Ref<GuildIcon> _guildIcon;
  Engine::Ref<Engine::Button> _guildButton;
  Engine::Ref<Engine::SceneObject> _team, _badges;
  Engine::Ref<Engine::Text> _droneLine;  // how much its darts bring
  Rows<TeamCard> _cards{_team};
  Rows<BadgeCell> _badgeCells{_badges};
};

}  // namespace Zal
