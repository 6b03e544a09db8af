// Celebrates that the player can fight from now on. His tap shortens it; then the tab of battles draws him there.
#pragma once
#include "engine/animation/animator.h"
#include "engine/interface/button.h"
#include "engine/interface/canvas.h"
#include "engine/interface/image.h"
#include "engine/interface/text.h"
#include "engine/scene/template.h"
#include "fx/interface/light_rays.h"
#include "ui/shell/open_panel.h"

namespace Zal {

class BattleUnlockAnimation : public Engine::Component {
 public:
  static void Show(const Engine::Template<BattleUnlockAnimation>& original, Engine::SceneObject* parent) {
    Engine::Instantiate(original, parent);
  }

  void Describe(Engine::Fields& fields) override;
  void ArrangeTemplate() override;

  void FinishAnimation() { _animator->SetTrigger("Finish"); }
  // Called by the animation.
  void OnAnimationFinished();

 private:
  void OnCreated() override;
  void OnFrame() override;

  Engine::Ref<Engine::Canvas> _canvas;
  Engine::Ref<Engine::Animator> _animator;
  Engine::Ref<LightRays> _light;
  Engine::Ref<Engine::Button> _button;
  Engine::Ref<Engine::Image> _battleIcon;
  Engine::Ref<Engine::Text> _title;
  bool _isArrowShown = false;
  OpenPanel _open;
};

}  // namespace Zal
