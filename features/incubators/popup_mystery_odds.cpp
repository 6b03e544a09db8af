#include "features/incubators/popup_mystery_odds.h"

#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/records/resources/reward_list.h"
#include "engine/scene/template.h"
#include "features/incubators/xray_card.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

void PopupMysteryOdds::OpenPopup(const Ptr<RewardData>& mystery, const Ptr<Quantity>& amount) {
  const bool isDrawn = bool(mystery.As<RewardListWeight>());
  const auto parameters = Engine::New<Parameters>();
  parameters->addParam(MYSTERY_REWARD, mystery);
  parameters->addParam(SHOW_AMOUNT, true);
  parameters->addParam(SHOW_POSSIBILITY_ON_CARD, isDrawn);
  if (isDrawn) parameters->addParam(WEIGHT_LIST_PARENT_QUANTITY, amount);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupMysteryOdds::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_variance", _variance);
  fields("_description", _description);
  fields("_cards", _cards);
  fields("_closeButton", _closeButton);
}

void PopupMysteryOdds::SetPopupParameters(const Parameters& parameters) {
  CloseOnClick(_closeButton);
  _title->SetText(Localize("IDS_XRAY_MYSTERY"));
  const auto mystery = parameters.getParam(MYSTERY_REWARD);
  const auto list = mystery.As<RewardList>();
  const auto draw = mystery.As<RewardListWeight>();
  if (!list && !draw) LogWrapper::Log("reward is null or RewardData type is invalid");
  _description->Owner().SetActive(bool(draw));
  _description->SetText(Localize("IDS_XRAY_MYSTERY_DESC"));
  if (list) ShowAll(*list, parameters);
  if (draw) ShowDraw(*draw, parameters);
}

// A mystery within it may be anything, and isn't counted.
void PopupMysteryOdds::ShowAll(const RewardList& list, const Parameters& parameters) {
  const bool showsAmount = parameters.getParam(SHOW_AMOUNT);
  int32_t count = 0;
  for (const RewardItem& item : list.List) {
    const Ptr<RewardData> reward = item.GetReward();
    if (!reward) continue;
    count += !XRayCard::IsMystery(reward);
    Engine::Instantiate(Engine::Template<XRayCard>(), &*_cards)
        .Show({.Reward = reward, .Amount = showsAmount ? item.Quantity : nullptr});
  }
  _variance->SetText(Localize("IDS_XRAY_VARIANCE", {std::to_string(count)}));
}

void PopupMysteryOdds::ShowDraw(const RewardListWeight& list, const Parameters& parameters) {
  const bool showsAmount = parameters.getParam(SHOW_AMOUNT);
  const bool showsChance = parameters.getParam(SHOW_POSSIBILITY_ON_CARD);
  const auto amount = parameters.getParam(WEIGHT_LIST_PARENT_QUANTITY);
  double sum = 0;
  for (const WeightItem& item : list.WeightList) sum += item.Weight;
  for (const WeightItem& item : list.WeightList) {
    const Ptr<RewardData> reward = item.Reward.GetNoWarning();
    if (!reward || sum <= 0) continue;
    XRayCard::Content content{.Reward = reward, .Amount = showsAmount ? amount : nullptr};
    if (showsChance) content.Percents = item.Weight / sum * 100;
    Engine::Instantiate(Engine::Template<XRayCard>(), &*_cards).Show(content);
  }
  _variance->SetText(Localize("IDS_XRAY_VARIANCE", {std::string("1")}));
}

}  // namespace Zal
