#include "store/screens/popup_up_sale.h"

#include "core/params/callback.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/resources/resource_type_data.h"
#include "data/records/store/shop_category.h"
#include "events/shell_events.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/screens/store_item_offer.h"
#include "ui/main_menu/main_menu_pager.h"
#include "ui/popups/generic/up_sale.h"
#include "ui/popups/popup_manager.h"
#include "ui/shell/navigation_persistent_datas.h"
#include "ui/shell/open_panel.h"

namespace Zal {

void PopupUpSale::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_amount", _rewardAmount);
  fields("_rewardName", _rewardName);
  fields("_disclosure", _disclosure);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void PopupUpSale::SetPopupParameters(const Parameters& parameters) {
  const auto resource = parameters.getParam(UpSale::RESOURCE);
  if (!resource) {
    LogWrapper::LogError("Missing parameters RESOURCE_MISSING");
    return ClosePopup();
  }
  const int64_t missing = parameters.getParam(UpSale::AMOUNT);
  _origin = parameters.getParam(UpSale::ORIGIN);
  const auto guid = parameters.getParam(UpSale::ITEM_GUID);
  const StoreManager& store = StoreManager::Instance();
  _item = guid.empty() ? store.FindNearestItemToBuy(missing, *resource) : store.GetStoreItem(guid);
  // What he was offered before comes to nothing.
  if (!_item && !_origin.Popup.empty()) ReportChoice(Choice(), ErrorStore::NotEnoughResources);
  if (!_item && InAppPurchaseController::IsValid() &&
      !InAppPurchaseController::Instance().CanMakePurchases()) {
    ClosePopup();
    return InAppPurchaseController::Instance().OfferToConnect();
  }
  if (!_item) {
    const auto told = Engine::New<Parameters>();
    told->addParam(PopupNoUpsaleAvailable::MESSAGE,
                   Localize("IDS_RESOURCE_MISSING",
                            {Localize(resource->GetResourceLocalizeKeyName()), TextOfNumber(missing)}));
    ClosePopup();
    return PopupManager::Instance().Show(PopupNoUpsaleAvailable::POPUP_ID, told);
  }
  _buyCallback = parameters.getParam(CALLBACK_OK);
  ShowItem(*resource, missing);
  const auto leave = [choice = Choice(), then = parameters.getParam(CALLBACK_CANCEL)] {
    then();
    ReportChoice(choice);
  };
  CloseOnClick(_closeButton, leave);
  _listeners.Add(_buyButton->Button->Clicked, this, &PopupUpSale::Confirm);
}

void PopupUpSale::ShowItem(const ResourceTypeData& resource, int64_t missing) {
  _title->SetText(Localize("IDS_RESOURCE_MISSING",
                           {Localize(resource.GetResourceLocalizeKeyName()), TextOfNumber(missing)}));
  const StoreItemObject& item = *_item->Object;
  const auto product = item.ItemProduct ? item.ItemProduct->ResourceProduct : nullptr;
  _rewardAmount->SetText(product ? TextOfNumber(product->Amount) : "");
  _rewardAmount->Colour = resource.GetPopupBuyColor();
  _rewardName->SetText(Localize(item.NameLoc));
  _disclosure->SetText(_item->IsForRealMoney() ? Localize("IDS_IAP_DISCLOSURE") : "");
  if (item.IconCdnPath.empty()) {
    _icon->LoadResourcePreviewImage(resource);
  } else {
    _icon->LoadFromCdn(item.IconCdnPath);
  }
  _buyButton->SetCost(item.ItemCost);
}

OfferedChoice PopupUpSale::Choice() const {
  const PurchaseOrigin here{.Context = _origin.Context, .SubContext = _origin.SubContext};
  OfferedChoice choice{.Popup = POPUP_ID, .Origin = here, .UpSaleSubContext = _origin.NextSubContext};
  if (_origin.Popup.empty()) {
    choice.Item = _item ? _item->Object : nullptr;
    return choice;
  }
  choice.Popup = _origin.Popup;
  choice.Kind = _origin.Kind;
  choice.Item = _origin.Item;
  if (!_origin.PopupSubContext.empty()) choice.Origin.SubContext = _origin.PopupSubContext;
  choice.Pack = _item ? _item->Object : nullptr;
  choice.PurchasedFrom = here;
  return choice;
}

// What follows is no longer this popup's: it has gone by then.
void PopupUpSale::Confirm() {
  const OfferedChoice choice = Choice();
  CloseThen(_buyCallback);
  StoreItemOffer::Confirm(choice);
}

// --- Nothing to offer

void PopupNoUpsaleAvailable::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_message", _message);
  fields("_storeButton", _storeButton);
  fields("_cancelButton", _cancelButton);
}

void PopupNoUpsaleAvailable::SetPopupParameters(const Parameters& parameters) {
  _title->SetText(parameters.getParam(MESSAGE));
  _message->SetText(Localize("IDS_STORE_NO_PACK"));
  SetLabel(*_storeButton, Localize("IDS_STORE_GO"));
  SetLabel(*_cancelButton, Localize("IDS_CANCEL"));
  CloseOnClick(_cancelButton);
  CloseOnClick(_storeButton, [] {
    OpenPanel::CloseAll();
    ScrollRectSnap::Instance().GoToScreen(MainMenuIndexes::STORE_INDEX, "upsale");
    EventDelegate::OnScrollShop(ShopCategory::SoftCash);
  });
}

}  // namespace Zal
