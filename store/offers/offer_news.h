// Puts a badge on the store's tab for each new special offer, until the player has been in the store. There once, and in every
// scene.
#pragma once
#include "core/singleton/component_singleton.h"

namespace Zal {

class OfferNews : public ComponentSingleton<OfferNews> {
 private:
  void OnEnabled() override;
  static void Tell();
  static void MarkAsRead();
};

}  // namespace Zal
