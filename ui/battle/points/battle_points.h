// Which side is ahead, as a bar that both share: the line between them moves to the side that loses.
#pragma once
#include <map>

#include "engine/interface/image.h"

namespace Zal {

class BattlePoints : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  // The player's part of the bar; half of it while nobody is ahead.
  float PlayerShare() const { return _share; }

 private:
  void OnEnabled() override;
  void OnFrame() override;
  void SetPoints(int32_t teamIndex, int32_t points);

  Engine::Ref<Engine::GradientImage> _opponentPart, _playerPart;
  Engine::Ref<Engine::Image> _battleIcon;
  std::map<int32_t, int32_t> _points;  // by team
  float _share = 0.5f, _shown = 0.5f;
};

}  // namespace Zal
