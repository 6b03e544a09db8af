// What welcomes a player who comes back after a long time: a gift, a login calendar, offers for him alone, and a pass of which
// he reaches steps with missions. The server decides who gets it, and how long. Main thread.
#pragma once
#include "commands/returning/welcome_back_save.h"
#include "core/singleton/component_singleton.h"
#include "data/records/events/feature_events.h"
#include "data/records/events/welcome_back_events.h"
#include "store/catalogue/store_manager.h"

namespace Zal {

class WelcomeBackManager : public ComponentSingleton<WelcomeBackManager> {
 public:
  // None when it has had its time, or he has it.
  static Ptr<WelcomeBackGiftEvent> Gift();
  // While the main menu opens, it is about to come, or he looks at what it brings: others wait.
  static bool IsGiftAhead();
  // Those that he can still take.
  static std::vector<Ptr<StoreItem>> Offers();
  // None when he has none, or it is over.
  static const WBReturnerPass* Pass();
  // A login calendar of his own, with something still in it; or none.
  static Ptr<LoginCalendarEvent> Calendar();
  // What opens its paid track; none when that isn't sold.
  static Ptr<StoreItemObject> PaidTrack();
  // The first step with something to collect.
  static std::optional<int32_t> FirstToCollect(const WBReturnerPass& pass);

  // Whether something is left for him to look at.
  static bool IsThere() { return Pass() || !Offers().empty() || Calendar(); }

 private:
  void OnEnabled() override;
  void TakeOverOffers();
  static void FetchPass();
  static void ShowBadges();

  StoreManager::Offers _offers;  // all that run
};

}  // namespace Zal
