#include "features/rewards/lists/reward_list_cell.h"

#include "core/util/localize.h"

namespace Zal {

void RewardListCell::Describe(Engine::Fields& fields) {
  fields("_title", _title);
  fields("_grid", _grid);
}

void RewardListCell::SetTitle(std::string_view locName) {
  if (!locName.empty()) _title->SetText(Localize(locName));
}

void RewardListCell::SetCurrentCell(bool isCurrent) {
  _title->Colour = isCurrent ? Engine::Hex(0xFFC94D) : Engine::Colour();
}

}  // namespace Zal
