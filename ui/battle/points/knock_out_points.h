// The points of one side as a row of marks: one for each creature of the others that must fall. A new point flies from the
// creature that fell to its mark, which fills when it arrives.
#pragma once
#include "battle/forward.h"
#include "engine/interface/image.h"
#include "engine/scene/template.h"

namespace Zal {

class KnockOutPoints : public Engine::Component {
 public:
  static constexpr size_t MOST_POINTS = 4;
  static constexpr float HEIGHT = 46;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // Whose points these are.
  void SetTeamIndex(int32_t teamIndex);
  int32_t TeamIndex() const { return _teamIndex; }
  int32_t ShownPoints() const { return _shown; }

 private:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void OnDisabled() override;

  void UpdatePoints(int32_t points);
  void Redraw();
  // Where the creature is seen that fell last, or the middle of the screen.
  Engine::Vector3 StartOfFlight() const;

  std::vector<Engine::Ref<Engine::Image>> _emptyPoints, _filledPoints;
  Engine::Ref<Engine::Image> _flyingPoint;
  Engine::Template<Engine::Image> _modePoint;  // what flies in its place in some modes
  int32_t _teamIndex = -1;
  int32_t _points = 0, _shown = 0;
  int32_t _fallenUnitId = 0;
  float _flight = 0;  // seconds since it began; below 0 for none
  Engine::Vector3 _start;
};

}  // namespace Zal
