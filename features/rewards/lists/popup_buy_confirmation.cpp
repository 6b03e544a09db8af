#include "features/rewards/lists/popup_buy_confirmation.h"

#include "core/params/callback.h"
#include "core/params/parameters_validator.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/records/resources/collectible_type_data.h"
#include "data/records/resources/resource_kinds.h"
#include "data/records/resources/single_rewards.h"
#include "engine/interface/layout_element.h"
#include "features/rewards/lists/reward_cell.h"
#include "session/login/login_manager.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

bool IsValid(const Parameters& parameters) {
  using Popup = PopupBuyConfirmation;
  const auto has = [&](const std::vector<ParameterKey>& keys) {
    return ParametersValidator::WarnIfAnyParamsMissing(parameters, keys, std::string(Popup::POPUP_ID));
  };
  if (!has({Popup::IS_PURCHASABLE})) return false;
  if (!parameters.getParam(Popup::IS_PURCHASABLE)) return has({Popup::FREE_REWARD});
  if (!has({Popup::STORE_ITEM, Popup::CALLBACK_OK, Popup::CALLBACK_CANCEL})) return false;
  const auto item = parameters.getParam(Popup::STORE_ITEM);
  return item && item->ItemCost && item->ItemCost->IsPurchaseValid();
}

}  // namespace

void PopupBuyConfirmation::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  if (parameters && IsValid(*parameters)) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::Log("Cant Open PopupResourcePreviewPopup INVALID parameters");
}

void PopupBuyConfirmation::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_timerText", _timerText);
  fields("_icon", _icon);
  fields("_amount", _rewardAmount);
  fields("_offerText", _offerText);
  fields("_disclosure", _disclosure);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

// However short they are, these texts have lines of their own.
void PopupBuyConfirmation::ArrangeTemplate() {
  for (const auto& line : {_offerText, _disclosure})
    line->Owner().Add<Engine::LayoutElement>().PreferredWidth = 860;
  _icon->Owner().Add<Engine::LayoutElement>().Prefer({240, 240});
}

void PopupBuyConfirmation::OnEnabled() {
  Popup::OnEnabled();
  _topBar = InputBlock("Purchase to confirm", {"TopBar"});
}

void PopupBuyConfirmation::SetPopupParameters(const Parameters& parameters) {
  const bool isPurchasable = parameters.getParam(IS_PURCHASABLE);
  const auto item = parameters.getParam(STORE_ITEM);
  const auto reward = parameters.getParam(FREE_REWARD);
  if (isPurchasable ? !item : !reward) return ClosePopup();
  _buyButton->Owner().SetActive(isPurchasable);
  const auto seconds = static_cast<int64_t>(parameters.getParam(TIMER));
  _timerText->Owner().SetActive(seconds > 0);
  if (seconds > 0) {
    _timerText->NetTimer.SetEndIn(seconds, TimeUnit::Second);
    _timerText->StartTimer();
  }
  const auto remaining = parameters.getParam(REMAINING_PURCHASES);
  const auto offer = parameters.getParam(OFFER_TEXT);
  _offerText->SetText(offer + (offer.empty() || remaining < 1 ? "" : "\n") +
                      (remaining > 0 ? Localize("IDS_REMAINING", {remaining}) : ""));
  _offerText->Owner().SetActive(!_offerText->GetText().empty());
  if (isPurchasable) {
    ShowItem(*item);
  } else {
    ShowReward(*reward);
  }

  const auto closeWith = [this](const Callback<>& then) { return [this, then] { CloseThen(then); }; };
  const auto cancel = closeWith(parameters.getParam(CALLBACK_CANCEL));
  _listeners.Add(_closeButton->Clicked, cancel);
  _listeners.Add(_timerText->Callback, cancel);  // the offer has ended
  _listeners.Add(_buyButton->Button->Clicked, closeWith(parameters.getParam(CALLBACK_OK)));
}

void PopupBuyConfirmation::ShowItem(const StoreItemObject& item) {
  _title->SetText(item.NameLoc.empty() ? "" : Localize(item.NameLoc));
  _disclosure->SetText(item.ItemCost->RealMoneyCost ? Localize("IDS_IAP_DISCLOSURE") : "");
  _buyButton->SetCost(item.ItemCost);
  const auto product = item.ItemProduct ? item.ItemProduct->ResourceProduct : nullptr;
  const auto resource = product ? product->ResourceTypeData.Get() : nullptr;
  _rewardAmount->SetText(
      resource ? TextOfNumber(product->Amount) + " " + Localize(resource->GetResourceLocalizeKeyName()) : "");
  if (resource) _rewardAmount->Colour = resource->GetPopupBuyColor();
  const auto given = item.ItemProduct && item.ItemProduct->RewardProduct
                         ? item.ItemProduct->RewardProduct->RewardData.Get()
                         : nullptr;
  if (!item.IconCdnPath.empty()) {
    _icon->LoadFromCdn(item.IconCdnPath);
  } else if (const auto icon = item.Icon.GetNoWarning()) {
    _icon->LoadImageFromBundle(*icon);
  } else if (resource) {
    _icon->LoadResourcePreviewImage(*resource);
  } else if (given) {
    _icon->LoadRewardPreviewImage(given);
  }
}

void PopupBuyConfirmation::ShowReward(const RewardItemValue& reward) {
  const Ptr<RewardData> given = reward.GetReward();
  const auto quantity = reward.GetQuantity();
  const auto single = given.As<RewardCollectibleData>();
  const auto collectible = single ? single->CollectibleData.GetNoWarning() : nullptr;
  _title->SetText(collectible ? NameOf(*collectible) : "");
  _disclosure->SetText("");
  _rewardAmount->SetText(quantity && !single ? TextOfNumber(quantity->GetValue(0)) : "");
  const auto currency = given.As<RewardCurrencyData>();
  const auto resource = currency ? currency->CurrencyResourceData.GetNoWarning() : nullptr;
  if (resource) _rewardAmount->Colour = resource->GetPopupBuyColor();
  if (given) _icon->LoadRewardPreviewImage(given);
}

}  // namespace Zal
