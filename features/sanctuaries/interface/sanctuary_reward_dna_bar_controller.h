// How much DNA the player has of a species, as a bar that fills with what care brings: EventDelegate::StartLerpUp.
#pragma once
#include "core/params/parameters.h"
#include "creatures/cards/icon_exp_bar.h"

namespace Zal {

class SanctuaryRewardDnaBarController : public Engine::Component {
 public:
  void Describe(Engine::Fields& fields) override {
    fields("_controller", _controller, Engine::OnSameObject{});
  }

  // None hides the bar.
  void Init(const Engine::Ptr<Creature>& creature);

 private:
  void OnEnabled() override;
  void GoUp(const Parameters& parameters);
  Engine::Routine Fill(int32_t start, int32_t end, int32_t max);
  void ShowAmount(int32_t dna, int32_t max);

  Engine::Ref<IconExpBar> _controller;
  Engine::Ptr<Creature> _creature;
  Engine::RoutineHandle _filling;
  bool _isFull = false;  // the player has been shown that it is enough
};

}  // namespace Zal
