// What the player has begun on a page and would lose by leaving it: a filled recycling tank, a conversion of DNA.
// What he taps there to go elsewhere asks him first: tabs, Back, the counters of coins and gems.
//
//   const auto leave = [this] { GoToStore(); };
//   if (!UnfinishedWork::AsksFirst({this, leave})) leave();
//
// What leads him away otherwise, such as a notification, doesn't ask: nothing but his choice is lost.
#pragma once
#include "core/params/callback.h"
#include "core/singleton/component_singleton.h"

namespace Zal {

class UnfinishedWork : public ComponentSingleton<UnfinishedWork> {
 public:
  enum class Kind { None, Recycling, Conversion };
  static Kind Find();
  // False when there is nothing to ask. Otherwise a popup does, and takes him where he wanted to go.
  static bool AsksFirst(const Callback<>& leave);

 private:
  void OnCreated() override;

  bool _isTankFilled = false;
  bool _isConverting = false;
};

}  // namespace Zal
