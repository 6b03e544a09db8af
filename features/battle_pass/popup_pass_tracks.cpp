#include "features/battle_pass/popup_pass_tracks.h"

#include "core/util/localize.h"
#include "core/util/number_text.h"
#include "data/framework/assets_manager.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/resources/quantity.h"
#include "data/records/resources/resource_type_data.h"
#include "engine/interface/layout_element.h"
#include "features/rewards/lists/reward_cell.h"
#include "store/catalogue/store_manager.h"
#include "store/screens/store_item_offer.h"
#include "ui/popups/popup_manager.h"

namespace Zal {

namespace {

// How much less he pays for the grand pass who has the premium one, such as "-50%".
std::string TextOfReduction(const BattlePassEvent& season) {
  const auto centsOf = [](const Ptr<StoreItemObject>& product) -> int64_t {
    const auto price = product ? StoreManager::MakeItem(product)->Object->ItemCost : nullptr;
    return price && price->RealMoneyCost ? price->RealMoneyCost->PriceInCent : 0;
  };
  const int64_t usual = centsOf(season.GrandPremiumPassProduct),
                his = centsOf(season.DiscountGrandPremiumProduct);
  return his > 0 && his < usual ? Localize("IDS_PRICE_REDUCTION", {(usual - his) * 100 / usual}) : "";
}

}  // namespace

void PopupPassTracks::Open() {
  OpenFrom(PassPurchaseSource::BattlePassUI,
           {TrackingContextType::BattlePass, TrackingSubContextType::BattlePassUI});
}

void PopupPassTracks::OpenFrom(PassPurchaseSource source, const PurchaseOrigin& origin) {
  BattlePassManager::PurchaseSource() = source;
  const auto parameters = New<Parameters>();
  parameters->addParam(ORIGIN, origin);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupPassTracks::SetPopupParameters(const Parameters& parameters) {
  _origin = parameters.getParam(ORIGIN);
}

void PopupPassTracks::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_description", _description);
  fields("_timerText", _timerText);
  fields("_rewards", _rewards);
  fields("_premiumName", _premiumName);
  fields("_buyPremiumButton", _buyPremiumButton);
  fields("_grandName", _grandName);
  fields("_buyGrandButton", _buyGrandButton);
  fields("_disclosure", _disclosure);
  fields("_closeButton", _closeButton);
}

// A reward that is alone belongs to both passes, and not only to the one whose name would find room beside it.
void PopupPassTracks::ArrangeTemplate() {
  constexpr float LINE = 700;
  _premiumName->Owner().Add<Engine::LayoutElement>().PreferredWidth = LINE;
}

void PopupPassTracks::OnEnabled() {
  Popup::OnEnabled();
  const auto season = BattlePassManager::Season();
  // A payment may have arrived since he was invited.
  if (!BattlePassManager::HasPassToBuy()) return ClosePopup();
  BattlePassManager::WhenSeasonEnds(_listeners, [this] { ClosePopup(); });
  _listeners.Add(_timerText->Callback, [this] { ClosePopup(); });
  BattlePassManager::CountDown(*_timerText, *season);
  const bool hasPremium = BattlePassManager::Save().PlayerOwnsPass;
  _title->SetText(Localize(hasPremium ? "IDS_PASS_GRAND_PREMIUM" : "IDS_PASS_PREMIUM"));
  _description->SetText(
      hasPremium ? "<sprite=check> " + Localize("IDS_PASS_PURCHASED_PREMIUM")
                 : Localize(season->IsOver() ? "IDS_PASS_PREMIUM_LATE_DESC" : "IDS_PASS_PREMIUM_DESC"));
  _disclosure->SetText(Localize("IDS_IAP_DISCLOSURE"));
  BattlePassManager::OnInvitationSeen();
  ShowHighlights();
  Offer(_premiumName, _buyPremiumButton, hasPremium ? nullptr : season->BattlePassProduct);
  // Its points lead nowhere after the season.
  const auto grand = hasPremium ? season->DiscountGrandPremiumProduct : season->GrandPremiumPassProduct;
  Offer(_grandName, _buyGrandButton, season->IsOver() ? nullptr : grand,
        hasPremium ? TextOfReduction(*season) : "");
  const auto config = GetConfiguration<BattlePassConfig>();
  const int64_t points = config ? BattlePassConfig::PointsWithPerk(config->GrandPremiumExperienceBonus) : 0;
  const bool hasStepsLeft = BattlePassManager::Save().CurrentStepIndex < season->GetStepCount();
  if (points > 0 && hasStepsLeft && !season->IsOver())
    _grandName->SetText(_grandName->GetText() + "\n" + Localize("IDS_PASS_GRAND_POINTS", {points}));
  CloseOnClick(_closeButton);
}

// The best of what the paid track brings him.
void PopupPassTracks::ShowHighlights() {
  const auto season = BattlePassManager::Season();
  for (Engine::SceneObject* const cell : _rewards->Children()) GetWorld().Destroy(*cell);
  _rewards->SetActive(false);
  for (int32_t step = 0; step < BattlePassManager::Save().CountReachableSteps(*season); step++) {
    const auto given = season->GetSteps()[size_t(step)]->GetRewardSafe(int32_t(PassTrack::Paid));
    const auto reward = season->GetReward(step, int32_t(PassTrack::Paid));
    if (!given || !given->HighValue || !reward) continue;
    _rewards->SetActive(true);
    AddRewardCells(*_rewards, RewardItemValue(New<FixedQuantity>(1), reward),
                   {.Place = {.Level = BattlePassManager::Save().PlayerInitialLevel}});
  }
}

void PopupPassTracks::Offer(const Ref<Text>& name, const Ref<PriceButton>& button,
                            const Ptr<StoreItemObject>& product, const std::string& reduction) {
  const bool isSold = product && product->HasCost();
  name->Owner().SetActive(isSold);
  button->Owner().SetActive(isSold);
  if (!isSold) return;
  product->ItemGUID = product->ItemId;
  StoreManager::MakeItem(product);  // sets the price
  const auto gift = product->ItemProduct ? product->ItemProduct->ResourceProduct : nullptr;
  const auto resource = gift ? gift->ResourceTypeData.GetNoWarning() : nullptr;
  name->SetText(resource
                    ? Localize("IDS_PASS_AND_MORE", {Localize(product->NameLoc), TextOfNumber(gift->Amount),
                                                     Localize(resource->GetResourceLocalizeKeyName())})
                    : Localize(product->NameLoc));
  button->SetText(Localize(product->NameLoc) + "\n" + product->ItemCost->GetCostString() +
                  (reduction.empty() ? "" : "  " + reduction));
  CloseOnClick(button->Button, [this, product] {
    StoreItemOffer::Confirm({.Popup = POPUP_ID, .Item = product, .Origin = _origin});
  });
}

}  // namespace Zal
