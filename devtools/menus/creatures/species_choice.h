// The playable species, among which several menus choose.
#pragma once
#include "commands/creatures/creature.h"
#include "data/records/creatures/creature_static_data.h"
#include "devtools/framework/debug_menu.h"

namespace Zal {

struct SpeciesChoice {
  std::string Guid;
  bool ShowsDevNames = false;

  // Until one is chosen, it is the one of the open sheet, the one for which the menu was opened, or the first.
  void List(DebugMenu& menu, const std::string& label = "Creature");
  // By name. A species without a text has the name that its authors gave.
  std::vector<DebugOption> Options() const;

  Ptr<CreatureStaticData> Species() const;
  // The player's, discovered or owned; or none.
  Ptr<Creature> Known() const;
  Ptr<Creature> Owned() const;
};

}  // namespace Zal
