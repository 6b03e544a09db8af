// Keeps the links by which players came, or that they opened while they played, until they can follow them, through the
// tutorial and the end of the game. A link belongs to the account for which it came: who logs in on the same device as somebody
// else has his own. There once, and in every scene.
#pragma once
#include "core/prefs/account_list.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class WaitingLinks : public ComponentSingleton<WaitingLinks> {
 public:
  // The present one has led where it leads, or never will. The one that came before it is next.
  void Forget();
  // There is one that he can follow now. Whoever is in the middle of something stays there.
  static bool IsOneDue();

 private:
  void OnCreated() override;
  void OnFrame() override;
  void OnPlayerThere();
  void LeaveForMenu();
  void Keep(const std::string& address);

  AccountList<std::string> _links{"waiting_links_"};
  struct {
    std::string Address;
    double Time = 0;
  } _followed;  // the latest one
};

}  // namespace Zal
