// Tells where players meet a species: on the map, with the time of day, on some continents, in the incubators of an arena,
// or as a reward of raids.
#pragma once
#include <optional>

#include "creatures/sheet/sheet_sections.h"
#include "data/records/creatures/creature_tracker_config.h"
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
  Engine::Ref<Engine::Text> _whereToFindMapText;
  Engine::Ref<Engine::Text> _whereToFindContinentText;
  Engine::Ref<Engine::Text> _whereToFindBattleText;
  Engine::Ref<Engine::Text> _whereToFindRaidText;
};

// When most of a species are on the map, wherever the player is; none for one that isn't found there.
std::optional<TimePeriodInGeo> FindMostActivePeriod(const CreatureStaticData& species);

}  // namespace Zal
