// Tells about a creature whose card is held, on any screen: its stats, its abilities, what it resists, its part in fusions,
// and where players find it. Of a species that the player doesn't have, only the last ones. (In a battle, CreatureToolTip of
// ui/battle/tooltips tells what the battle has made of a creature.)
#pragma once
#include "creatures/abilities/ability_description_panel_controller.h"
#include "creatures/cards/creature_card.h"
#include "creatures/sheet/battle_tooltip_resistances.h"
#include "creatures/sheet/bookmarks.h"
#include "creatures/sheet/where_to_find.h"
#include "creatures/tooltip/fusion_cards.h"
#include "ui/popups/popup.h"

namespace Zal {

class PopupCreatureToolTip : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupCreatureToolTip";

  // One at a time: nothing happens while another one is open. At tournament level, all fight at the level that their rules
  // give them.
  static void Show(const Ptr<Creature>& creature, bool isTournamentLevel);
  static void Show(const Ptr<CreatureStaticData>& species);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void OnLateFrame() override;
  void ShowSpecies(const Ptr<CreatureStaticData>& species, bool isSeen);
  void ShowCreature(const Ptr<Creature>& creature, bool isTournamentLevel);

  Ref<Text> _creatureName;
  Ref<BookmarkVisualManager> _bookmark;
  Ref<CreatureCard> _card;
  Ref<Text> _class, _stats;
  Ref<ActiveDescriptionPanelController> _activeAbilities;
  Ref<PassiveDescriptionPanelController> _passiveAbilities;
  Ref<BattleTooltipResistances> _resistances;
  Ref<FusionCards> _fusions;
  Ref<WhereToFindDino> _whereToFind;
  Ref<Button> _closeButton;
};

// Opens it whenever a card says that it is held. There once, and in every scene.
class CreatureTooltipController : public Engine::Component {
 private:
  void OnEnabled() override;
};

}  // namespace Zal
