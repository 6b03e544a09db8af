#include "core/setup/setup.h"

#include "commands/framework/define_command.h"
#include "core/setup/definitions.h"
#include "events/store_events.h"
#include "features/rewards/collect.h"
#include "session/player/game_answers.h"
#include "session/player/player_save.h"
#include "store/catalogue/store_manager.h"
#include "store/purchases/in_app_purchase_controller.h"
#include "store/purchases/store_state.h"

namespace Zal {

namespace {

void TakeOver(const GetStoreItemsList_Response& answer) {
  PlayerSave::Instance().Set(answer.Save);
  EventDelegate::FireStoreRebuilt();
}

void TakeOver(const BuyStoreItem_Response& answer) { TakeOverPurchase(answer, false); }

void TakeOver(const GiveBonusDNAReward_Response& answer) { Collect(answer); }

void TakeOver(const PostTransaction& goods) {
  if (!goods.Purchase || goods.Result != CommandResults::OK) return;
  PlatformStore::Confirm(goods.Purchase->TransactionId);
  TakeOverPurchase(*goods.Purchase, true);
  TellPurchaseDone(goods.Purchase->StoreItemId, ErrorStore::None);
}

// With the answer, since that tells analytics of the goods.
void TakeOver(const RegisterPayment_Request& request, const RegisterPayment_Response&) {
  if (InAppPurchaseController::IsValid()) InAppPurchaseController::Instance().ReportPaid(request);
}

bool CanMakePurchases() {
  return InAppPurchaseController::IsValid() && InAppPurchaseController::Instance().CanMakePurchases();
}
const MoneyProduct* FindProduct(const std::string& productKey) {
  return InAppPurchaseController::IsValid() ? InAppPurchaseController::Instance().FindProduct(productKey)
                                            : nullptr;
}

}  // namespace

const Setup STORE_PURCHASES([](Engine::World& world) {
  DefineCommand<GetStoreItemsList_Request>(world, &TakeOver);
  RaiseWithAnswers<GetStoreItemsList_Request>(world, &EventDelegate::FireStoreItemsListRetrieved);
  DefineCommand<BuyStoreItem_Request>(world, &TakeOver, {.Refused = Refusal::Explained});
  DefineCommand<GiveBonusDNAReward_Request>(world, &TakeOver, {.Refused = Refusal::Unasked});
  DefineCommand<GetProductList_Request>(world);
  DefineCommand<RealMoneyPurchaseIntent_Request>(world, {.Refused = Refusal::Explained});
  DefineCommand<RegisterPayment_Request>(world, &TakeOver);
  DefinePush<PostTransaction>(world, &TakeOver);
  DefineManager<InAppPurchaseController>(world);
  DefineMainMenuStep<StoreState>(world);
  Answer<&RunningGame::CanMakePurchases>(&CanMakePurchases);
  Answer<&RunningGame::IsProductAvailable>(
      [](const std::string& product) { return FindProduct(product) != nullptr; });
  Answer<&RunningGame::LocalizedPrice>([](const std::string& product) {
    return FindProduct(product) ? InAppPurchaseController::Instance().PriceText(product) : "";
  });
  world.Get<StoreRules>().UpdatePrice = [](RealMoneyCostObject& cost) {
    const MoneyProduct* const product = FindProduct(cost.ProductKey);
    cost.PriceInCent = product ? product->PriceInCent : 0;
  };
});

}  // namespace Zal
