// Leads the player to one tab of his collection, whichever he has looked at last:
//
//   GoToCollection(CollectibleTeamTab::MyTeam, "growth_guide");   // to his creatures; where from is reported
#pragma once
#include <string>

#include "ui/shell/navigation_persistent_datas.h"

namespace Zal {

void GoToCollection(CollectibleTeamTab tab, const std::string& entryPoint);

}  // namespace Zal
