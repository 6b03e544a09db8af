// What advertisers offer, such as a video for which the player gets something. The platform brings it; where there is
// none, nothing is ever ready, and nobody is offered anything. World::Get<Offerwall>().
#pragma once
#include <functional>
#include <string>

namespace Zal {

class Offerwall {
 public:
  using Answer = std::function<void(bool)>;

  // What the platform does: calls back once it knows whether there is something, or once the player has seen it.
  std::function<void(const std::string& placement, const Answer& isReady)> Prepare;
  std::function<void(const std::string& placement, const Answer& isSeen)> Show;

  // A placement says where in the game the player is.
  void InitializePlacement(const std::string& placement, const Answer& isReady) const {
    Prepare ? Prepare(placement, isReady) : isReady(false);
  }
  void ShowOfferwall(const std::string& placement, const Answer& isSeen) const {
    Show ? Show(placement, isSeen) : isSeen(false);
  }
};

}  // namespace Zal
