// Warns the player, once on each map and for a while, that the device doesn't know well where he is.
#pragma once
#include "engine/interface/image.h"
#include "engine/interface/text.h"

namespace Zal {

class ShowGpsAccuracyBannerListener : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  float BannerTime = 15;  // seconds

 private:
  void OnEnabled() override;
  Engine::Routine ShowBanner();

  void SetShown(bool isShown);

  Engine::Ref<Engine::Image> _plate;
  Engine::Ref<Engine::Text> _gpsAccuracyBanner;
  bool _wasShown = false;
};

}  // namespace Zal
