// Tells all about a creature of the battle: its values as boosts, prestige and the battle have changed them, the effects on
// it, what it can do, what it resists, and where players find it, who can put a bookmark on it. Who reads an opponent's
// ability while he chooses in a duel sees what it would do to his creature. A tap closes it.
#pragma once
#include "battle/match/unit.h"
#include "creatures/abilities/ability_description_panel_controller.h"
#include "creatures/cards/card_icons.h"
#include "creatures/sheet/battle_tooltip_resistances.h"
#include "creatures/sheet/bookmarks.h"
#include "creatures/sheet/where_to_find.h"
#include "creatures/tooltip/fusion_cards.h"
#include "engine/interface/pointer_event.h"
#include "ui/battle/tooltips/card_slot_damage_preview.h"

namespace Zal {

// What the player chooses from, and after it what the creature does of its own accord.
class BattleAbilitiesPanel : public AbilityDescriptionPanelController {
  std::vector<Ptr<AbilityModel>> GetAbilities(const AbilityModelProvider& provider) const override;
};

class CreatureToolTip : public Engine::Component, public Engine::ClickHandler {
 public:
  static constexpr size_t BRIEF_STATUS_EFFECTS = 3;

  // Nothing happens while another tooltip is shown.
  static void Show(const Unit& unit, Engine::SceneObject& parent);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;
  void OnPointerClick(const Engine::PointerEvent& event) override;

 private:
  void OnEnabled() override;
  void OnDisabled() override { _listeners.Clear(); }

  void Fill(const Unit& unit);
  static std::vector<Ptr<BattleEffectDuration>> EffectsOn(const Unit& unit);
  void ShowEffects(bool areAllShown);
  // At the foot stands what it resists, where it is found, or its part in fusions. A button leads from one to the next.
  enum class Foot { Resistances, WhereToFind, Fusions };
  void FitWhereToFind();
  void ShowFoot(size_t place);
  static std::string TitleOf(const Unit& unit);
  static std::string StatsOf(const Unit& unit);

  Engine::Ref<Engine::GradientImage> _shade, _panel;
  Engine::Ref<CreatureClassIcon> _creatureClass;
  Engine::Ref<Engine::Text> _title, _stats, _effects;
  Engine::Ref<Engine::Button> _moreEffectsButton;
  Engine::Ref<BattleAbilitiesPanel> _abilities;
  Engine::Ref<BattleTooltipResistances> _resistances;
  Engine::Ref<FusionCards> _fusions;
  Engine::Ref<WhereToFindDino> _whereToFind;
  Engine::Ref<Engine::Button> _footButton;
  Engine::Ref<BookmarkVisualManager> _bookmark;
  Engine::Ref<CardSlotDamagePreview> _damagePreview;
  std::vector<Ptr<BattleEffectDuration>> _shownEffects;
  std::vector<Foot> _feet;  // those that have something to say
  size_t _shownFoot = 0;
  bool _isMine = false;  // the creature fights on the player's side
};

}  // namespace Zal
