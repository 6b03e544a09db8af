// Asks the server for the gift after a purchase, and again once its next reward is due; then opens the popup as soon as the
// player has time for it. There once, and in every scene. Main thread.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class FtciManager : public ComponentSingleton<FtciManager> {
 public:
  // Until the next reward of the running gift opens.
  static std::optional<int64_t> SecondsUntilNextReward();

  // After a purchase, until the player has seen the gift that it brought, or there is none. Then comes
  // EventDelegate::PopupFtciOfferDoneEvent.
  bool IsWaitingForNewGift() const { return _isWaiting; }

 private:
  void OnEnabled() override;
  void OnFrame() override;

  void OnSaveRetrieved();
  Engine::Routine LookForNewGift();
  void AskWhenDue(double now);

  bool _hasNews = false, _isWaiting = false;
  double _nextLook = 0, _nextRequest = 0;
};

}  // namespace Zal
