// Small marks on the corners of a creature's card: its class, and when it is mostly to be met.
#pragma once
#include "data/records/creatures/creature_class.h"
#include "data/records/creatures/creature_tracker_config.h"
#include "ui/widgets/previews/preview_image_loader.h"

namespace Zal {

class CreatureClassIcon : public PreviewImageLoader {
 public:
  // For a dead creature's.
  static constexpr Engine::Colour DisabledColor{0.25f, 0.25f, 0.25f, 1};

  // Without a class, the icon stays as it is.
  void SetCreatureClass(const Engine::Ptr<CreatureClass>& data, bool isShown);
  // Nothing is shown for a class without an icon.
  void SetActive(bool isActive) { Owner().SetActive(isActive && _hasIcon); }
  void SetColor(const Engine::Colour& colour) { Owner().Get<Engine::Image>()->Colour = colour; }

 private:
  bool _hasIcon = false;
};

class CreatureTimeActiveIcon : public PreviewImageLoader {
 public:
  void SetTimeActive(TimePeriodInGeo timeActive, bool isShown);
  void SetActive(bool isActive) { Owner().SetActive(isActive); }
};

}  // namespace Zal
