#include "session/start_up/amount_spent.h"

#include "commands/framework/ask.h"
#include "commands/session/total_spent.h"
#include "net/runtime/session_information.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

void AmountSpent::TellAfterLogin(int64_t saved) {
  if (!OrvexNetWrapper::IsUsable()) return;
  const int64_t spent = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>()->TotalSpent().value_or(0);
  if (spent == saved) return;
  SetTotalSpent_Request request;
  request.TotalSpent = spent;
  Ask(request).Forget();
}

void AmountSpent::Agree(int64_t saved) {
  if (!OrvexNetWrapper::IsUsable()) return;
  const auto session = OrvexNetWrapper::GetService<OrvexNet::SessionInformation>();
  if (saved > session->TotalSpent().value_or(0)) return session->UpdateTotalSpent(saved);
  TellAfterLogin(saved);
}

}  // namespace Zal
