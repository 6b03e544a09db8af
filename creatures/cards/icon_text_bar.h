// The line of a card in place of its DNA bar: the creature's name, or the stat by which the cards are sorted.
#pragma once
#include "commands/creatures/creature.h"
#include "creatures/cards/roster_global_state.h"
#include "creatures/stats/creature_helper.h"
#include "data/records/resources/sorvel_resource_type.h"
#include "engine/interface/text.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

// The stat by which cards are sorted. For other orders there is none (IsStat).
struct SortedStat {
  std::string_view Icon;
  float Value = 0;
  AepStats Boost;
  SorvelResourceType BoostResource{};
  const char* ClampedKey = "";  // among the creature's notes when a battle's rules hold the boost down

  static SortedStat Of(const Stats& stats, RosterSortingType sortingType);
};

// A value with its icon.
class IconTextBarController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  Engine::Ref<PreviewImageLoader> Icon;
  Engine::Ref<Engine::Text> Text;
};

class IconTextBar : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Speed, health and attack show the stat; all others the name.
  void Refresh(const Creature& creature, RosterSortingType sortingType);
  void SetName(const CreatureStaticData& species);
  // Any value, with the icon of a stat or without one.
  void SetValue(const std::string& value, std::string_view icon);
  Engine::Text& Value() const { return *_textWithIconController->Text; }

  // Whether the icon tells that the player can raise the stat.
  bool CanShowUpgradeIcon = true;

 private:
  void ShowStat(bool showsStat);

  Engine::Ref<Engine::Text> _text;
  Engine::Ref<IconTextBarController> _textWithIconController;
};

}  // namespace Zal
