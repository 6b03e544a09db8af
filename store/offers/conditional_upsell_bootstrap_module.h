// Fetches what is offered after new arenas and levels. The game begins without it as well.
#pragma once
#include "commands/framework/ask.h"
#include "session/start_up/bootstrap_module.h"
#include "store/offers/conditional_upsell_offer_manager.h"

namespace Zal {

class ConditionalUpsellBootstrapModule : public BaseStateBootstrapModule {
 public:
  explicit ConditionalUpsellBootstrapModule(UserBootstrap& owner)
      : BaseStateBootstrapModule(owner, "ConditionalUpsell") {}

 private:
  void OnEnter() override {
    After(Ask(GetConditionalUpsell_Request()), [this](const Ptr<GetConditionalUpsell_Response>& answer) {
      if (answer && answer->Ok)
        ConditionalUpsellOfferManager::Instance().ParseServerResponse(*answer);
      else
        Logger.LogError("GetConditionalUpsell request failed");
      Done();
    });
  }
};

}  // namespace Zal
