// Keeps the links by which players came until they can follow them, through the tutorial and the end of the game. A link
// belongs to the account for which it came: who logs in on the same device as somebody else has his own. There once, and in
// every scene.
#pragma once
#include "core/prefs/account_list.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class WaitingLinks : public ComponentSingleton<WaitingLinks> {
 public:
  // The present one has led where it leads, or never will.
  void Forget();

 private:
  void OnCreated() override;
  void OnPlayerThere();

  AccountList<std::string> _links{"waiting_links_"};
};

}  // namespace Zal
