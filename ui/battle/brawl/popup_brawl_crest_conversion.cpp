#include "ui/battle/brawl/popup_brawl_crest_conversion.h"

#include "commands/rewards/resource_rewards.h"
#include "core/params/callback.h"
#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/manager/data_manager.h"
#include "data/records/resources/resource_kinds.h"

namespace Zal {

namespace {

std::string Tell(int64_t amount, const Ptr<CurrencyResourceData>& resource) {
  return TextOfNumber(amount) + (resource ? " " + Localize(resource->GetResourceLocalizeKeyName()) : "");
}

}  // namespace

void PopupBrawlCrestConversion::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_icon", _icon);
  fields("_description", _description);
  fields("_exchange", _exchange);
  fields("_closeBtn", _closeBtn);
}

void PopupBrawlCrestConversion::SetPopupParameters(const Parameters& parameters) {
  const auto whenClosed = parameters.getParam(CALL_BACK_ACTION);
  CloseOnClick(_closeBtn, whenClosed);
  SetBackAction([this, whenClosed] {
    whenClosed();
    ClosePopup();
  });
  _title->SetText(Localize("IDS_CREST_CONVERSION_TITLE"));
  _description->SetText(Localize("IDS_CREST_CONVERSION_TEXT"));
  SetLabel(*_closeBtn, Localize("IDS_CONTINUE"));
  const auto crests = parameters.getParam(DECREASED_CREST);
  const auto rewards = parameters.getParam(INCREASED_COIN);
  const auto coins = rewards.empty() ? nullptr : rewards.front().As<RewardCurrency>();
  if (!crests || !coins) return;
  const auto crest =
      DataManager::Instance().GetResource<CurrencyResourceData>(static_cast<int32_t>(crests->ResourceType));
  if (crest) _icon->LoadResourcePreviewImage(*crest);
  _exchange->SetText("<size=130%>" + Tell(crests->ResourceAmount, crest) + "  <sprite=Next>  " +
                     Tell(coins->ResourceAmount, coins->CurrencyResource) + "</size>");
}

}  // namespace Zal
