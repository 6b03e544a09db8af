// Shows over the screen how far new points bring the player: they fly to the bar of his battle pass, which fills. It goes
// away by itself, and lets touches through.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/image.h"
#include "features/battle_pass/pass_progress_bar.h"
#include "fx/interface/data_icons.h"

namespace Zal {

class PassProgressTip : public Engine::Component {
 public:
  // From where he was before to where he is now.
  static void Show(Engine::SceneObject& owner, const BattlePassSave& former);

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

 private:
  Engine::Routine FillAndGo(BattlePassSave former);

  Engine::Ref<Engine::GradientImage> _plate;
  Engine::Ref<Engine::CanvasGroup> _group;
  Engine::Ref<Engine::Text> _title;
  Engine::Ref<PassProgressBar> _progress;
  Engine::Ref<DataIconInstantiation> _icons;
};

}  // namespace Zal
