#include "features/daily_login/big_gift.h"

#include <algorithm>

#include "core/util/localize.h"
#include "features/daily_login/daily_login_manager.h"
#include "store/catalogue/store_item.h"
#include "store/subscription/popup_vip_subscription.h"
#include "store/subscription/subscription_manager.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

constexpr float TEXT = 56;

bool CanJoin() {
  const auto membership = SubscriptionManager::IsSubscribed() ? nullptr : SubscriptionManager::FindProduct();
  return membership && membership->IsAvailable();
}

// For as many days as he has been there.
std::optional<RewardItemValue> GiftOfMembers() {
  const auto gift = DailyLoginManager::Save().ReadyBigGift(true);
  const auto reward = gift ? gift->GetReward() : nullptr;
  return reward ? std::optional(RewardItemValue(gift->RewardQuantity, reward)) : std::nullopt;
}

// Members get a bigger one. Who declines has his own all the same; for who can't pay yet, it waits.
void OfferMembership(std::function<void()> goOn) {
  PopupVipSubscription::Open({.Leads = MembershipPerk::DailyGifts,
                              .Special = Localize("IDS_DAILYLOGIN_VIP_BIG_GIFT"),
                              .Gift = GiftOfMembers(),
                              .Context = TrackingContextType::DailyLogin,
                              .WhenDone = [goOn = std::move(goOn)](MembershipChoice choice) {
                                if (choice != MembershipChoice::Unpaid) goOn();
                              }});
}

}  // namespace

void BigGift::Describe(Engine::Fields& fields) {
  fields("_daysText", _daysText);
  fields("_gift", _gift);
}

void BigGift::ArrangeTemplate() {
  const Engine::Vector2 gift = Engine::RectOf(*_gift).Size();
  Owner().Add<Engine::LayoutElement>().Prefer({gift.X, gift.Y + TEXT});
  PutPart(_gift->Owner(), {0, -TEXT / 2}, gift);
  PutPart(_daysText->Owner(), {0, gift.Y / 2}, {gift.X, TEXT});
  _daysText->Alignment = Engine::TextAlignment::Centre;
}

void BigGift::OnEnabled() {
  _listeners.Add(_gift->Failed, [] { DailyLoginManager::Instance().Renew(); });
}

void BigGift::Show(const DailyLoginBigGiftData& gift, const DailyLoginSave& save, bool isFirst) {
  using State = CollectableReward::RewardState;
  const int64_t daysLeft = std::max<int64_t>(0, gift.LoginRequirement - save.TotalDailyLoginCount);
  _daysText->SetText(daysLeft > 1    ? Localize("IDS_DAILYLOGIN_DAYS_LEFT", {daysLeft})
                     : daysLeft == 1 ? Localize("IDS_DAILYLOGIN_TOMORROW")
                                     : Localize("IDS_DAILYLOGIN_READY"));
  _gift->AheadText = "IDS_DAILYLOGIN_TOO_EARLY";
  _gift->Show(gift);
  _gift->OnCollect([] { return DailyLoginReward_Request(DailyLoginReward_Request::BIG_GIFT); });
  _gift->Before = nullptr;
  if (CanJoin()) _gift->Before = &OfferMembership;
  _gift->SetState(daysLeft == 0 && isFirst ? State::ReadyToCollect : State::Available);
}

}  // namespace Zal
