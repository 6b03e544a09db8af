#include "store/purchases/in_app_purchase_controller.h"

#include <algorithm>
#include <optional>

#include "analytics/hub/analytics_utilities.h"
#include "analytics/hub/tracked_resources.h"
#include "base/values/text.h"
#include "commands/account/get_player_status.h"
#include "commands/framework/ask.h"
#include "commands/store/first_membership.h"
#include "core/logging/log_handler.h"
#include "core/logging/log_wrapper.h"
#include "core/util/localize.h"
#include "data/framework/running_game.h"
#include "engine/core/contains.h"
#include "events/player_events.h"
#include "events/shell_events.h"
#include "events/store_events.h"
#include "features/missed_rewards/popup_missed_rewards.h"
#include "features/rewards/reward_collect_controller.h"
#include "session/framework/orvex_net_wrapper.h"
#include "session/login/login_manager.h"
#include "session/player/player_save.h"
#include "session/states/current_state.h"
#include "session/states/game_state_controller.h"
#include "session/time/network_timer.h"
#include "store/purchases/store_error.h"
#include "ui/main_menu/main_menu_sequencer.h"
#include "ui/popups/generic/purchase_cover.h"
#include "ui/widgets/toaster.h"

namespace Zal {

namespace {

const LogLayer& Logger = LogHandler::GetLogger("ZAL.Store.InAppPurchase.Controller");

// While the player pays elsewhere, the session waits for him.
class WaitForPayment {
 public:
  WaitForPayment() { SetDisconnecting(false); }
  ~WaitForPayment() { SetDisconnecting(true); }
  WaitForPayment(const WaitForPayment&) = delete;
  WaitForPayment& operator=(const WaitForPayment&) = delete;

 private:
  static void SetDisconnecting(bool isOn) {
    if (LoginManager::IsValid()) LoginManager::Instance().ShouldDisconnectUponBackground = isOn;
  }

  const PurchaseCover _cover;
};

// What the player has decided himself needs no support.
void Explain(const PurchaseError& error) {
  const auto fail = [&error](const char* text) {
    Logger.LogWarning("A purchase has failed:\n" + error.ToText());
    ShowStoreError(text, nullptr, "IDS_STORE_ERROR_TITLE", "", error.GetHierarchicalErrorCode());
  };
  switch (error.Reason()) {
    case PurchaseErrorReason::UserCancelled:
      return ShowStoreError("IDS_STORE_PURCHASE_CANCELLED", nullptr, "IDS_STORE_CANCELLATION_TITLE");
    case PurchaseErrorReason::PurchaseDeferred:
      return ShowStoreError("IDS_STORE_PURCHASE_DEFERRED", nullptr, "IDS_STORE_DEFERRED_TITLE");
    case PurchaseErrorReason::PaymentDeclined:
      return fail("IDS_STORE_PAYMENT_DECLINED");
    case PurchaseErrorReason::ExistingPurchasePending:
      return ShowStoreError("IDS_STORE_PURCHASE_PENDING");
    case PurchaseErrorReason::Request:
    case PurchaseErrorReason::PurchasingUnavailable:
      return fail("IDS_STORE_PURCHASING_UNAVAILABLE");
    default:
      return fail("IDS_STORE_PRODUCT_UNAVAILABLE");
  }
}
void Explain(PurchaseErrorReason reason) { Explain(PurchaseError(reason)); }

}  // namespace

void InAppPurchaseController::OnEnabled() {
  _listeners.Add(EventDelegate::WarmUpStore, [this] {
    if (!CanMakePurchases()) Initialize().Forget();
  });
  _listeners.Add(EventDelegate::ResourcesRetrieved, [this] { _latest.clear(); });
}

// Payments that took a while, or whose answer was lost. What waits when the main menu opens is its step StoreState's.
void InAppPurchaseController::OnFrame() {
  const double now = GetWorld().Clock.UnscaledTime();
  if (now < _nextLook || _isPaying) return;
  _nextLook = now + SECONDS_BETWEEN_LOOKS;
  const bool isPlaying = GameStateController::IsValid() && IsAt(GameState::MainMenu) &&
                         !MainMenuSequencer::IsUnderWay() && NetworkTimer::IsServerTimeAvailable();
  const auto isNew = [this](const Transaction& paid) { return !_refused.contains(paid.Id); };
  if (isPlaying && std::ranges::any_of(PlatformStore::Unconfirmed(), isNew))
    DeliverPaid(Delivery::Celebrated).Forget();
}

// --- Products

Engine::Task<> InAppPurchaseController::Initialize() {
  const Engine::Ref<InAppPurchaseController> self = this;
  const auto answer = co_await Ask(GetProductList_Request());
  if (!self) co_return;
  using Reason = StoreInitializationErrorReason;
  const bool isAnswered = answer && answer->Ok;
  if (isAnswered) _products = answer->Products;
  _initializationError = nullptr;
  if (!isAnswered || _products.empty()) {
    _initializationError =
        New<StoreInitializationError>(isAnswered ? Reason::NoProductsAvailable : Reason::Request);
    Logger.LogWarning("The store can't begin:\n" + _initializationError->ToText());
  }
  if (isAnswered) EventDelegate::FireUpdateRealMoneyItemsAvailability(CanMakePurchases());
  EventDelegate::FireInAppPurchaseInitialized(_initializationError);
}

Engine::Task<> InAppPurchaseController::Connect() {
  const Engine::Ref<InAppPurchaseController> self = this;
  std::optional<WaitForPayment> wait(std::in_place);
  co_await Initialize();
  wait.reset();
  if (!self || !CanMakePurchases()) Explain(PurchaseErrorReason::PurchasingUnavailable);
}

const MoneyProduct* InAppPurchaseController::FindProduct(const std::string& productKey) const {
  const auto product = std::ranges::find(_products, productKey, &MoneyProduct::ProductKey);
  return product == _products.end() ? nullptr : &*product;
}

std::string InAppPurchaseController::PriceText(const std::string& productKey) const {
  const MoneyProduct* const product = FindProduct(productKey);
  if (!product) return "";
  const std::string cents = std::to_string(100 + product->PriceInCent % 100).substr(1);
  return Localize("IDS_MONEY", {product->PriceInCent / 100, cents});
}

// --- A purchase

void InAppPurchaseController::OfferToConnect() {
  ShowStoreError("IDS_STORE_NOT_CONNECTED_ERROR", {this, [this] { Connect().Forget(); }},
                 "IDS_STORE_ERROR_TITLE", "IDS_CONNECTION",
                 _initializationError ? _initializationError->GetHierarchicalErrorCode() : "");
}

Engine::Task<ErrorStore> InAppPurchaseController::Purchase(Ptr<StoreItemObject> item, PurchaseOrigin origin) {
  const Engine::Ref<InAppPurchaseController> self = this;
  if (_isPaying || !CanMakePurchases()) {
    if (_isPaying) {
      Explain(PurchaseErrorReason::ExistingPurchasePending);
    } else {
      OfferToConnect();
    }
    co_return ErrorStore::Failed;
  }
  if (IsUnderWay(item->ItemGUID)) {
    Explain(PurchaseErrorReason::PurchaseDeferred);
    co_return ErrorStore::Failed;
  }
  _isPaying = true;
  const auto paying = Pay(item, origin);
  ErrorStore error = ErrorStore::Failed;
  try {
    error = co_await paying;
  } catch (...) {
    LogWrapper::LogException();
  }
  if (!self) co_return error;
  _isPaying = false;
  _nextLook = GetWorld().Clock.UnscaledTime() + SECONDS_BETWEEN_LOOKS;  // the goods come behind the answer
  co_return error;
}

Engine::Task<ErrorStore> InAppPurchaseController::Pay(Ptr<StoreItemObject> item, PurchaseOrigin origin) {
  std::optional<WaitForPayment> wait(std::in_place);
  RealMoneyPurchaseIntent_Request intent;
  intent.ProductKey = item->ItemCost->RealMoneyCost->ProductKey;
  intent.StoreItemGuid = item->ItemGUID;
  const auto answer = co_await Ask(intent);
  if (!HasSucceeded(answer)) {
    wait.reset();
    const bool isSoldOut = answer && answer->Result == CommandResults::NO_PURCHASES_LEFT;
    if (isSoldOut) {
      ShowStoreError("IDS_SOLD_OUT");
    } else {
      Explain(answer ? PurchaseErrorReason::ProductUnavailable : PurchaseErrorReason::Request);
    }
    co_return isSoldOut ? ErrorStore::NotEnoughPurchases : ErrorStore::Failed;
  }
  Instance()._wanted[item->ItemGUID] = {item, origin};
  const PaymentResult paid = co_await PlatformStore::Purchase(item, Instance().PriceText(intent.ProductKey));
  if (paid.Error) {
    EventDelegate::FireInAppPurchaseDoneEvent(nullptr, New<PurchaseError>(*paid.Error));
    wait.reset();
    Explain(*paid.Error);
    co_return ErrorStore::Failed;
  }
  Instance()._latest.insert(paid.Transaction->Id);
  const Registered registered = co_await Register(*paid.Transaction, Delivery::Celebrated);
  wait.reset();
  if (registered == Registered::Unseen) {
    ShowUnseen({*paid.Transaction}).Forget();
  } else if (registered != Registered::Here) {
    ShowStoreError("IDS_STORE_GOODS_LATER", nullptr, "IDS_STORE_DEFERRED_TITLE");
  } else if (Instance()._asGems.contains(paid.Transaction->Id)) {
    Instance().Start(Instance().NameArrived(*paid.Transaction));
  }
  co_return ErrorStore::None;
}

// Nobody pays twice for the same because the first payment takes a while.
bool InAppPurchaseController::IsUnderWay(const std::string& storeItemGuid) const {
  return std::ranges::any_of(PlatformStore::UnderWay(), [&](const Transaction& paid) {
    return paid.StoreItemGuid == storeItemGuid && !_refused.contains(paid.Id);
  });
}

void InAppPurchaseController::CountPayment(const std::string& productKey) const {
  PlayerSave::Instance().PlayerStatus->LastIapTimestamp = NetworkTimer::GetServerTime();
  const MoneyProduct* const product = FindProduct(productKey);
  if (!product || !OrvexNetWrapper::IsUsable()) return;
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  session->UpdateTotalSpent(session->TotalSpent().value_or(0) + product->PriceInCent);
  // What is told of paying players alone goes by this, also before it is fetched again.
  PlayerSave::Instance().PlayerStatus->TotalSpent = *session->TotalSpent();
}

// --- From the payment to the goods

void InAppPurchaseController::ReportPaid(const RegisterPayment_Request& payment) {
  if (!PlatformStore::MarkReported(payment.TransactionId)) return;
  const Transaction paid{
      .Id = payment.TransactionId, .ProductKey = payment.ProductKey, .StoreItemGuid = payment.StoreItemGuid};
  const auto wanted = _wanted.find(payment.StoreItemGuid);
  const auto& [item, origin] =
      wanted != _wanted.end() ? wanted->second
                              : std::pair(StoreItemObject::Find(payment.StoreItemGuid), PurchaseOrigin());
  EventDelegate::FireInAppPurchaseDoneEvent(
      New<IRegisterTransactionInformation>(paid, item, origin.Context, origin.SubContext), nullptr);
}

// With what it has brought. The game may have heard of that from the server meanwhile.
void InAppPurchaseController::ReportLost(const Transaction& paid, const RegisterPayment_Request& payment,
                                         const RegisterPayment_Response& answer) {
  if (answer.LostReport) {
    for (const Ptr<LogEventData>& event : answer.LostReport->evt)
      if (event->properties) (*event->properties)[IS_AHEAD_OF_GAME] = _latest.contains(paid.Id);
    AnalyticsUtilities::LogEventFromTrackData(*answer.LostReport);
  }
  ReportPaid(payment);
}

// The goods come right behind the answer, and with them the device forgets the payment (setup.cpp).
Engine::Task<InAppPurchaseController::Registered> InAppPurchaseController::Register(Transaction transaction,
                                                                                    Delivery delivery) {
  RegisterPayment_Request request;
  request.TransactionId = transaction.Id;
  request.ProductKey = transaction.ProductKey;
  request.StoreItemGuid = transaction.StoreItemGuid;
  request.IsLate = delivery == Delivery::Together;
  request.IsReported = transaction.IsReported;
  const auto answer = co_await Ask(request);
  if (!answer || !IsValid()) co_return Registered::Unanswered;
  if (!HasSucceeded(answer) && answer->Result != CommandResults::OPERATION_ALREADY_PROCESSED) {
    Logger.LogError("A payment was refused: " + transaction.Id + ", " + answer->Result);
    Instance()._refused.insert(transaction.Id);
    co_return Registered::Refused;
  }
  if (HasSucceeded(answer)) {
    Instance().CountPayment(transaction.ProductKey);
  } else {
    Instance().ReportLost(transaction, request, *answer);
  }
  if (answer->IsWorth) Instance()._asGems.insert(transaction.Id);
  if (answer->IsWelcomed) Instance()._welcomed.insert(transaction.Id);
  const bool isOnItsWay = HasSucceeded(answer) && delivery == Delivery::Celebrated;
  const bool isUnseen =
      !isOnItsWay && Engine::Contains(PlatformStore::UnderWay(), transaction.Id, &Transaction::Id);
  const MoneyProduct* const product = Instance().FindProduct(transaction.ProductKey);
  if (product && product->SubscriptionId > 0)
    EventDelegate::FireSubscriptionBought(SubscriptionType::Regular);
  co_return isUnseen ? Registered::Unseen : Registered::Here;
}

Engine::Task<> InAppPurchaseController::DeliverPaid(Delivery delivery) {
  if (_isDelivering || _isPaying) co_return;
  const Engine::Ref<InAppPurchaseController> self = this;
  _isDelivering = true;
  std::vector<Transaction> unseen;
  std::vector<Transaction> paid = PlatformStore::Unconfirmed();
  std::ranges::stable_partition(
      paid, [this](const Transaction& transaction) { return !_unanswered.contains(transaction.Id); });
  for (const Transaction& transaction : paid) {
    const auto registering = Register(transaction, delivery);
    Registered registered = Registered::Unanswered;
    try {
      registered = co_await registering;
    } catch (...) {
      LogWrapper::LogException();
    }
    if (registered == Registered::Unanswered) {
      if (self) _unanswered.insert(transaction.Id);
      break;
    }
    if (registered == Registered::Unseen) unseen.push_back(transaction);
    if (registered == Registered::Here && self) Start(NameArrived(transaction));
  }
  if (self) _isDelivering = false;
  if (unseen.empty()) co_return;
  co_await ShowUnseen(std::move(unseen));
}

Engine::Routine InAppPurchaseController::NameArrived(Transaction paid) {
  const auto isComing = [&paid] {
    return Engine::Contains(PlatformStore::UnderWay(), paid.Id, &Transaction::Id) ||
           RewardCollectController::Instance().IsCollecting();
  };
  while (isComing()) co_await Engine::Seconds(0.2f);
  // After a cut line, the same payment is registered again.
  if (_named.insert(paid.Id).second)
    ToasterNotificationCenter::Instance().PostLocalizedText(ExplainGoods({paid}));
}

std::string InAppPurchaseController::ExplainGoods(const std::vector<Transaction>& paid) const {
  std::vector<std::string> bought, gems;
  for (const Transaction& each : paid)
    (_asGems.contains(each.Id) ? gems : bought).push_back(Localize(each.NameKey));
  std::vector<std::string> sentences;
  if (!bought.empty()) sentences.push_back(Localize("IDS_STORE_ARRIVED", {Orvex::Join(bought, ", ")}));
  if (!gems.empty()) sentences.push_back(Localize("IDS_STORE_ARRIVED_AS_GEMS", {Orvex::Join(gems, ", ")}));
  return Orvex::Join(sentences, "\n");
}

// With all that a purchase may change besides. The line may break once more: until the goods are here, the device remembers
// what was paid.
Engine::Task<> InAppPurchaseController::ShowUnseen(std::vector<Transaction> paid) {
  std::string explained = Instance().ExplainGoods(paid);
  for (const Transaction& transaction : paid) {
    Instance()._named.insert(transaction.Id);
    if (Instance()._welcomed.contains(transaction.Id)) explained += "\n" + Localize(FIRST_MEMBERSHIP_WHERE);
  }
  const auto confirm = [paid = std::move(paid)] {
    Ask(GetStoreItemsList_Request()).Forget();
    Ask(GetPlayerStatus_Request()).Forget();
    for (const Transaction& transaction : paid) {
      PlatformStore::Confirm(transaction.Id);
      TellPurchaseDone(transaction.StoreItemGuid, ErrorStore::None);
    }
  };
  return PopupMissedRewards::OpenForNewOnes(confirm, explained);
}

}  // namespace Zal
