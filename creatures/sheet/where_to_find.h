// Tells where players meet a species: on the map, with the time of day, on some continents, in the incubators of an arena,
// as a reward of raids, or only in events.
#pragma once
#include "creatures/sheet/parts/sheet_sections.h"
#include "engine/interface/text.h"

namespace Zal {

class WhereToFindDino : public SheetSection {
 public:
  void Describe(Fields& fields) override;
  bool Refresh(const CharacterSheetModel& sheet) override { return Refresh(sheet.CreatureStaticData); }
  // Answers whether there is anything to say.
  bool Refresh(const Ptr<CreatureStaticData>& species);

 private:
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<Engine::Text> _ways;  // a line or more for each
};

}  // namespace Zal
