// Moves a part of the interface out of the way while the emote tray is open, which would cover it:
//
//   _voteBanner->Owner().Add<AsideForEmotes>().Way = {0, 230};      // in ArrangeTemplate
#pragma once
#include "engine/scene/component.h"

namespace Zal {

class AsideForEmotes : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override { fields("Way", Way); }
  // Only before the tray opens for the first time.
  Engine::Vector2 Way;

 private:
  void OnCreated() override;
  void Move(bool isTrayOpen);

  bool _isAside = false;
};

}  // namespace Zal
