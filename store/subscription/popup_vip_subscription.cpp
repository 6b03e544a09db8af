#include "store/subscription/popup_vip_subscription.h"

#include <algorithm>

#include "analytics/hub/analytics_utilities.h"
#include "commands/store/first_membership.h"
#include "content/audio/audio_manager.h"
#include "content/audio/global_sound_handler.h"
#include "content/localization/localization_loader.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/assets_manager.h"
#include "data/framework/running_game.h"
#include "data/records/events/battle_pass_config.h"
#include "data/records/events/perk_data.h"
#include "data/records/map/expedition_drone_config.h"
#include "engine/interface/layout_element.h"
#include "engine/interface/layout_group.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/rewards/lists/reward_cell.h"
#include "session/player/player_save.h"
#include "store/purchases/platform_store.h"
#include "store/subscription/subscription_manager.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/card_parts.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float ROW_WIDTH = 800, ROW_HEIGHT = 76, ICON = 60, GIFT_HEIGHT = 190;

struct Perk {
  const char *Icon, *TextKey;
};
constexpr Perk PERKS[] = {{"drone", "IDS_VIP_PERK_DRONE"},     {"incubator", "IDS_VIP_PERK_INCUBATORS"},
                          {"calendar", "IDS_VIP_PERK_GIFTS"},  {"pass", "IDS_PASS_BONUS"},
                          {"dna", "IDS_VIP_PERK_EXPEDITIONS"}, {"isle", "IDS_VIP_PERK_ISLES"}};
static_assert(std::size(PERKS) == size_t(MembershipPerk::Count));

// In percent; 0 for what is said without a number.
int32_t AmountOf(MembershipPerk perk) {
  if (perk == MembershipPerk::BattlePass) {
    const auto config = GetConfiguration<BattlePassConfig>();
    const auto bonus = config ? config->BonusXpPerk.GetNoWarning() : nullptr;
    return bonus ? bonus->PercentageBonus : 0;
  }
  const auto expeditions = GetConfiguration<ExpeditionDroneConfig>();
  return perk == MembershipPerk::Expeditions && expeditions ? expeditions->VipDnaBonus : 0;
}

std::string TextForMember() {
  const int64_t end = SubscriptionManager::IsValid() ? SubscriptionManager::Instance().End() : 0;
  const auto day = Orvex::DateTime::FromUnixMilliseconds(end).ToLocal();
  return end == 0 ? Localize("IDS_VIP_IS_MEMBER")
                  : Localize("IDS_VIP_IS_MEMBER_UNTIL", {LocalizationLoader::GetLocalizedShortDate(day)});
}

Ptr<StoreItem> ProductOf(const MembershipOffer& offer) {
  return offer.Item ? offer.Item : SubscriptionManager::FindProduct();
}

}  // namespace

// --- A line of the list

void MembershipPerkRow::Describe(Fields& fields) {
  fields("_icon", _icon);
  fields("_text", _text);
}

void MembershipPerkRow::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().Prefer({ROW_WIDTH, ROW_HEIGHT});
  PutPart(_icon->Owner(), {(ICON - ROW_WIDTH) / 2, 0}, {ICON, ICON});
  PutPart(_text->Owner(), {(ICON + 20) / 2, 0}, {ROW_WIDTH - ICON - 20, ROW_HEIGHT});
  StyleLabel(*_text, 34, Engine::TextAlignment::Left);
}

void MembershipPerkRow::Show(MembershipPerk perk) {
  _icon->ShowStandIn(PERKS[size_t(perk)].Icon);
  _text->SetText(Localize(PERKS[size_t(perk)].TextKey, {AmountOf(perk)}));
}

// --- The popup

void PopupVipSubscription::Open(const MembershipOffer& offer) {
  const auto parameters = New<Parameters>();
  parameters->addParam(OFFER, offer);
  PopupManager::Instance().Show(POPUP_ID, parameters);
}

void PopupVipSubscription::Describe(Fields& fields) {
  fields("_title", _title);
  fields("_specialText", _specialText);
  fields("_perks", _perks);
  fields("_gift", _gift);
  fields("_rewards", _rewards);
  fields("_legalText", _legalText);
  fields("_buyButton", _buyButton);
  fields("_closeButton", _closeButton);
}

void PopupVipSubscription::ArrangeTemplate() {
  auto& column = _perks->Add<Engine::VerticalLayoutGroup>();
  column.Spacing = 8;
  column.ControlsChildWidth = column.ControlsChildHeight = true;
  _gift->Add<Engine::LayoutElement>().Prefer({ROW_WIDTH, GIFT_HEIGHT});
  _rewards->SetParent(_gift.Get());
  PutPart(*_rewards, {}, {ROW_WIDTH, GIFT_HEIGHT});
}

void PopupVipSubscription::OnEnabled() {
  Popup::OnEnabled();
  AudioManager::Instance().PlayAudioEventOneOff(MakeScreenSound("Sfx_Membership_Open"));
  EventDelegate::FireHideTopButtons();
  _listeners.Add(_closeButton->Clicked, this, &PopupVipSubscription::Decline);
  _listeners.Add(_buyButton->Button->Clicked, this, &PopupVipSubscription::Join);
  SetBackAction([this] { Decline(); });
}

void PopupVipSubscription::OnDisabled() { EventDelegate::FireShowTopButtons(); }

void PopupVipSubscription::SetPopupParameters(const Parameters& parameters) {
  _offer = parameters.getParam(OFFER);
  const bool isMember = SubscriptionManager::IsSubscribed();
  const auto product = ProductOf(_offer);
  const bool isOnSale = !isMember && product && product->IsAvailable();
  _title->SetText(Localize(isMember ? "IDS_POPUP_VIP_SUBSCRIPTION_BENEFITS_TITLE" : _offer.TitleKey));
  _specialText->SetText(isMember ? "" : _offer.Special);
  ShowPerks();
  ShowGift(isOnSale ? product : nullptr);
  _legalText->SetText(isMember   ? TextForMember()
                      : isOnSale ? Localize("IDS_VIP_SUBSCRIPTION_INFO")
                                 : Localize("IDS_STORE_PURCHASING_UNAVAILABLE"));
  _buyButton->Owner().SetActive(isOnSale);
  if (isOnSale) _buyButton->SetCost(product->Object->ItemCost);
  EventDelegate::FirePopupVipSubscriptionOpenedEvent();
}

// The first membership brings something more.
void PopupVipSubscription::ShowGift(const Ptr<StoreItem>& onSale) {
  const auto product = onSale ? onSale->Object->ItemProduct : nullptr;
  const auto membership = product ? product->SubscriptionProduct : nullptr;
  std::vector<RewardItemValue> gifts;
  const auto add = [&gifts](const Ptr<RewardData>& reward) {
    if (reward) gifts.emplace_back(New<FixedQuantity>(1), reward);
  };
  if (onSale && _offer.Gift) {
    gifts.push_back(*_offer.Gift);
  } else if (membership) {
    add(membership->RewardData.GetNoWarning());
  }
  if (onSale && !PlayerSave::Instance().PlayerStatus->IsSubscriptionRewardsGiven) {
    add(DataLink<RewardData>(FIRST_MEMBERSHIP_REWARD).GetNoWarning());
    if (_offer.Special.empty()) _specialText->SetText(Localize("IDS_VIP_FIRST_TIME"));
  }
  if (!gifts.empty()) ShowRewardRow(*_rewards, gifts, {ROW_WIDTH, GIFT_HEIGHT});
  _gift->SetActive(!gifts.empty());
}

// First the one for which he is here.
void PopupVipSubscription::ShowPerks() {
  std::vector<MembershipPerk> perks;
  for (size_t i = 0; i < size_t(MembershipPerk::Count); i++) perks.push_back(MembershipPerk(i));
  if (RunningGame::Current().IsSwitchedOff("expedition_drone"))
    std::erase(perks, MembershipPerk::Expeditions);
  std::ranges::stable_partition(perks, [this](MembershipPerk perk) { return perk == _offer.Leads; });
  _rows.Show(perks, [](MembershipPerkRow& row, MembershipPerk perk) { row.Show(perk); });
}

// What analytics hear of it.
OfferedChoice PopupVipSubscription::ChoiceOf(const MembershipOffer& offer,
                                             const std::optional<PurchaseOrigin>& place) {
  const auto product = ProductOf(offer);
  const PurchaseOrigin from{.Context = offer.Context, .SubContext = TrackingSubContextType::Subscription};
  return {.Popup = POPUP_ID,
          .Kind = "vip_offer",
          .Item = product ? product->Object : nullptr,
          .Origin = place.value_or(from),
          .PurchasedFrom = from};
}

void PopupVipSubscription::Decline() {
  const auto then = _offer.WhenDone;
  if (!SubscriptionManager::IsSubscribed()) ReportChoice(ChoiceOf(_offer, _offer.WhenDeclined));
  ClosePopup();
  if (then) then(MembershipChoice::Declined);
}

void PopupVipSubscription::Join() {
  const MembershipOffer offer = _offer;
  ClosePopup();
  Buy(offer).Forget();
}

Engine::Task<> PopupVipSubscription::Buy(MembershipOffer offer) {
  const OfferedChoice choice = ChoiceOf(offer, offer.WhenTaken);
  const PurchaseOrigin member = offer.WhenMember.value_or(choice.BoughtFrom());
  ErrorStore error = ErrorStore::Failed;
  std::string payment;
  Engine::Listeners payments;
  payments.Add(EventDelegate::InAppPurchaseDoneEvent,
               [&payment](const Ptr<IRegisterTransactionInformation>& paid, const auto&) {
                 if (paid) payment = paid->Paid.Id;
               });
  if (choice.Item) {
    error = co_await BuyOffered(choice);
  }
  if (error == ErrorStore::None)
    EventDelegate::FireSubscriptionSignUpEvent(std::string(POPUP_ID), member.Context, member.SubContext,
                                               PurchaseParameters::Make(choice.Item->ItemGUID, error));
  if (error == ErrorStore::None && payment.empty()) {
    LogWrapper::LogWarning("Missing transactionId");  // the goods come later
  } else if (error == ErrorStore::None) {
    AnalyticsUtilities::LogEvent(&TrackingConfiguration::VIPSignUp,
                                 {{"vip_popup_name", std::string(POPUP_ID)},
                                  {"vip_game_context", member.Context},
                                  {"vip_game_sub_context", member.SubContext},
                                  {"verified_transactions_id", payment},
                                  {"subscription_state", "Subscription VIP"}});
  }
  if (offer.WhenDone)
    offer.WhenDone(error == ErrorStore::None ? MembershipChoice::Joined : MembershipChoice::Unpaid);
}

}  // namespace Zal
