// Opens a battle: the players face each other, in modes that show it, and then a banner says what wins the battle, with a
// mark for each point that it takes. Above it stands the arena's sign.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "ui/widgets/images/arena_icon.h"

namespace Zal {

class MatchIntroController : public Engine::Component {
 public:
  static constexpr size_t TOTAL_POINT_SLOT_COUNT_CAMPAIGN = 4;

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  void OnEnabled() override;

  void Begin();
  void ShowObjective();
  void SetObjective(const std::string& text, int32_t points);
  Engine::Routine PlayBanner();

  Engine::Ref<Engine::GradientImage> _face;
  Engine::Ref<Engine::CanvasGroup> _look;
  Engine::Ref<ArenaIcon> _arena;
  Engine::Ref<Engine::Text> _introText;
  std::vector<Engine::Ref<Engine::Image>> _points;
  bool _isFacingOff = false;
  bool _hasFightBegun = false;
};

}  // namespace Zal
