// Covers the screen with the note that a purchase is under way, as long as it lives. It goes along with whoever waits, as an
// InputBlock does:
//
//   const PurchaseCover cover;
//   const auto answer = co_await paying;
//
//   BuyCovered(request).Forget();   // a purchase that its TakeOver brings to its end
//
// The last one of several uncovers the screen. Main thread.
#pragma once
#include "commands/framework/ask.h"

namespace Zal {

class PurchaseCover {
 public:
  PurchaseCover();

 private:
  std::shared_ptr<const void> _popup;  // all covers share it
};

template <class Request>
Engine::Task<> BuyCovered(Request request) {
  const PurchaseCover cover;
  co_await Ask(std::move(request));
}

}  // namespace Zal
