// The boosts of one stat of the sheet's creature, in place of its stats while the menu is open: the player buys the next
// level, looks at all of them, or takes some back.
#pragma once
#include "creatures/sheet/parts/sheet_sections.h"
#include "data/records/battles/aep_tier.h"
#include "engine/interface/button.h"
#include "engine/interface/text.h"
#include "features/unlocks/conditional_actions.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class CharacterSheetAep : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

  void Open(AepTierData::AttributeType attribute);
  void Close();
  static bool IsOnSheet();
  // What keeps the player from the boosts; empty for nothing.
  std::string FindNotice(const CharacterSheetModel& sheet) const;
  void ShowLevels(const Creature& creature);
  void ShowButtons(const Creature& creature);
  void OfferPack();
  Engine::Routine Upgrade();
  void OnUpgraded(const Ptr<Creature>& creature);

  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _notice;
  Engine::Ref<Engine::Text> _current;
  Engine::Ref<Engine::Text> _next;
  Engine::Ref<Engine::Text> _total;
  Engine::Ref<Engine::Button> _upgradeButton;
  Engine::Ref<Engine::Button> _packButton;  // while points are missing
  Engine::Ref<Engine::Button> _allLevelsButton;
  Engine::Ref<Engine::Button> _refundButton;
  Engine::Ref<Engine::Button> _refundAllButton;
  Engine::Ref<Engine::Button>
      _continueButton;  // after the explanation, which comes again with the next start
  Engine::Ref<Engine::Button> _neverAgainButton;
  Engine::Ref<Engine::Button> _closeButton;

  Engine::Ref<UnLockAEPsConditionalAction> _unlocking;
  AepTierData::AttributeType _attribute = AepTierData::AttributeType::Invalid;  // while it is closed
  OpenPanel _open;
};

}  // namespace Zal
