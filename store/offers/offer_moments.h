// When the game may offer something of its own accord. Nobody is bothered in the tutorial or on his first day, nor again soon
// after the last offer; and it waits until he has time: no popup is open, and no reward is being shown. Main thread.
//
//   if (OfferMoments::MayOffer()) OfferMoments::Instance().Open([offer] { PopupOffer::Open(offer); });
#pragma once
#include <functional>

#include "core/singleton/component_singleton.h"
#include "events/game_state.h"

namespace Zal {

class OfferMoments : public ComponentSingleton<OfferMoments> {
 public:
  static bool MayOffer();
  // He was offered something just now.
  static void Remember();
  // In the main menu, with nothing else to look at.
  static bool IsPlayerFree();
  // The same in another part of the game, once it is there.
  static bool IsPlayerFreeIn(GameState state);

  // As soon as he is free. One offer at a time: a later one takes the place of one that still waits.
  void Open(std::function<void()> offer) { Wait(std::move(offer), false); }
  // The same for an offer that suits the creature's sheet which he has just entered: it opens there.
  void OpenInSheet(std::function<void()> offer) { Wait(std::move(offer), true); }

 private:
  void OnFrame() override;
  void Wait(std::function<void()> offer, bool isForSheet);

  std::function<void()> _offer;
  bool _isForSheet = false;
  double _freeSince = 0;
};

}  // namespace Zal
