#include "map/scents/popup_pheromone_swap.h"

#include "base/values/text.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/map/pheromone_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/settings/inventory_slots.h"

namespace Zal {

void PopupPheromoneSwap::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_pheromoneIcon", _pheromoneIcon);
  fields("_remaingTimer", _remaingTimer);
  fields("_body", _body);
  fields("_yesButton", _yesButton);
  fields("_noButton", _noButton);
}

void PopupPheromoneSwap::SetPopupParameters(const Parameters& parameters) {
  const auto guid = parameters.getParam(CURRENT_PHEROMONE_KEY);
  DataManager& data = DataManager::Instance();
  const Ptr<PheromoneData> current = data.Data.PheromoneData.Find(guid);
  const Ptr<PheromoneData> next = data.Data.PheromoneData.Find(parameters.getParam(NEW_PHEROMONE_KEY));
  if (!current || !next) return ClosePopup();
  _title->SetText(Localize("IDS_PHEROMONE_SWAP_TITLE"));
  _body->SetText(
      Localize("IDS_PHEROMONE_SWAP_DESC", {Localize(current->LocalizedName), Localize(next->LocalizedName)}));
  SetLabel(*_yesButton, Localize("IDS_CHANGE"));
  SetLabel(*_noButton, Localize("IDS_CANCEL"));
  CloseOnClick(_yesButton, parameters.getParam(YES_ACTION_KEY));
  CloseOnClick(_noButton, parameters.getParam(NO_ACTION_KEY));
  if (const auto item = data.GetInventoryItemFromPheromoneGuid(guid))
    _pheromoneIcon->LoadResourcePreviewImage(*item->ItemData.Get());
  _remaingTimer->NetTimer.SetEndIn(parameters.getParam(CURRENT_REMAINING_TIME_KEY), TimeUnit::Second);
  _listeners.Add(_remaingTimer->Callback, [this] { ClosePopup(); });
  _remaingTimer->StartTimer();
}

}  // namespace Zal
