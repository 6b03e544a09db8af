// The map's looks, each for some parts of the day: the colours of its layers, and the sky and haze around it. The
// one for the present part is chosen when the map is created, and takes on the colours of a season that a live event
// brings.
#pragma once
#include <string>
#include <vector>

#include "data/framework/running_game.h"
#include "data/records/map/radar_setting.h"
#include "engine/math/vector.h"
#include "engine/scene/component.h"
#include "map/town/sky.h"

namespace Zal {

struct TownColours;

class MapTexturer : public Engine::Component {
 public:
  struct LayerModifier {
    std::string LayerName;
    Engine::Colour Colour;
  };
  struct Style {
    std::vector<DayMoment> DayMoments;
    std::vector<LayerModifier> Modifiers;
    Engine::Colour Fogcolor, AmbienColor;

    bool IsFor(DayMoment moment) const;
  };

  // The town's, unless others are set before. The first one for a moment counts, or else the first one at all.
  std::vector<Style> Styles;

  // Chooses by the time where the map lies.
  void Init();
  const Style& CurrentStyle() const { return _style; }

 private:
  void OnCreated() override;
  void OnEnabled() override { Apply(); }
  // Sky and haze belong to the whole scene.
  void Apply();

  Style _style;
  bool _isChosen = false;
  Engine::Ref<TownSky> _sky;
};

}  // namespace Zal
