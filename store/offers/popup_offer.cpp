#include "store/offers/popup_offer.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "core/prefs/local_data_manager.h"
#include "core/prefs/own_key.h"
#include "engine/interface/layout_group.h"
#include "events/live_event_events.h"
#include "events/store_events.h"
#include "store/purchases/offered_choice.h"
#include "ui/popups/generic/popup_confirmation.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {
std::string KeyOfDue() { return OwnKey("DueOffers"); }
}  // namespace

void PopupOffer::Open(ShownOffer offer) {
  std::erase_if(offer.Items, [](const Ptr<StoreItem>& item) { return !item || !item->CanBeHad(); });
  if (offer.Items.empty()) return;
  if (!offer.Id.empty()) SetDue(offer.Id, true);
  const auto parameters = New<Parameters>();
  parameters->addParam(OFFER, std::move(offer));
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

std::vector<std::string> PopupOffer::Due() {
  return LocalDataManager::Instance().LoadStringListEntry(KeyOfDue());
}

void PopupOffer::SetDue(const std::string& id, bool isDue) {
  std::vector<std::string> ids = Due();
  std::erase(ids, id);
  if (isDue) ids.push_back(id);
  LocalDataManager::Instance().SaveListEntry(KeyOfDue(), ids);
}

void PopupOffer::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_subtitle", _subtitle);
  fields("_picture", _picture);
  fields("_description", _description);
  fields("_items", _items);
  fields("_closeButton", _closeButton);
}

void PopupOffer::ArrangeTemplate() {
  Engine::GridLayoutGroup::AddTo(*_items, {StoreItemUiController::WIDTH, StoreItemUiController::HEIGHT},
                                 {16, 16}, 2);
}

void PopupOffer::OnEnabled() {
  Popup::OnEnabled();
  _listeners.Add(_closeButton->Clicked, this, &PopupOffer::Leave);
  SetBackAction([this] { Leave(); });
  _listeners.Add(EventDelegate::OnBuyTransactionDoneEvent,
                 [this](const Ptr<Parameters>& purchase) { OnBought(*purchase); });
}

void PopupOffer::Leave() {
  if (!_offer.IsOnlyNow) return LetGo();
  PopupConfirmation::Ask({.Title = "loc:IDS_CONDITIONAL_OFFER_CONFIRM_TITLE",
                          .Message = "loc:IDS_CONDITIONAL_OFFER_CONFIRM_DESC",
                          .Confirm = {this, [this] { LetGo(); }}});
}

void PopupOffer::LetGo() {
  const auto refused =
      std::ranges::find_if_not(_offer.Items, [this](const auto& item) { return IsBought(*item); });
  if (refused != _offer.Items.end())
    ReportChoice({.Popup = _offer.Popup,
                  .Kind = _offer.Kind,
                  .Item = (*refused)->Object,
                  .Origin = _offer.OriginOfRefusal.value_or(_offer.Origin)});
  Done();
}

void PopupOffer::Done() {
  if (!_offer.Id.empty()) SetDue(_offer.Id, false);
  CloseThen(_offer.WhenDone);
}

void PopupOffer::SetPopupParameters(const Parameters& parameters) {
  _offer = parameters.getParam(OFFER);
  _title->SetText(_offer.Title);
  _subtitle->SetText(_offer.Subtitle);
  _description->SetText(_offer.Description);
  _picture->Show(_offer.Picture);
  ShowItems();
}

void PopupOffer::ShowItems() {
  constexpr size_t COLUMNS = 2;
  _items->Get<Engine::GridLayoutGroup>()->ConstraintCount = int32_t(std::min(_offer.Items.size(), COLUMNS));
  _cards.Show(_offer.Items, [this](StoreItemUiController& card, const Ptr<StoreItem>& item) {
    if (_offer.Ground) card.SetGround(*_offer.Ground);
    card.IsBought = IsBought(*item);
    card.Show(item, _offer.Origin);
  });
}

void PopupOffer::OnBought(const Parameters& purchase) {
  if (purchase.getParam(PurchaseParameters::ERROR_CODE) != ErrorStore::None) return;
  const auto guid = purchase.getParam(PurchaseParameters::STORE_ITEM_ID);
  const auto bought = std::ranges::find(_offer.Items, guid, &StoreItem::Guid);
  if (bought == _offer.Items.end()) return;
  AnalyticsUtilities::LogEvent(&TrackingConfiguration::ContextualOfferPurchase,
                               {{"sub_feature_id", _offer.Name},
                                {"description", (*bought)->Object->ItemId},
                                {"purchased_from", "popup"},
                                {"popup_uuid", _offer.Name},
                                {"transformation_context", _offer.Origin.Context},
                                {"transformation_subcontext", _offer.Origin.SubContext}});
  EventDelegate::FireContextualOfferPurchaseShown(_offer.Name, (*bought)->Object->ItemId,
                                                  _offer.Origin.Context, _offer.Origin.SubContext);
  _bought.insert(guid);
  if (std::ranges::all_of(_offer.Items, [this](const auto& item) { return IsBought(*item); })) {
    Done();
  } else {
    ShowItems();
  }
}

}  // namespace Zal
