#include "ui/shell/collection_way.h"

#include "events/shell_events.h"

namespace Zal {

void GoToCollection(CollectibleTeamTab tab, const std::string& entryPoint) {
  Navigation_Persistent_Datas::Instance().CollectibleTeamTabToOpen = tab;
  EventDelegate::OnSnapToElement(MainMenuIndexes::ROSTER_INDEX, entryPoint);
}

}  // namespace Zal
