// The hybrids that the sheet's creature can become a part of. A tap on one leads to its own sheet, or tells of it while
// the player doesn't know it.
#pragma once
#include "creatures/cards/base_icon_controller.h"
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/text.h"
#include "ui/widgets/rows.h"

namespace Zal {

// What can be made of a species, and played.
std::vector<Ptr<CreatureStaticData>> HybridsOf(const CreatureStaticData& ingredient);
// Who has one of its ingredients, at the level that the fusion takes, knows it, too.
bool IsKnownInFusions(const CreatureStaticData& species);

class CharacterSheetFusionRedirection : public BaseIconController {
 public:
  void ArrangeTemplate() override;
  void SetupData(const Ptr<CreatureStaticData>& hybrid, const Ptr<CreatureStaticData>& ingredient);
  void UpdateIconState() override;

 private:
  void OpenSheet();

  Ptr<CreatureStaticData> _previousCreatureData;
};

class CharacterSheetFusionSection : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  bool Refresh(const CharacterSheetModel& sheet) override;

 private:
  Engine::Ref<Engine::Text> _fusionTitle;
  Engine::Ref<Engine::SceneObject> _fusionGrid;
  Rows<CharacterSheetFusionRedirection> _fusionIconList{_fusionGrid};
};

}  // namespace Zal
