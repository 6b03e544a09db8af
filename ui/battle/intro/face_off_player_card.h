// One player, as he is shown to the others before a battle: his name and title, his badge, and what his mode counts. Who has
// no badge, such as the computer, is shown by the creature that leads his team.
#pragma once
#include "commands/battle/match_messages.h"
#include "engine/interface/canvas_group.h"
#include "engine/interface/text.h"
#include "social/alliance/guild_icon.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class FaceOffPlayerCard : public Engine::Component {
 public:
  static constexpr Engine::Vector2 SIZE{1120, 400};

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void SetData(const MatchPlayer& player);

 private:
  // The picture stands at the left for the player's own side, at the right for the others.
  void PlaceParts(bool isMine);
  // The creature is the one that the card shows, or none.
  static std::string DetailOf(const MatchAccount& account, const Ptr<Creature>& creature);
  static std::string AllianceOf(const MatchAccount& account);
  void ShowAlliance(const MatchAccount& account);
  void CentreName();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<PreviewImageLoader> _picture;
  Engine::Ref<Engine::Text> _name, _title, _detail, _alliance;
  Engine::Ref<GuildIcon> _emblem;  // beside the alliance's name
};

}  // namespace Zal
