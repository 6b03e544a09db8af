#include "features/raids/matchmaking/loop_congregate_controller.h"

#include "events/lobby_events.h"
#include "net/auth/loop_congregate.h"
#include "session/framework/orvex_net_wrapper.h"

namespace Zal {

using EventDelegate::LoopCongregateResult;
using OrvexNet::CongregateErrorReason;

void LoopCongregateController::GoToServer(const Ptr<LobbyData>& lobby) {
  if (_isMoving) return EventDelegate::FireLoopCongregate(lobby, LoopCongregateResult::AlreadyInProgress);
  _isMoving = true;
  Move(lobby).Forget();
}

Engine::Task<> LoopCongregateController::Move(Ptr<LobbyData> lobby) {
  const auto congregate = OrvexNetWrapper::GetService<OrvexNet::LoopCongregate>();
  const Ptr<OrvexNet::CongregateError> error =
      co_await congregate->GoToServerAsync(lobby->LobbyLoopAccessToken);
  _isMoving = false;
  EventDelegate::FireLoopCongregate(lobby,
                                    !error ? LoopCongregateResult::Success
                                    : error->Reason() == CongregateErrorReason::NoLoginServicesAvailable
                                        ? LoopCongregateResult::NoLoginServicesFound
                                        : LoopCongregateResult::Failure);
}

}  // namespace Zal
