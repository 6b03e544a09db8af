#include "features/rewards/lists/popup_reward_list.h"

#include "core/params/callback.h"
#include "core/params/parameters_validator.h"
#include "core/util/localize.h"
#include "engine/interface/layout_element.h"
#include "features/rewards/lists/reward_cell.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

constexpr float WIDTH = 860;

bool IsValid(const Parameters& parameters) {
  using List = PopupRewardList;
  const auto hasAll = [&](const std::vector<ParameterKey>& keys) {
    return ParametersValidator::WarnIfAnyParamsMissing(parameters, keys, "PopupRewardList");
  };
  if (!hasAll({List::IS_PURCHASABLE, List::POPUP_TITLE})) return false;
  if (!parameters.getParam(List::IS_PURCHASABLE)) return hasAll({List::REWARD_ITEMS_LIST});
  return hasAll({List::STORE_BUNDLE, List::CALLBACK_OK, List::CALLBACK_CANCEL, List::LOWER_BUTTON_TEXT});
}

void Say(const Ref<Text>& text, const std::string& words) {
  text->Owner().SetActive(!words.empty());
  text->SetText(words);
}

}  // namespace

void PopupRewardList::OpenPopup(const Engine::Ptr<Parameters>& parameters) {
  if (parameters && IsValid(*parameters)) return PopupManager::Instance().Show(POPUP_ID, parameters);
  LogWrapper::Log("Cant Open PopupRewardListPopup INVALID parameters");
}

void PopupRewardList::OpenPreview(const std::string& title, const Rewards& rewards) {
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(IS_PURCHASABLE, false);
  parameters->addParam(POPUP_TITLE, title);
  parameters->addParam(REWARD_ITEMS_LIST, rewards);
  OpenPopup(parameters);
}

void PopupRewardList::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_bannerImage", _bannerImage);
  fields("_bigOfferLayout", _bigOffer);
  fields("_description", _description);
  fields("_offerText", _offerText);
  fields("_timerText", _timerText);
  fields("_remainingCount", _remainingCount);
  fields("_rewards", _rewards);
  fields("_disclosure", _disclosure);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

// However short they are, these texts have lines of their own.
void PopupRewardList::ArrangeTemplate() {
  for (const auto& line : {_offerText, _disclosure})
    line->Owner().Add<Engine::LayoutElement>().PreferredWidth = WIDTH;
  _bigOffer->Owner().Add<Engine::LayoutElement>().Prefer({WIDTH, BigOfferPictures::HEIGHT});
}

void PopupRewardList::OnEnabled() {
  Popup::OnEnabled();
  Engine::RectOf(*_bigOffer).Automatic.Role = Engine::PartRole::Picture;  // stands where a banner would
  _topBar = InputBlock("List of rewards", {"TopBar"});
  const auto cancel = [this] { CloseThen(_cancel); };
  _listeners.Add(_closeButton->Clicked, cancel);
  _listeners.Add(_timerText->Callback, cancel);  // the offer has ended
  SetBackAction(cancel);
}

void PopupRewardList::SetPopupParameters(const Parameters& parameters) {
  const auto description = parameters.getParam(POPUP_DESCRIPTION);
  const auto banner = parameters.getParam(BANNER_IMAGE_PATH);
  _title->SetText(Localize(parameters.getParam(POPUP_TITLE)));
  Say(_description, description.empty() ? "" : Localize(description));
  _bannerImage->Owner().SetActive(!banner.empty());
  if (!banner.empty()) _bannerImage->LoadFromCdn(banner);
  const auto bigOffer = parameters.getParam(BIG_OFFER);
  _bigOffer->Owner().SetActive(_bigOffer->Show(bigOffer, nullptr, WIDTH));  // the list says how much there is
  ShowRewards(parameters);
  ShowOffer(parameters);
}

void PopupRewardList::ShowRewards(const Parameters& parameters) {
  if (const auto bundle = parameters.getParam(STORE_BUNDLE)) {
    AddRewardCells(*_rewards, bundle->List, {.Place = {.SoldAs = parameters.getParam(NAME_OVERRIDE)}});
  }
  for (const Ptr<RewardData>& reward : parameters.getParam(REWARD_ITEMS_LIST)) {
    if (reward) AddRewardCells(*_rewards, reward->GetRewardPreview());
  }
}

void PopupRewardList::ShowOffer(const Parameters& parameters) {
  const bool isPurchasable = parameters.getParam(IS_PURCHASABLE);
  _buyButton->Owner().SetActive(isPurchasable);
  _buyButton->SetPrice(parameters.getParam(LOWER_BUTTON_TEXT), parameters.getParam(CAN_PAY));
  const auto buy = parameters.getParam(CALLBACK_OK);
  _listeners.Add(_buyButton->Button->Clicked, [this, buy] {
    ClosePopup();
    if (buy) buy();
  });
  _cancel = parameters.getParam(CALLBACK_CANCEL);
  Say(_disclosure, parameters.getParam(IS_REALMONEY_COST) ? Localize("IDS_IAP_DISCLOSURE") : "");

  const auto remaining = parameters.getParam(REMAINING_PURCHASES);
  Say(_remainingCount, remaining > 0 ? Localize("IDS_REMAINING", {remaining}) : "");
  Say(_offerText, parameters.getParam(OFFER_TEXT));
  const auto seconds = static_cast<int64_t>(parameters.getParam(TIMER));
  _timerText->Owner().SetActive(seconds > 0);
  if (seconds <= 0) return;
  _timerText->SetPreTextLocId(parameters.getParam(TIMER_TEXT));
  _timerText->NetTimer.SetEndIn(seconds, TimeUnit::Second);
  _timerText->StartTimer();
}

}  // namespace Zal
