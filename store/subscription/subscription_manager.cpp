#include "store/subscription/subscription_manager.h"

#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/mail/mail_commands.h"
#include "data/manager/data_manager.h"
#include "events/player_events.h"
#include "events/session_events.h"
#include "events/store_events.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

constexpr const char* PRODUCT = "com.orvex.tamrik2.subscription10_monthly";

SubscriptionType CurrentType() {
  return SubscriptionType(PlayerSave::Instance().PlayerStatus->CurrentSubscriptionType);
}

Engine::Task<> DeliverPaid(SubscriptionManager::Answer answer) {
  if (!InAppPurchaseController::IsValid()) co_return answer(false);
  co_await InAppPurchaseController::Instance().DeliverPaid(InAppPurchaseController::Delivery::Celebrated);
  answer(PlatformStore::Unconfirmed().empty());
}

}  // namespace

bool SubscriptionManager::IsSubscribed() { return CurrentType() != SubscriptionType::None; }

bool SubscriptionManager::HasNeverSubscribed() {
  const PlayerStatus& status = *PlayerSave::Instance().PlayerStatus;
  return !status.FirstTimeSubscription && status.NbTimesSubscribed < 1;
}

Ptr<StoreItem> SubscriptionManager::FindProduct() {
  if (!StoreManager::IsValid()) return nullptr;
  return StoreManager::Instance().GetStoreItem(DataManager::Instance().GetStoreItemGUID(PRODUCT));
}

bool SubscriptionManager::IsPaymentUnderWay() {
  const auto product = FindProduct();
  return product && InAppPurchaseController::IsValid() &&
         InAppPurchaseController::Instance().IsUnderWay(product->Guid());
}

void SubscriptionManager::OnEnabled() {
  _wasSubscribed = IsSubscribed();
  RestoreTransactions = [](Answer answer) { DeliverPaid(std::move(answer)).Forget(); };
  _listeners.Add(EventDelegate::SubscriptionBought, [this](SubscriptionType) { StartSubscriptionCheck(); });
  _listeners.Add(EventDelegate::UserReconnected, this, &SubscriptionManager::StartSubscriptionCheck);
  _listeners.Add(EventDelegate::PlayerStatusRetrieved, [this](const Ptr<GetPlayerStatus_Response>& answer) {
    if (answer && answer->Ok) _end = answer->MembershipEnd;
  });
}

// It ends by the server's clock, also while he plays. What he has bought in the web is known by his status alone.
void SubscriptionManager::OnFrame() {
  if (IsSubscribed() != _wasSubscribed) StartSubscriptionCheck();
  // Once its time is over, only the server can tell whether it goes on.
  constexpr double SECONDS_AFTER_END = 2;
  const bool isOver = _end > 0 && NetworkTimer::GetServerTime() >= _end;
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _latestCheck + (isOver ? SECONDS_AFTER_END : SECONDS_BETWEEN_CHECKS)) return;
  _latestCheck = now;
  if (IsSubscribed()) StartSubscriptionCheck();
}

void SubscriptionManager::StartSubscriptionCheck() {
  if (!std::exchange(_isChecking, true)) Start(Check());
}

Engine::Routine SubscriptionManager::Check() {
  const auto answer = co_await Ask(GetPlayerStatus_Request());
  _isChecking = false;
  const bool isSubscribed = IsSubscribed();
  if (std::exchange(_wasSubscribed, isSubscribed) != isSubscribed) {
    EventDelegate::FireSubscriptionStatusChanged(CurrentType());
    if (isSubscribed)
      Ask(GetMail_Request()).Forget();  // new members are welcomed
    else if (ToasterNotificationCenter::IsValid())
      ToasterNotificationCenter::Instance().Post("IDS_VIP_ENDED");
  }
  EventDelegate::FireSubscriptionStatusCheckDone(isSubscribed);
}

void SubscriptionManager::RestoreSubscription(Answer callback) { RestoreTransactions(std::move(callback)); }

}  // namespace Zal
