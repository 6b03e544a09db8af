// Offers something to do for a price, or for nothing, while there is time. The player may also leave it. Whether he can pay,
// the action looks itself (UpSale).
#pragma once
#include "core/params/parameter_key.h"
#include "data/records/resources/resource_cost.h"
#include "ui/popups/generic/popup_ok.h"
#include "ui/widgets/price_button.h"
#include "ui/widgets/timer.h"

namespace Zal {

class PopupActionCostWithBack : public PopupOk {
 public:
  static constexpr std::string_view POPUP_ID = "PopupActionCostWithBack";
  // Besides those of PopupOk
  static constexpr Key<Ptr<IResourceCost>> COST = "Cost";          // none when it is free
  static constexpr Key<int64_t> TIME_REMAINING = "TimeRemaining";  // milliseconds
  static constexpr Key<Callback<>> CANCEL_ACTION = "on_cancel";

  void Describe(Fields& fields) override;

 protected:
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  Ref<Timer> _timerText;
  Ref<PriceButton> _buyButton;
  Ref<Button> _closeButton;
};

}  // namespace Zal
