#include "features/incubators/xray_card.h"

#include "base/values/text.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "core/util/percent.h"
#include "data/records/creatures/creature_static_data.h"
#include "data/records/resources/reward_incubator_v2_data.h"
#include "data/records/resources/reward_list.h"
#include "data/records/resources/single_rewards.h"
#include "features/incubators/popup_incubator.h"
#include "features/incubators/popup_mystery_odds.h"
#include "features/rewards/lists/reward_preview.h"
#include "ui/widgets/previews/info_button.h"

namespace Zal {

namespace {

// Of a range, nobody knows yet which number it will be.
std::string TextOf(const Quantity& amount) {
  const auto* const range = dynamic_cast<const Range*>(&amount);
  if (!range || range->Min >= range->Max) return TextOfNumber(amount.GetValue(0));
  return TextOfNumber(range->Min) + " - " + TextOfNumber(range->Max);
}

}  // namespace

void XRayCard::Describe(Engine::Fields& fields) {
  fields("_picture", _picture);
  fields("_nameText", _name);
  fields("_amountText", _amount);
  fields("_possibilityText", _possibility);
  fields("_infoButton", _infoButton);
}

void XRayCard::ArrangeTemplate() { PutInfoButtonOnCorner(*_infoButton); }

bool XRayCard::IsMystery(const Ptr<RewardData>& reward) {
  return reward.As<RewardList>() || reward.As<RewardListWeight>();
}

std::string XRayCard::ToText(double percents) {
  if (percents >= 100) return InPercent(100);
  return percents < 1 ? InPercent("<1") : InPercent(Orvex::Format("{0:0.00}", percents));
}

void XRayCard::Show(const Content& content) {
  _picture->LoadRewardPreviewImage(content.Reward);
  _amount->Owner().SetActive(bool(content.Amount));
  if (content.Amount) _amount->SetText(TextOf(*content.Amount));
  _possibility->Owner().SetActive(content.Percents.has_value());
  if (content.Percents) _possibility->SetText(ToText(*content.Percents));
  _infoButton->Owner().SetActive(IsMystery(content.Reward) || RewardPreview::HasContents(*content.Reward));
  _listeners.Clear();
  _listeners.Add(_infoButton->Clicked, [this, content] { OpenContents(content); });
  const auto dna = content.Reward.As<RewardDnaData>();
  const Ptr<CreatureStaticData> species = dna ? dna->GetCreatureStaticData() : nullptr;
  _name->Owner().SetActive(bool(species));
  if (species) _name->SetText(Localize(species->LocalizedKeyName));
}

void XRayCard::OpenContents(const Content& content) const {
  if (IsMystery(content.Reward)) return PopupMysteryOdds::OpenPopup(content.Reward, content.Amount);
  if (const auto incubator = content.Reward.As<RewardIncubatorV2Data>())
    return PopupIncubator::OpenPreview(incubator);
  RewardPreview::Open({content.Reward});
}

}  // namespace Zal
