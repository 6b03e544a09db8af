// What profiles show of a player's creatures and badges, in rows:
//
//   Rows<TeamCard> _cards{_team};
//   TeamCard::Arrange(*_team);                              // in ArrangeTemplate
//   _cards.Show(profile.Team(), &TeamCard::Fill);
#pragma once
#include "creatures/cards/other_icon_controllers.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

// A creature of his team, smaller than other cards.
class TeamCard : public Engine::Component {
 public:
  static void Arrange(Engine::SceneObject& row);
  static void Fill(TeamCard& card, const Ptr<Creature>& creature) {
    card._card->Initialize(creature, nullptr);
  }

  void Describe(Engine::Fields& fields) override { fields("_card", _card); }
  void ArrangeTemplate() override;

 private:
  Engine::Ref<PlayerProfileIconController> _card;
};

class BadgeCell : public Engine::Component {
 public:
  static void Arrange(Engine::SceneObject& row);
  // By its GUID. Unknown ones are left out.
  static std::vector<int32_t> IconsOf(const std::vector<std::string>& badges);
  // Tapped or held, it says how one gets it.
  static void Fill(BadgeCell& cell, int32_t iconIndex);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnCreated() override;

  Engine::Ref<TooltipTrigger> _hint;
  Engine::Ref<PreviewImageLoader> _badge;
};

}  // namespace Zal
