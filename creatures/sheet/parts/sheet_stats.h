// The stats of the sheet's creature. A touch that is held tells what the next level makes of a stat; a tap leads to the
// boosts of those that have any, and names the others. While the creature grows, they count up.
#pragma once
#include <functional>

#include "creatures/sheet/parts/sheet_sections.h"
#include "creatures/sheet/parts/stat_look.h"
#include "creatures/stats/creature_helper.h"
#include "engine/interface/image.h"
#include "ui/widgets/tooltip.h"

namespace Zal {

class CharacterSheetStatsContainer : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;

  // How the value stands to boosts and prestige. Only stats that boosts can raise have a bar.
  void Show(const StatLook& look, const Creature& creature, const Stats& stats);
  void ShowNumber(const StatLook& look, int32_t number) { _value->SetText(look.TextOf(number)); }
  // In green, with what the stat has gained, until the sheet shows all anew.
  void ShowGrowth(const StatLook& look, int32_t number, int32_t gained);
  TooltipTrigger& Touch() const { return *_hint; }

 private:
  void ShowBoosts(const Creature& creature, AepTierData::AttributeType type);

  Engine::Ref<TooltipTrigger> _hint;
  Engine::Ref<Engine::Image> _icon;
  Engine::Ref<Engine::Text> _value;
  Engine::Ref<Engine::Text> _gain;
  Engine::Ref<Engine::Image> _prestigeIcon;
  Engine::Ref<Engine::Image> _upgradeIcon;  // the player could raise it now
  Engine::Ref<Engine::Image> _boostBar;
};

class CharacterSheetStats : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void OpenBoosts(EAttributeType stat);
  // Answers the caller in any case, since the creature's growth goes on then.
  void OnStatsUpdate(const Ptr<Parameters>& parameters);
  Engine::Routine CountUp(Ptr<Creature> creature, std::function<void()> whenDone);

  Engine::Ref<Engine::SceneObject> _gridParent;
  std::vector<Engine::Ref<CharacterSheetStatsContainer>> _stats;
  bool _isBoostMenuOpen = false;
  std::function<void()> _whenCounted;
  std::optional<Stats> _statsBefore;  // the growth that is under way
};

// One of the stats as it stands in all of them.
float ValueOf(const Stats& stats, EAttributeType stat);
// The boosts of a stat; Invalid for one without.
AepTierData::AttributeType BoostOf(EAttributeType stat);
// The value in the colour of its boost, and how much of the next one the player can pay: the bar turns green once he has
// enough, unless the creature is in a sanctuary. Answers whether it is green.
bool ShowBoost(const Creature& creature, AepTierData::AttributeType type, Engine::Text& value,
               Engine::Image& progress);

}  // namespace Zal
